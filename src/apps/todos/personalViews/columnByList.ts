import type { ListWithFields } from '@/collection/entries/EntrySource';
import type { FilterTree } from '@/shared/records/view';
import type { Scope } from '@/shell/Scope';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import type { PersonalView } from './PersonalView';

const inListsOrder = ['sourceIndex', 'sortOrder', 'uuid'].map(column => ({ column, direction: 'asc' }));

/** The tasks of all lists, each list under its name and in its own order. A list without a filter is left out. */
export const columnByList = (
  scope: Scope,
  filter: (of: ListWithFields) => FilterTree | null,
): PersonalView['column'] => ({
  lists$: scope.ComputedObservableValue([WorkspacesAndListsLiveCache().workspaces$], workspaces =>
    workspaces.flatMap(({ lists }) => lists.filter(list => !list.isBuilding)),
  ),
  filter,
  sourceFilter: filter,
  orderBy: () => inListsOrder,
  groupBy: ({ list }) => list.id,
  getTitleForGroup: ({ list }) => list.name,
  allowDragAndDrop: true,
});
