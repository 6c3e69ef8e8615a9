import { voxnikIsInsideDesktopApp } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';

const loadPhone = loader(() => import('./followPhoneShell'));
const loadDesktop = loader(() => import('./followDesktopShell'));

/** A browser fetches none of this. */
export async function startShells(scope: Scope): Promise<void> {
  if (globals.isMobileApp) (await loadPhone.quietly()).followPhoneShell(scope);
  else if (voxnikIsInsideDesktopApp) (await loadDesktop.quietly()).followDesktopShell(scope);
}
