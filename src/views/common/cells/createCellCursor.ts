import { clamp } from 'es-toolkit';
import { copiedOf, pastedValuesOf, type Copied } from '@/collection/cells/cellClipboard';
import type { CellInput, ValueProps } from '@/controls/FieldType';
import { facesOf } from '@/controls/fieldTypes';
import { formatSettings } from '@/localization/formatSettings';
import { goToEntryState } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionService,
  CollectionServiceSelectedEntries,
  RouterService,
} from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CellCursor, CellHost, CellName, RowMarks } from './CellCursor';
import { createCellEdit } from './createCellEdit';
import { createCellKeys } from './createCellKeys';
import { createNewRow } from './createNewRow';
import { createRowDrag } from './createRowDrag';
import { createRowMarks } from './createRowMarks';

interface Place {
  row: number;
  column: number;
}

const isSame = (a: CellName | null, b: CellName | null) =>
  a?.entryUuid === b?.entryUuid && a?.fieldUuid === b?.fieldUuid;

/** Open details show the entry that the cursor is on. */
function followInDetails({ shortId, displayString }: Entry): void {
  if (shortId && RouterService.isProvided() && RouterService().stateName() === 'list.entry')
    void goToEntryState({ entryShortId: shortId, entryName: displayString });
}

/**
 * The keyboard's place in a grid of entries and fields: one selected cell, the rows selected with it, at most one editor
 * and the new row at the end. It names its cell by uuids, so rows that come, go or move leave it where it is.
 */
