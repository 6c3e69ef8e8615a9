import { browser } from '@/shell/device';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/listen';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikMobileService } from '@/shell/services';
import { handleBackButtonInDialogs, topDialogContainer } from '@/ui/dialogs/openDialogContainers';

function onMobileBackButtonClicked() {
  const name = RouterService().stateName();
  const isOnFirstPage = ['login', 'register'].includes(name) && (topDialogContainer()?.pages.length ?? 0) < 2;
  if (!isOnFirstPage && handleBackButtonInDialogs()) return;
  if (isOnFirstPage || ['index', 'mycollections', 'mobileAppLandingPage'].includes(name))
    VoxnikMobileService().exitApp();
  else void RouterService().go('index');
}

/** The hardware button of the phone app: it closes the top dialog, else leads home, else closes the app. */
export function followBackButton(scope: Scope): void {
  if (!globals.isMobileApp || browser.isIos) return;
  Object.assign(window, { onMobileBackButtonClicked });
  scope.add(
    listen(document, 'backbutton' as 'click', event => {
      event.preventDefault();
      onMobileBackButtonClicked();
    }),
  );
}
