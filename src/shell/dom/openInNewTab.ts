import { canFillTab, linkHref } from '@/shared/safeHref';
import { VoxnikMobileService } from '../services';

/** Always a window, also in the phone app. Null when the address is unsafe or the browser blocked it. */
export function openAppUrlInNewTab(url: string): Window | null {
  const href = linkHref(url);
  // The feature "noopener" would hide whether the window was blocked.
  const opened = href ? window.open(href, canFillTab(href) ? '_blank' : '_self') : null;
  if (opened) opened.opener = null;
  return opened;
}

/** In the phone app this is the shell's browser tab, and the result is true. */
export function openInNewTab(url: string): Window | true | null {
  const href = linkHref(url);
  if (!href || !canFillTab(href) || !VoxnikMobileService.isProvided()) return openAppUrlInNewTab(url);
  VoxnikMobileService().openBrowserTab(href);
  return true;
}
