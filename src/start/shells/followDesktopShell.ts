/*
 * Connects the page with the desktop app around it. The desktop service is provided first, because
 * the full-screen class on the body and the version check both read from it. The menus are filled
 * only if the window carries a shell object, and an outdated shell leads to a toast that offers
 * the download.
 */
import { t } from '@/localization/t';
import { loadLaterTexts } from '@/localization/textTables';
import { createDesktopService } from '@/platform/desktop/createDesktopService';
import type { DesktopSurroundings } from '@/platform/desktop/DesktopShell';
import { loadServerSetup } from '@/platform/serverSetup';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikDesktopService } from '@/shell/services';
import { fillDesktopMenus } from './fillDesktopMenus';

async function offerNewShell() {
  // The toast's texts and the download address are read right after this, so both loads must be
  // done. If one fails, no toast appears.
  await Promise.all([loadLaterTexts.quietly(), loadServerSetup()]);
  const downloads = getAbsoluteMarketingPath(marketingPageIds.apps);
  function openDownloads() {
    // Button and toast share this handler. The first call dismisses the toast, so a click that
    // reaches both opens one tab.
    if (toast.isDismissed || !downloads) return;
    openInNewTab(downloads);
    toast.dismiss();
  }
  const toast = ToastService().create({
    title: t('VOXNIK_VERSION.NEW_DESKTOP_APP_VERSION'),
    message: t('VOXNIK_VERSION.NEW_DESKTOP_APP_VERSION_INFO'),
    ...(downloads
      ? {
          showCustomButton: true,
          customButtonIcon: 'vx vx-download',
          customButtonTitle: t('FILES.PREVIEW.DOWNLOAD'),
          onCustomButtonClicked: openDownloads,
          onClick: openDownloads,
        }
      : { showOkayButton: true }),
  });
}

export function followDesktopShell(scope: Scope): void {
  const surroundings = window as DesktopSurroundings;
  VoxnikDesktopService.provide(() =>
    createDesktopService(surroundings, () => t('THIRD_PARTY_AUTH.LOGIN_SUCCESS_IN_DESKTOP_APP')),
  );
  const { isFullScreen$, isLatestVersion } = VoxnikDesktopService();
  scope.add(isFullScreen$.stream(is => document.body.classList.toggle('voxnik-desktop-shell--fullscreen', is)));
  if (surroundings.voxnikDesktopShell) fillDesktopMenus(scope, surroundings.voxnikDesktopShell);
  // Not awaited: the start goes on meanwhile, and a failure is only logged.
  if (!isLatestVersion()) offerNewShell().catch(console.error);
}
