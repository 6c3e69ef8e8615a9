import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';

const load = loader(() => import('./desktopInput'));

export function startDesktopInput(scope: Scope): void {
  if (!voxnikIsOnMobile) load.quietly().then(({ desktopInput }) => desktopInput(scope), console.warn);
}
