import { clamp, isEqual } from 'es-toolkit';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { itemAt } from '@/ui/scroll/Sequence';
import type { GroupedEntries } from './createGroupedEntries';

type Action = ShortcutAction<'listViewShortcutScope'>;

export interface RowKeysInput {
  column: GroupedEntries;
  countVisibleRows(): number;
  showRow(rowIndex: number): void;
  /** The uuid of the card that has the focus. While nothing is selected, the arrow keys start from it. */
  focusedUuid?(): string | null | undefined;
  /** Moves the focus into the add line when the selection leaves the first row upwards, and out of it again. */
  setAddItemFocus(hasFocus: boolean): void;
}

/** Selecting and reordering by keyboard, in a column of one list. */
export function createRowKeys(
  scope: Scope,
  { column, countVisibleRows, showRow, focusedUuid, setAddItemFocus }: RowKeysInput,
) {
  const selections = CollectionServiceSelectedEntries();
  const begin = scope.newestOnly();
  let isReordering = false;

  /** Undefined if there are several lists or several selected entries. The position is -1 if none is selected. */
  function findSelected() {
    const [list, ...others] = column.lists$.getValue();
    const rows = column.rows$.getValue();
    if (!list || !rows || others.length > 0) return undefined;
    const key = { listId: list.id };
    const [uuid = focusedUuid?.(), ...further] = selections.getSelectedListEntryUuids(key);
    if (further.length > 0 || selections.getSelectAllFlag(key)) return undefined;
    return { list, rows, position: uuid ? column.positionOf(uuid) : -1 };
  }

  async function selectAt(listId: number, position: number, isLast: boolean) {
    const isNewest = begin();
    const rows = () => column.rows$.getValue()!;
    if (!rows().entries.at(position)) {
      const rowIndex = rows().rowIndexOf(position);
      await column.loadRows(rowIndex, rowIndex);
      if (!isNewest()) return;
      if (isLast) position = rows().entries.total - 1;
    }
    const entry = rows().entries.at(position);
    if (!entry) return;
    selections.replaceSelection({ listId, selectedUuids: [entry.uuid] });
    showRow(rows().rowIndexOf(position));
  }

  return {
    SELECT({ direction = 1, amount = 1, extend }: Action, event: KeyboardEvent) {
      const selected = findSelected();
      if (!selected) return;
      event.preventDefault();
      const listId = selected.list.id;
      const last = selected.rows.entries.total - 1;
      const isToEnd = amount === AMOUNT_AS_MUCH_AS_POSSIBLE;
      const steps = isToEnd ? Infinity : amount === AMOUNT_ONE_PAGE ? Math.max(1, countVisibleRows()) : amount;
      const position = Math.min(
        last,
        clamp(selected.position + direction * steps, extend || isToEnd ? 0 : -1, Infinity),
      );
      setAddItemFocus(position < 0);
      if (position >= 0) return void selectAt(listId, position, position === last);
      begin();
      selections.resetSelection({ listId });
    },

    REORDER({ direction = 1 }: Action, event: KeyboardEvent) {
      const [firstCriterion] = [column.sources()[0]?.orderBy].flat();
      const selected = findSelected();
      if (!selected || !isEqual(firstCriterion, { column: 'sortOrder', direction: 'asc' })) return;
      event.preventDefault();
      const { list, rows, position } = selected;
      if (isReordering || position < 0 || !mayInList(list, 'updateListEntries')) return;

      const rowIndex = rows.rowIndexOf(position);
      const [row, passed] = [rows.at(rowIndex), itemAt(rows, rowIndex + direction)];
      if (row?.type !== 'listEntry' || passed?.type !== 'listEntry' || passed.groupId !== row.groupId) return;
      const anchor = direction > 0 ? passed : itemAt(rows, rowIndex - 2);
      if (!anchor && rowIndex >= 2) return;
      const beforeAnchorUuid = anchor?.type === 'listEntry' ? anchor.listEntry.uuid : null;

      isReordering = true;
      const voxnik = VoxnikStore();
      voxnik
        .dispatch(voxnik.entry(row.listEntry).reorder({ beforeAnchorUuid }))
        .then(() => showRow(rowIndex + direction), reportDialogFailure)
        .finally(() => (isReordering = false));
    },
  };
}
