import { eventBus } from '@/shared/eventBus';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/**
 * When the server goes on from a backup, whatever a window shows may be gone or have another number. Changes that would
 * be lost with the window are saved first.
 */
export function reloadAfterRestore(scope: Scope): void {
  const voxnik = VoxnikStore();
  const reload = () => voxnik.hasUnstoredChanges() || location.reload();
  scope.add(
    eventBus.on('voxnik-server-restored', () => {
      scope.add(voxnik.onQueueChange(reload));
      reload();
    }),
  );
}
