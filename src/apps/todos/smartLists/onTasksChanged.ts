import { eventBus } from '@/shared/eventBus';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';

/** Calls back whenever the open tasks may have changed, often many times in a row. */
export function onTasksChanged(scope: Scope, callback: () => void): void {
  const voxnik = VoxnikStore();
  for (const kind of ['added', 'changed', 'removed'] as const)
    scope.add(eventBus.on(`voxnik-collection-listentries-${kind}`, () => callback()));
  scope.add(WorkspacesAndListsLiveCache().onChange(() => callback()));
  scope.add(voxnik.onSyncStatusChanged(() => callback()));
  scope.add(voxnik.userTagAssignments().subscribe(() => callback()));
}
