import { phoneShell } from '@/platform/phone/PhoneShell';
import { parseUrl } from '@/platform/url/parseUrl';
import { stringifyQuery } from '@/platform/url/stringifyQuery';
import { RouterService, VoxnikMobileService } from '@/shell/services';
import { phoneIsReady } from './phoneIsReady';

/** Scheme and host play no part: the system has found out that the link is the app's. */
function addressIn(url: string): string | undefined {
  try {
    const { path, params, hash } = parseUrl(url);
    return (path || '/') + stringifyQuery(params) + (hash && `#${hash}`);
  } catch (error) {
    console.warn(error);
  }
}

function openLink(url: string): void {
  // The link may come from an outside sign-in, whose page still covers the app.
  VoxnikMobileService().closeBrowserTab();
  if (VoxnikMobileService().takeLink(url)) return;
  const address = addressIn(url);
  if (address) RouterService().goToUrl(address);
}

/** Links of the app's own scheme and of the server lead to their place in the running app. */
export async function followAppLinks(): Promise<void> {
  // Some shells call this function by its name, and may do so as soon as the page begins.
  Object.assign(window, { handleOpenURL: (url: string) => phoneIsReady().then(() => openLink(url)) });
  await phoneIsReady();
  phoneShell().on?.('link', openLink);
}
