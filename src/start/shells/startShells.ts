import { voxnikIsInsideDesktopApp } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';

// A browser fetches none of this.
const loadPhoneServices = loader(() => import('./phone/providePhoneServices'));
const loadPhone = loader(() => import('./phone/startPhone'));
const loadPhoneFeatures = loader(() => import('./phone/startPhoneFeatures'));
const loadDesktop = loader(() => import('./followDesktopShell'));

/** Before the page starts, since anything in it may ask for them. The phone app's files lie on the device. */
export const providePhoneServices = async () => (await loadPhoneServices.quietly()).providePhoneServices();

export async function startShells(scope: Scope): Promise<void> {
  if (globals.isMobileApp) await (await loadPhone.quietly()).startPhone(scope);
  else if (voxnikIsInsideDesktopApp) (await loadDesktop.quietly()).followDesktopShell(scope);
}

/** For what needs the services of the screens behind the sign-in. */
export async function startShellFeatures(scope: Scope): Promise<void> {
  if (globals.isMobileApp) await (await loadPhoneFeatures.quietly()).startPhoneFeatures(scope);
}