export function createCellCursor(scope: Scope, host: CellHost): CellCursor {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: host.list$.getValue().id };
  const newRow = createNewRow(host);
  const edit = createCellEdit(scope, newRow);
  const cell$ = new ObservableValue<CellName | null>(null);
  /** Where the cursor was last seen: it returns there if its entry is gone, and after the selection was cleared. */
  let lastPlace: Place = { row: 0, column: 0 };
  /** From here the selected rows extend. */
  let pivotUuid: string | undefined;
  let hovered: CellName | null = null;

  // ---- Rows and columns

  const columns = () => host.columns$.getValue();
  const indexOfColumn = (fieldUuid: string) => columns().findIndex(({ uuid }) => uuid === fieldUuid);

  function hasNewRow(): boolean {
    const entry = newRow.entry$.getValue();
    return !!entry && host.rowOf(entry.uuid) < 0;
  }

  /** Looks first where the cursor stands, since finding an entry among all rows takes the longer the more there are. */
  function rowOf(entryUuid: string): number {
    const { row } = lastPlace;
    const there = row < host.countRows() ? host.entriesAt(row, row) : [];
    if (!(there instanceof Promise) && there[0]?.uuid === entryUuid) return row;
    return host.rowOf(entryUuid);
  }

  function placeOf({ entryUuid, fieldUuid }: CellName): Place {
    const row = rowOf(entryUuid);
    return { row: row < 0 && newRow.isNew(entryUuid) ? host.countRows() : row, column: indexOfColumn(fieldUuid) };
  }

  const lastRow = () => Math.max(0, host.countRows() - (hasNewRow() ? 0 : 1));
  const inGrid = ({ row, column }: Place, end = lastRow()): Place => ({
    row: clamp(row, 0, end),
    column: clamp(column, 0, Math.max(0, columns().length - 1)),
  });

  function place(): Place {
    const cell = cell$.getValue();
    const { row, column } = cell ? placeOf(cell) : lastPlace;
    return inGrid({ row: row < 0 ? lastPlace.row : row, column: column < 0 ? lastPlace.column : column });
  }

  function entriesOfRow({ entryUuid }: CellName) {
    const row = rowOf(entryUuid);
    return row < 0 ? [] : host.entriesAt(row, row);
  }

  function valueOf({ entryUuid, fieldUuid }: CellName, entries: readonly Entry[]): ValueProps | undefined {
    const listEntry = [...entries, newRow.entry$.getValue()].find(entry => entry?.uuid === entryUuid);
    const listElement = columns()[indexOfColumn(fieldUuid)];
    if (!listEntry || !listElement) return;
    return { list: host.list$.getValue(), listElements: host.listElements$.getValue(), listElement, listEntry };
  }

  // ---- What the rows show

  const marks = createRowMarks((entryUuid): RowMarks | undefined => {
    const isSelected = selections.isListEntrySelected({ ...key, listEntryUuid: entryUuid });
    const [cell, editing] = [cell$.getValue(), edit.editing$.getValue()];
    const hasCursor = cell?.entryUuid === entryUuid;
    const isHovered = hovered?.entryUuid === entryUuid && !newRow.isNew(entryUuid);
    if (!isSelected && !hasCursor && !isHovered) return undefined;
    return {
      isSelected,
      fieldUuids: isSelected ? selections.getSelectedListElementUuids(key) : [],
      cursorFieldUuid: hasCursor ? cell.fieldUuid : undefined,
      hoveredFieldUuid: isHovered ? hovered!.fieldUuid : undefined,
      editor: hasCursor && isSame(cell, editing) ? editing!.editor : undefined,
      save: newRow.isNew(entryUuid) ? newRow.saveBegun : undefined,
    };
  });

  /** The selection is the list's, so others change it too, such as the details when they show another entry. */
  function followSelection(): void {
    const [cell, editing, newEntry] = [cell$.getValue(), edit.editing$.getValue(), newRow.entry$.getValue()];
    const isSelected = ({ entryUuid }: CellName) =>
      selections.isListEntrySelected({ ...key, listEntryUuid: entryUuid });
    const [uuid, ...others] = selections.getSelectAllFlag(key) ? [] : selections.getSelectedListEntryUuids(key);
    const single = others.length === 0 ? uuid : undefined;

    if (editing && !isSelected(editing)) void edit.end();
    if (newEntry && single !== newEntry.uuid) newRow.drop();
    if (cell && selections.countSelectedListEntries(key) === 0) {
      lastPlace = place();
      cell$.setValue(null);
    } else if (cell && single && !isSelected(cell) && host.rowOf(single) >= 0) {
      cell$.setValue({ ...cell, entryUuid: single });
      pivotUuid = single;
    }
    marks.refresh();
  }
  scope.add(selections.onChange(followSelection));
  scope.add(ObservableValue.onChange([newRow.entry$, edit.editing$], marks.refresh));

  // ---- Moving

  function entriesBetween(first: number, last: number) {
    const newEntry = newRow.entry$.getValue();
    if (first >= host.countRows()) return newEntry ? [newEntry] : [];
    return first < 0 ? [] : host.entriesAt(first, last);
  }

  async function goTo({ row, column }: Place, extend = false): Promise<void> {
    const field = columns()[column];
    const pivotRow = extend && pivotUuid ? Math.min(rowOf(pivotUuid), host.countRows() - 1) : -1;
    const anchor = pivotRow < 0 ? row : pivotRow;
    const range = await entriesBetween(Math.min(anchor, row), Math.max(anchor, row));
    const entry = row < anchor ? range[0] : range.at(-1);
    if (!field || !entry) return;

    if (pivotRow < 0) pivotUuid = entry.uuid;
    lastPlace = { row, column };
    cell$.setValue({ entryUuid: entry.uuid, fieldUuid: field.uuid });
    selections.replaceSelection({ ...key, selectedUuids: range.map(({ uuid }) => uuid) });
    selections.replaceElementSelection({ ...key, listElementUuids: [field.uuid] });
    host.scrollTo({ row, fieldUuid: field.uuid });
    if (range.length === 1) followInDetails(entry);
  }

  async function placeNewRow(column: number): Promise<void> {
    const begun = newRow.entry$.getValue();
    if (begun) await newRow.confirmed(begun);
    await newRow.place();
    await goTo({ row: host.countRows(), column });
  }

  async function move(x: number, y: number, { extend = false, wraps = false } = {}): Promise<void> {
    if (!(await edit.end())) return;
    const from = place();
    // The first key only shows where the cursor is.
    if (!cell$.getValue()) return goTo(from);
    const width = columns().length;
    const to = { row: from.row + y, column: from.column + x };
    if (wraps && to.column >= width) Object.assign(to, { row: to.row + 1, column: 0 });
    else if (wraps && to.column < 0) Object.assign(to, { row: to.row - 1, column: width - 1 });

    const mayPlace = !extend && !hasNewRow() && newRow.mayPlace();
    const { row, column } = inGrid(to, mayPlace ? host.countRows() : lastRow());
    if (mayPlace && row === host.countRows()) await placeNewRow(column);
    else await goTo({ row, column }, extend);
  }

  async function select(cell: CellName | null, extend?: boolean): Promise<void> {
    if (!(await edit.end())) return;
    if (cell) return goTo(placeOf(cell), extend);
    selections.resetElementSelection(key);
    selections.resetSelection(key);
  }

  // ---- Editing

  async function openEdit(cell: CellName, input?: CellInput) {
    if (isSame(edit.editing$.getValue(), cell) || !(await edit.end())) return;
    if (!isSame(cell$.getValue(), cell)) await goTo(placeOf(cell));
    const value = valueOf(cell, await entriesOfRow(cell));
    if (!value) return;
    host.scrollTo({ ...placeOf(cell), fieldUuid: cell.fieldUuid });
    return edit.begin(value, input);
  }

  async function accept(): Promise<void> {
    const editing = edit.editing$.getValue();
    const wasNew = !!editing && newRow.isNew(editing.entryUuid);
    if (!(await edit.end())) return;
    if (wasNew && newRow.mayPlace()) await placeNewRow(place().column);
    else await move(0, 1);
  }

  /** The question of the dialog may stay open for long, and no key must wait for it. */
  function changeSelectedRows(): void {
    const [fieldUuid] = selections.getSelectedListElementUuids(key);
    BulkOperationService()
      .openModalAndSetValues({
        list: host.list$.getValue(),
        filter: CollectionService().getFilter(),
        useSelection: true,
        selectedListElementInDialog: columns().find(({ uuid }) => uuid === fieldUuid),
      })
      .catch(reportDialogFailure);
  }

  async function startEdit({ allowBulkAction }: { allowBulkAction?: boolean }): Promise<void> {
    const cell = cell$.getValue();
    if (allowBulkAction && selections.countSelectedListEntries(key) > 1) changeSelectedRows();
    else if (cell && (await openEdit(cell)) === 'impossible' && allowBulkAction) await move(0, 1);
  }

  async function clearAndEdit(): Promise<void> {
    const [cell, uuids] = [cell$.getValue(), selections.getSelectedListEntryUuids(key)];
    if (cell && uuids.length === 1 && uuids[0] === cell.entryUuid && !selections.getSelectAllFlag(key))
      await openEdit(cell, { kind: 'cleared' });
  }

  function act(action: ShortcutAction<'tableViewShortcutScope'>): Promise<void> {
    const { direction = 0, directionX = 0, directionY = 0, amount = 1, extend, tabBehavior } = action;
    const all = host.countRows() + 1;
    const rows = { [AMOUNT_ONE_PAGE]: host.rowsPerPage(), [AMOUNT_AS_MUCH_AS_POSSIBLE]: all };
    switch (action.type) {
      case 'SELECT':
        return move(directionX, directionY * (typeof amount === 'number' ? amount : rows[amount]), {
          extend,
          wraps: tabBehavior && !host.tabStaysInRow,
        });
      case 'JUMP_X':
        return move(direction * columns().length, 0);
      case 'JUMP_Y':
        return move(0, direction * all, { extend });
      case 'START_EDIT':
        return startEdit(action);
      case 'REPLACE_EDIT':
        return clearAndEdit();
    }
  }

  // ---- The clipboard

  function copyNow(): Copied | null {
    const cell = edit.editing$.getValue() ? null : cell$.getValue();
    const entries = cell && entriesOfRow(cell);
    const value = entries && valueOf(cell, entries instanceof Promise ? [] : entries);
    if (!value) return null;
    const { listEntry, listElement } = value;
    return copiedOf(listEntry, listElement, facesOf(listElement).inGrid?.copy?.(value));
  }

  async function pasteNow(copied: Copied | null): Promise<void> {
    const [editing, cell] = [edit.editing$.getValue(), cell$.getValue()];
    const field = cell && columns()[indexOfColumn(cell.fieldUuid)];
    if (!copied || !field) return;
    if (editing) return editing.editor.type?.(copied.text);
    await openEdit(cell, {
      kind: 'pasted',
      text: copied.text,
      values: pastedValuesOf(copied, field, formatSettings()),
    });
  }

  const keys = createCellKeys({
    editor: () => edit.editing$.getValue()?.editor,
    accept,
    abort: async () => edit.abort(),
    act,
    async type(text) {
      const [editing, cell] = [edit.editing$.getValue(), cell$.getValue()];
      if (editing) editing.editor.type?.(text);
      else if (cell) await openEdit(cell, { kind: 'typed', text });
    },
  });

  return {
    cell$: cell$.readOnly(),
    editing$: edit.editing$,
    newEntry$: newRow.entry$,
    marksOf: marks.marksOf,
    confirmed: newRow.confirmed,
    drag: createRowDrag(host),
    takes: keys.takes,
    press: keys.press,
    type: keys.type,
    select: (cell, { extend } = {}) => keys.inTurn(() => select(cell, extend)),
    edit: cell => keys.inTurn(async () => void (await openEdit(cell))),
    endEdit: () => keys.inTurn(edit.end),

    copy: () => (keys.isBusy() ? keys.inTurn(async () => copyNow()) : copyNow()),
    paste(copied) {
      if (!keys.isBusy() && (edit.editing$.getValue() || !cell$.getValue())) return false;
      keys.run(async () => pasteNow(await copied));
      return true;
    },

    pressOutside({ keepsSelection }) {
      const isSingle = selections.countSelectedListEntries(key) < 2;
      if (cell$.getValue() && isSingle && !keepsSelection) keys.run(() => select(null));
      else if (edit.editing$.getValue()) keys.run(edit.end);
    },
    hover(cell) {
      if (isSame(cell, hovered)) return;
      hovered = cell;
      marks.refresh();
    },
  };
}
