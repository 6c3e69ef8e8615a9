import { eventBus } from '@/shared/eventBus';
import type { List, Workspace, WorkspaceWithLists } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { withList, withoutList, withoutWorkspace, withWorkspace } from './changeWorkspaces';

type Change = (workspaces: WorkspaceWithLists[]) => WorkspaceWithLists[];

/**
 * The page's copy of the user's workspaces, in the order of their arrival. Once it is loaded, a change is in it before
 * its dispatch completes. A failed load is forgotten, so the next one asks again.
 */
export function createCachedWorkspaces(scope: Scope) {
  const voxnik = VoxnikStore();
  const cached$ = new ObservableValue<WorkspaceWithLists[] | null>(null);
  const begin = scope.newestOnly();
  let loading: Promise<void> | undefined;
  let waitingChanges: Change[] = [];

  async function fetchAll() {
    const isNewest = begin();
    waitingChanges = [];
    try {
      const user = await AuthenticationService().requestCurrentUser();
      const workspaces = user ? await voxnik.getWorkspacesWithListsForMe() : [];
      if (isNewest()) cached$.setValue(waitingChanges.reduce((before, change) => change(before), workspaces));
    } catch (error) {
      if (isNewest()) {
        loading = undefined;
        throw error;
      }
    }
    if (!isNewest()) await (scope.isDestroyed || load());
  }

  const load = (): Promise<void> => (loading ??= fetchAll());

  function apply(change: Change) {
    const before = cached$.getValue();
    if (!before) return void (loading && waitingChanges.push(change));
    const after = change(before);
    if (after !== before) cached$.setValue(after);
  }

  const setWorkspace = (workspace: Workspace) => apply(all => withWorkspace(all, workspace));
  const setList = ({ list, beforeAnchorId }: { list: List; beforeAnchorId?: number | null }) =>
    apply(all => withList(all, list, beforeAnchorId));

  scope.add(eventBus.on('voxnik-workspace-added', setWorkspace));
  scope.add(eventBus.on('voxnik-workspace-changed', setWorkspace));
  scope.add(eventBus.on('voxnik-workspace-removed', workspace => apply(all => withoutWorkspace(all, workspace))));
  scope.add(eventBus.on('voxnik-list-added', setList));
  scope.add(eventBus.on('voxnik-list-changed', setList));
  scope.add(eventBus.on('voxnik-list-removed', ({ list }) => apply(all => withoutList(all, list))));

  return {
    /** Null until it is loaded. */
    cached$: cached$.readOnly(),
    load,
    reset() {
      begin();
      loading = undefined;
      cached$.setValue(null);
    },
  };
}
