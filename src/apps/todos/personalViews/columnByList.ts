import { sortBy } from 'es-toolkit';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import type { NavigationWorkspace } from '@/lists/data/arrangeWorkspaces';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { findInbox } from '@/shared/todoTags';
import { appConfig } from '@/shell/appConfig';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, WorkspacesAndListsLiveCache } from '@/shell/services';
import type { PersonalView } from './PersonalView';

const inListsOrder = ['sourceIndex', 'sortOrder', 'uuid'].map(column => ({ column, direction: 'asc' }));

/** As the panel shows them. That of the to-do app begins with the Inbox and the other lists of its folder. */
function inPanelOrder(workspaces: NavigationWorkspace[]): List[] {
  const lists = workspaces.flatMap(workspace => workspace.lists);
  const user = AuthenticationService().currentUser$.getValue();
  const inbox = user && appConfig.get('allEntriesAreTasks') ? findInbox(workspaces, user.id) : undefined;
  return sortBy(lists, [list => list !== inbox, list => list.workspaceId !== inbox?.workspaceId]);
}

/** The tasks of all lists, each list under its name and in its own order. A list without a filter is left out. */
export const columnByList = (
  scope: Scope,
  filter: (of: ListWithFields) => FilterTree | null,
): PersonalView['column'] => ({
  lists$: scope.ComputedObservableValue([WorkspacesAndListsLiveCache().workspacesWithSharedLists$], workspaces =>
    inPanelOrder(workspaces).filter(list => !list.isBuilding),
  ),
  filter,
  sourceFilter: filter,
  orderBy: () => inListsOrder,
  groupBy: ({ list }) => list.id,
  getTitleForGroup: ({ list }) => WorkspacesAndListsLiveCache().titleOf(list),
  allowDragAndDrop: true,
});
