import { t } from '@/localization/t';
import { filterTermModi } from '@/shared/constants/filters';
import { getTaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService, CollectionService } from '@/shell/services';
import type { ViewModel } from '../viewModel/ViewModel';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { GroupedEntriesBindings } from '../entries/createGroupedEntries';
import { firstIndexWhere } from '../entries/firstIndexWhere';
import type { ListFilter } from '../filter/ListFilter';

export interface ListViewInput {
  list: List;
  filter: ListFilter | null;
  listElements: Element[];
  view: ViewModel;
}

export type ListView = ReturnType<typeof createListView>;

const ascending = (column: string) => ({ column, direction: 'asc' as const });

/** One list in its manual order; in a task list the done tasks follow the open ones under a title. */
export function createListView(scope: Scope, { list, filter, listElements, view }: ListViewInput) {
  const openList = CollectionService();
  const taskData = getTaskData({ list, listElements });
  const areVisible = () => view.getSettings().doneTasksAreVisible !== false;
  const doneTasksAreVisible$ = new ObservableValue(areVisible());
  const baseTree$ = new ObservableValue<FilterTree>(filter?.buildFilterCriteria() ?? {});
  scope.add(view.onChange(() => doneTasksAreVisible$.setValue(areVisible())));
  scope.add(openList.onSelectedFilterChanged(selected => baseTree$.setValue(selected?.buildFilterCriteria() ?? {})));

  /** Undefined in a list that has no tasks. */
  function doneFilter({ negated }: { negated: boolean }) {
    if (!taskData?.done) return undefined;
    const builder = makeFilterTreeBuilder({ listElements });
    const { listElement, done } = taskData;
    const term = builder.term({ elementId: listElement.id, modus: filterTermModi.EQUALS, value: [done.id], negated });
    return builder.filterTree({ terms: [term], baseTree: baseTree$.getValue() });
  }

  const bindings: GroupedEntriesBindings = {
    lists$: new ObservableValue([list]),
    orderBy: () => [...(taskData ? ['taskIsDone'] : []), 'sortOrder', 'uuid'].map(ascending),
    filter: () => (!doneTasksAreVisible$.getValue() && doneFilter({ negated: true })) || baseTree$.getValue(),
    filterDependencies: [doneTasksAreVisible$, baseTree$],

    buildGroups({ listEntries }) {
      // While done tasks are hidden their title stays, or nobody could bring them back.
      if (listEntries.length === 0 && doneTasksAreVisible$.getValue()) return [];
      if (!taskData) return [{ id: null, title: null, listEntries }];
      const firstDone = firstIndexWhere(listEntries, entry => isTaskDone(entry, taskData));
      return [
        { id: 'todo', title: null, listEntries: listEntries.slice(0, firstDone) },
        { id: 'done', title: t('NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE'), listEntries: listEntries.slice(firstDone) },
      ];
    },

    onListEntriesChanged({ listEntries }) {
      openList.setVisibleEntries(listEntries);
      openList.setCollectionLoadingTo(false);
    },
  };

  return {
    list,
    bindings,
    doneTasksAreVisible$: doneTasksAreVisible$.readOnly(),

    setDoneTasksVisibility(doneTasksAreVisible: boolean) {
      view.extendSettings({ doneTasksAreVisible });
      view.save().catch(reportDialogFailure);
    },

    bulkActionForDoneListEntries() {
      const done = doneFilter({ negated: false });
      if (!done) return;
      BulkOperationService()
        .openModalAndSetValues({ list, filter: done, selectedListElementInDialog: taskData?.listElement })
        .catch(reportDialogFailure);
    },

    deprecateDoneListEntries() {
      const done = doneFilter({ negated: false });
      if (!done) return;
      BulkOperationService()
        .deprecateListEntriesViaFilter({ list, listElements, listEntryUuids: [], shouldDeleteAll: true, filter: done })
        .catch(reportDialogFailure);
    },
  };
}
