import { clamp, isEqual } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { IndexRange } from '@/ui/scroll/scrollGeometry';
import { createGonePlace } from './createGonePlace';
import type { GroupedEntries } from './createGroupedEntries';

type Action = ShortcutAction<'listViewShortcutScope'>;

export interface RowKeysInput {
  column: GroupedEntries;
  /** The rows that are wholly in view, if any are drawn. */
  visibleRows(): IndexRange | undefined;
  showRow(rowIndex: number): void;
  /** The uuid of the card that has the focus. While nothing is selected, the arrow keys start from it. */
  focusedUuid?(): string | null | undefined;
  hasAddItemFocus?(): boolean;
  /** Moves the focus into the add line when the selection leaves the first row upwards, and out of it again. */
  setAddItemFocus(hasFocus: boolean): void;
}

/** Selecting and reordering by keyboard, in a column of one list. */
export function createRowKeys(
  scope: Scope,
  { column, visibleRows, showRow, focusedUuid, hasAddItemFocus, setAddItemFocus }: RowKeysInput,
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
    return { list, rows, uuid, position: uuid ? column.positionOf(uuid) : -1 };
  }

  const gonePlace = createGonePlace(scope, {
    current: () => findSelected()?.uuid,
    isShown: column.contains,
    filter: column.sources,
  });
  scope.add(column.rows$.onChange((_, former) => gonePlace.follow(column, former?.entries.items)));

  function rowAt(position: number) {
    const rows = column.rows$.getValue()!;
    return rows.at(rows.rowIndexOf(position));
  }

  async function load(from: number, to: number) {
    const rows = column.rows$.getValue()!;
    await column.loadRows(rows.rowIndexOf(from), rows.rowIndexOf(to));
  }

  /** Where an entry that is to go from one position to another may go at most: it stays in its section. */
  async function withinSection(from: number, to: number): Promise<number> {
    const groupId = rowAt(from)?.groupId;
    for (; to !== from; to += Math.sign(from - to)) {
      if (!rowAt(to)) await load(to, to);
      const row = rowAt(to);
      if (!row) return from;
      if (row.groupId === groupId) return to;
    }
    return from;
  }

  async function reorder(entry: Entry, from: number, wanted: number) {
    const to = await withinSection(from, wanted);
    if (to === from) return;
    const above = to > from ? to : to - 1;
    if (above >= 0 && !rowAt(above)) await load(above, to);
    const anchor = above < 0 ? undefined : rowAt(above);
    if (above >= 0 && !anchor) return;
    const isInSection = anchor?.type === 'listEntry' && anchor.groupId === rowAt(to)?.groupId;
    const voxnik = VoxnikStore();
    const beforeAnchorUuid = isInSection ? anchor.listEntry.uuid : null;
    await voxnik.dispatch(voxnik.entry(entry).reorder({ beforeAnchorUuid }));
    showRow(column.rows$.getValue()!.rowIndexOf(to));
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
      const steps = isToEnd ? Infinity : amount === AMOUNT_ONE_PAGE ? Math.max(1, visibleRows()?.total ?? 0) : amount;
      let from = selected.position;
      const gone = from < 0 && !hasAddItemFocus?.() ? gonePlace.from(direction) : undefined;
      if (gone) {
        from = gone.position;
        // Below the place of the last entry, nothing is selected: what is typed next is not meant for the one above.
        if (direction > 0 && from === last && !isToEnd) {
          begin();
          return selections.resetSelection({ listId });
        }
      }
      const position = Math.min(last, clamp(from + direction * steps, extend || isToEnd ? 0 : -1, Infinity));
      setAddItemFocus(position < 0);
      if (position >= 0) return void selectAt(listId, position, position === last);
      begin();
      selections.resetSelection({ listId });
    },

    REORDER({ direction = 1, amount = 1 }: Action, event: KeyboardEvent) {
      const [firstCriterion] = [column.sources()[0]?.orderBy].flat();
      const selected = findSelected();
      if (!selected || !isEqual(firstCriterion, { column: 'sortOrder', direction: 'asc' })) return;
      event.preventDefault();
      const { list, rows, position } = selected;
      const entry = rows.entries.at(position);
      if (isReordering || !entry || !mayInList(list, 'updateListEntries')) return;

      const visible = visibleRows();
      let wanted = direction * Infinity;
      if (typeof amount === 'number') wanted = position + direction * amount;
      else if (amount === AMOUNT_ONE_PAGE && visible)
        wanted = rows.positionAt(direction < 0 ? visible.firstIndex : visible.lastIndex);
      // An entry that was scrolled out of view must not move against its key.
      if ((wanted - position) * direction <= 0) return;
      isReordering = true;
      reorder(entry, position, clamp(wanted, 0, rows.entries.total - 1))
        .catch(reportDialogFailure)
        .finally(() => (isReordering = false));
    },
  };
}
