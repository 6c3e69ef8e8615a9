import type { SyncStatus } from '@/sdk/core/protocol/events';
import type { IsoTime } from '@/shared/records/base';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikStore } from '@/shell/services';

interface CopyState {
  isAvailableOffline: boolean;
  isSynchronizing: boolean;
  /** From a failed run until one succeeds. */
  hasFailed: boolean;
  lastCompletedAt: IsoTime | null;
}

export type OfflineCopy = ReturnType<typeof createOfflineCopy>;

/** How this device's copy of one list stands. `state$` is null while the list is not kept offline. */
export function createOfflineCopy(scope: Scope, listId: number) {
  const voxnik = VoxnikStore();
  const state$ = new ObservableValue<CopyState | null>(null);
  const isDeactivating$ = new ObservableValue(false);
  const begin = scope.newestOnly();
  let hasFailed = false;

  async function read(given?: SyncStatus) {
    const isNewest = begin();
    const { current, done, failed } = given ?? (await voxnik.getSyncStatus());
    if (!isNewest()) return;
    // Set before the requests below, so that it is kept even if the next status arrives before their answers.
    hasFailed = failed.includes(listId) || (hasFailed && !done.includes(listId));
    const [isAvailableOffline, record] = await Promise.all([
      voxnik.isListAvailableOffline({ listId }),
      voxnik.getListSynchronization({ listId }),
    ]);
    if (!isNewest()) return;
    const isSynchronizing = current === listId;
    state$.setValue(
      record ? { isAvailableOffline, isSynchronizing, hasFailed, lastCompletedAt: record.last_completed_at } : null,
    );
  }
  scope.add(voxnik.onSyncStatusChanged(status => void read(status).catch(console.warn)));
  read().catch(console.warn);

  return {
    state$,
    isDeactivating$,

    async triggerSync(): Promise<void> {
      if (state$.getValue()?.isSynchronizing) return;
      await voxnik.triggerListSynchronization({ listId }).catch(() => {
        // When the server cannot be reached, no status reports the failure.
        hasFailed = true;
        return read();
      });
    },

    /** Reloads the screen, because it was showing data of the removed copy. */
    async deactivateListSync(): Promise<void> {
      if (isDeactivating$.getValue()) return;
      isDeactivating$.setValue(true);
      await voxnik.deactivateListSyncForList({ listId }).finally(() => isDeactivating$.setValue(false));
      void RouterService().reload();
    },
  };
}
