import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { goUpTo } from '@/platform/url/goUpTo';
import type { RouteTarget } from '@/platform/url/routeTargets';
import { AuthenticationService, RouterService } from '@/shell/services';
import type { CloseReason } from '@/ui/dialogs/DialogClosed';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';

export const categoryExit = 'voxnik-templates-category-dialog-close-on-exit';
export const detailsExit = 'voxnik-templates-details-dialog-close-on-exit';

const endsOfAPage: CloseReason[] = [categoryExit, detailsExit, 'replacedDetailsDialogs'];

function leaveGallery() {
  const site = AuthenticationService().isGuest() && getAbsoluteMarketingPath(marketingPageIds.home);
  if (site) location.assign(site);
  else void RouterService().go('index');
}

/**
 * The address decides which pages are open: the buttons only change the route, and a page closes when its route is
 * left.
 */
export function useGalleryClosing(dialog: DialogHandle, parent?: RouteTarget): void {
  dialog.setCloseHandler(({ reasonToClose: reason, reject }) => {
    if (reason === 'inlineContainerDestroyed' || (parent && endsOfAPage.includes(reason))) reject();
    else if (reason === 'backButtonClicked' && parent) void goUpTo(parent);
    else if (reason === 'submitButtonClicked' || reason === 'cancelButtonClicked') leaveGallery();
  });
}
