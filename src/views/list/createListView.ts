import { t } from '@/localization/t';
import { filterTermModi } from '@/shared/constants/filters';
import { taskDataOf } from '@/shell/taskDataOf';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService, CollectionServiceSelectedEntries } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { GroupedEntriesBindings } from '@/collection/entries/createGroupedEntries';
import { firstIndexWhere } from '@/shared/firstIndexWhere';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ListViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';

export type ListView = ReturnType<typeof createListView>;

const ascending = (column: string) => ({ column, direction: 'asc' as const });

/** One list in its manual order; in a task list the done tasks follow the open ones under a title. */
export function createListView(scope: Scope, inputs: ViewInputs<ListViewSettings>) {
  const { list$, listElements$, filter$, view } = inputs;
  const taskData$ = scope.ComputedObservableValue({ list: list$, listElements: listElements$ }, taskDataOf);
  const baseTree$ = scope.ComputedObservableValue([filter$], filter => filter.buildFilterCriteria());
  const doneTasksAreVisible$ = scope.ComputedObservableValue(
    [view.settings$],
    settings => settings.doneTasksAreVisible !== false,
  );

  /** Undefined in a list that has no tasks. */
  function doneFilter({ negated }: { negated: boolean }) {
    const taskData = taskData$.getValue();
    if (!taskData?.done) return undefined;
    const builder = makeFilterTreeBuilder({ listElements: listElements$.getValue() });
    const { listElement, done } = taskData;
    const term = builder.term({ elementId: listElement.id, modus: filterTermModi.EQUALS, value: [done.id], negated });
    return builder.filterTree({ terms: [term], baseTree: baseTree$.getValue() });
  }

  /** The filter of the open tasks while the done ones are hidden. */
  const openTree$ = scope.ComputedObservableValue([doneTasksAreVisible$, taskData$, baseTree$], areVisible =>
    areVisible ? null : (doneFilter({ negated: true }) ?? null),
  );
  scope.add(openTree$.stream(inputs.onNarrowerFilter));
  // What was selected may be out of sight now, and "all" means other tasks than before.
  scope.add(
    doneTasksAreVisible$.onChange(() =>
      CollectionServiceSelectedEntries().resetSelection({ listId: list$.getValue().id }),
    ),
  );

  const bindings: GroupedEntriesBindings = {
    // Computed from the fields too, since the column reads them only when it is given its lists.
    lists$: scope.ComputedObservableValue([list$, listElements$], list => [list]),
    orderBy: () => [...(taskData$.getValue() ? ['taskIsDone'] : []), 'sortOrder', 'uuid'].map(ascending),
    filter: () => openTree$.getValue() ?? baseTree$.getValue(),
    filterDependencies: [openTree$, baseTree$],

    buildGroups({ listEntries }) {
      const taskData = taskData$.getValue();
      // While done tasks are hidden, their title stays: its menu is the only way to show them again.
      if (listEntries.length === 0 && (!taskData || doneTasksAreVisible$.getValue())) return [];
      if (!taskData) return [{ id: null, title: null, listEntries }];
      const firstDone = firstIndexWhere(listEntries, entry => isTaskDone(entry, taskData));
      return [
        { id: 'todo', title: null, listEntries: listEntries.slice(0, firstDone) },
        { id: 'done', title: t('NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE'), listEntries: listEntries.slice(firstDone) },
      ];
    },

    onListEntriesChanged({ listEntries }) {
      inputs.onVisibleEntries(listEntries);
      inputs.onLoaded();
    },
    onFirstLoadFailed: inputs.onFailure,
  };

  return {
    list$,
    view,
    bindings,
    hasTasks: () => !!taskData$.getValue(),
    isFiltered: () => filter$.getValue().getTotal() > 0,
    doneTasksAreVisible$: doneTasksAreVisible$.readOnly(),

    setDoneTasksVisibility(doneTasksAreVisible: boolean) {
      view.extendSettings({ doneTasksAreVisible });
      saveIfAllowed(view).catch(reportDialogFailure);
    },

    bulkActionForDoneListEntries() {
      const done = doneFilter({ negated: false });
      if (!done) return;
      BulkOperationService()
        .openModalAndSetValues({
          list: list$.getValue(),
          filter: done,
          selectedListElementInDialog: taskData$.getValue()?.listElement,
        })
        .catch(reportDialogFailure);
    },

    deprecateDoneListEntries() {
      const done = doneFilter({ negated: false });
      if (!done) return;
      BulkOperationService()
        .deprecateListEntriesViaFilter({
          list: list$.getValue(),
          listElements: listElements$.getValue(),
          filter: done,
        })
        .catch(reportDialogFailure);
    },
  };
}
