import { phoneShell } from '@/platform/phone/PhoneShell';
import { browser } from '@/shell/device/device';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikMobileService } from '@/shell/services';
import { handleBackButtonInDialogs, topDialogContainer } from '@/ui/dialogs/openDialogContainers';

/** The hardware button closes the top dialog, else leads home, else closes the app. */
function onMobileBackButtonClicked() {
  const name = RouterService().stateName();
  const isOnFirstPage = ['login', 'register'].includes(name) && (topDialogContainer()?.pages.length ?? 0) < 2;
  if (!isOnFirstPage && handleBackButtonInDialogs()) return;
  if (isOnFirstPage || ['index', 'mycollections', 'mobileAppLandingPage'].includes(name))
    VoxnikMobileService().exitApp();
  else void RouterService().go('index');
}

/** The keyboard takes room from the page. A picture behind it would shrink with each opening, so it keeps its height. */
function showKeyboard(isOpen: boolean) {
  document.body.classList.toggle('voxnik-mobile-keyboard-is-open', isOpen);
  const background = document.querySelector<HTMLElement>('.voxnik-background');
  if (background) background.style.height = isOpen ? `${background.offsetHeight}px` : '';
}

export function followKeyboardAndBackButton(scope: Scope) {
  scope.add(VoxnikMobileService().keyboardIsOpen$.stream(showKeyboard));
  if (browser.isIos) return;
  Object.assign(window, { onMobileBackButtonClicked });
  phoneShell().on?.('backButton', onMobileBackButtonClicked);
}
