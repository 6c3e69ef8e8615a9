import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';

const load = loader(() => import('./dragUsers'));

export function startDraggingUsers(scope: Scope): void {
  if (!voxnikIsOnMobile) load.quietly().then(({ dragUsers }) => dragUsers(scope), console.warn);
}
