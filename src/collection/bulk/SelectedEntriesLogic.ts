/*
 * Keeps a count and a mode flag in step with the selection of the open list, and passes commands
 * on to the shared selection service under that list's id. One function, refresh, writes both
 * values, and runs when a selection changes or the open list does. The bulk operations go to their
 * own service without a key.
 */
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  CollectionServiceSelectedEntries,
} from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/** The model behind every control that acts on the open list's selection. Its operations report their own failures. */
export function SelectedEntriesLogic(scope: Scope) {
  const openList = CollectionService();
  const selections = CollectionServiceSelectedEntries();
  const count$ = new ObservableValue(0);
  const selectionModeActive$ = new ObservableValue(false);

  // Looks the list up at each call, so a command reaches the list that is open now. Without one,
  // act is not called and the result is undefined, which refresh turns into 0 and false.
  function inOpenList<T>(act: (key: { listId: number }) => T): T | undefined {
    const list = openList.getList();
    return list ? act({ listId: list.id }) : undefined;
  }

  function refresh() {
    count$.setValue(inOpenList(key => selections.countSelectedListEntries(key)) ?? 0);
    selectionModeActive$.setValue(inOpenList(key => selections.isEntrySelectionModeActive(key)) ?? false);
  }
  scope.add(selections.onChange(refresh));
  // Selections are kept by list, so a change of list needs a refresh even if no selection has
  // changed.
  scope.add(openList.list$.stream(refresh));

  const resetSelectedListEntries = () => inOpenList(key => selections.resetSelection(key));

  return {
    list$: openList.list$,
    count$: count$.readOnly(),
    selectionModeActive$: selectionModeActive$.readOnly(),
    resetSelectedListEntries,
    reverseSelectedListEntries: () => inOpenList(key => selections.reverseSelection(key)),

    // Leaving the mode also drops the selection, while entering it keeps what is selected.
    setSelectionModeActive(active: boolean): void {
      inOpenList(key => selections.setEntrySelectionModeActive({ ...key, active }));
      if (!active) resetSelectedListEntries();
    },

    /** Null while no list is open. */
    getMoveEntriesDialog({ copyEntries = false } = {}) {
      const list = openList.getList();
      if (!list) return null;
      const key = { listId: list.id };
      // This gives a function, not a value. Its first answer fills shouldMoveAll and
      // listEntryUuids, while readUuids and readCount ask it again whenever they are called.
      const chosen = selections.keepSelection(key);
      const { selectAll, listEntryUuids } = chosen();
      // After a move, the selection is reset under the key taken here, even if another list has
      // been opened since. Copying passes no onMoved, so it leaves the selection alone.
      return CollectionDialogs().MoveEntriesDialog({
        list,
        copyEntries,
        filter: openList.getFilterOfShown(),
        shouldMoveAll: selectAll,
        listEntryUuids,
        readUuids: () => chosen().listEntryUuids,
        readCount: () => chosen().count,
        onMoved: copyEntries ? undefined : () => selections.resetSelection(key),
      });
    },

    async openBulkActionModalForSelectedEntries(): Promise<void> {
      await BulkOperationService().openBulkActionModalForSelectedEntries().catch(reportDialogFailure);
    },

    async copySelectedListEntries(): Promise<void> {
      await BulkOperationService().copySelectedListEntries().catch(reportDialogFailure);
    },

    async deprecateSelectedListEntries(): Promise<void> {
      await BulkOperationService().deprecateSelectedListEntries().catch(reportDialogFailure);
    },
  };
}

export type SelectedEntries = ReturnType<typeof SelectedEntriesLogic>;
