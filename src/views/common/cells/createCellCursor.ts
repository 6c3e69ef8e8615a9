import { clamp } from 'es-toolkit';
import { copiedOf, pastedValuesOf } from '@/collection/cells/cellClipboard';
import { editInDialog } from '@/controls/cells/editInDialog';
import { mayEdit } from '@/controls/cells/mayEdit';
import type { CellEditor, CellInput, CellRequest, ValueProps } from '@/controls/FieldType';
import { facesOf, loadFacesOf } from '@/controls/fieldTypes';
import { saveValues } from '@/controls/values/saveValues';
import { formatSettings } from '@/localization/formatSettings';
import { goToEntryState } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import { isKey } from '@/shell/input/EventKeyCodes';
import { matchShortcut, type ShortcutAction } from '@/shell/input/matchShortcut';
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
import { createNewRow } from './createNewRow';
import { createRowDrag } from './createRowDrag';
import { createRowMarks } from './createRowMarks';

interface Place {
  row: number;
  column: number;
}

type Editing = CellName & { editor: CellEditor; scope: Scope };

const isSame = (a: CellName | null, b: CellName | null) =>
  a?.entryUuid === b?.entryUuid && a?.fieldUuid === b?.fieldUuid;

const isPrintable = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  key.length === 1 && !metaKey && ctrlKey === altKey;

/** By default an editor leaves to the grid what leads to another row. */
const keepsKey = (event: KeyboardEvent) => !isKey(event, 'UpArrow', 'DownArrow', 'Enter');

/**
 * The keyboard's place in a grid of entries and fields: one selected cell, the rows selected with it, at most one editor
 * and the new row at the end. It names its cell by uuids, so rows that come, go or move leave it where it is.
 * Whatever it is asked to do while it is busy waits its turn, so no fast typist loses a key.
 */
export function createCellCursor(scope: Scope, host: CellHost): CellCursor {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: host.list$.getValue().id };
  const cell$ = new ObservableValue<CellName | null>(null);
  const editing$ = new ObservableValue<Editing | null>(null);
  const newRow = createNewRow(host);
  /** Where the cursor was last seen: it returns there if its entry is gone, and after the selection was cleared. */
  let lastPlace: Place = { row: 0, column: 0 };
  let pivotUuid: string | undefined;
  let hovered: CellName | null = null;

  const columns = () => host.columns$.getValue();
  const indexOfColumn = (fieldUuid: string) => columns().findIndex(({ uuid }) => uuid === fieldUuid);

  function rowOf(entryUuid: string): number {
    const row = host.rowOf(entryUuid);
    return row < 0 && newRow.isNew(entryUuid) ? host.countRows() : row;
  }

  const hasNewRow = () => {
    const entry = newRow.entry$.getValue();
    return !!entry && host.rowOf(entry.uuid) < 0;
  };
  const lastRow = () => host.countRows() - (hasNewRow() ? 0 : 1);

  function place(): Place {
    const cell = cell$.getValue();
    const found = cell && { row: rowOf(cell.entryUuid), column: indexOfColumn(cell.fieldUuid) };
    return {
      row: clamp(found && found.row >= 0 ? found.row : lastPlace.row, 0, Math.max(0, lastRow())),
      column: clamp(found && found.column >= 0 ? found.column : lastPlace.column, 0, Math.max(0, columns().length - 1)),
    };
  }

  /** Undefined for an entry that is not held. */
  function valueNow({ entryUuid, fieldUuid }: CellName, entries?: readonly Entry[]): ValueProps | undefined {
    const newEntry = newRow.entry$.getValue();
    const listEntry = [newEntry, ...(entries ?? [])].find(entry => entry?.uuid === entryUuid);
    const listElement = columns()[indexOfColumn(fieldUuid)];
    if (!listEntry || !listElement) return;
    return { list: host.list$.getValue(), listElements: host.listElements$.getValue(), listElement, listEntry };
  }

  function entriesOfRow(entryUuid: string) {
    const row = host.rowOf(entryUuid);
    return row < 0 ? [] : host.entriesAt(row, row);
  }

  // ---- Selecting

  const marks = createRowMarks((entryUuid): RowMarks | undefined => {
    const isSelected = selections.isListEntrySelected({ ...key, listEntryUuid: entryUuid });
    const [cell, editing] = [cell$.getValue(), editing$.getValue()];
    const hasCursor = cell?.entryUuid === entryUuid;
    const isHovered = hovered?.entryUuid === entryUuid && !newRow.isNew(entryUuid);
    if (!isSelected && !hasCursor && !isHovered && editing?.entryUuid !== entryUuid) return undefined;
    return {
      isSelected,
      fieldUuids: isSelected ? selections.getSelectedListElementUuids(key) : [],
      cursorFieldUuid: hasCursor ? cell.fieldUuid : undefined,
      hoveredFieldUuid: isHovered ? hovered!.fieldUuid : undefined,
      editor: editing?.entryUuid === entryUuid ? editing.editor : undefined,
    };
  });

  function followSelection(): void {
    const [editing, newEntry] = [editing$.getValue(), newRow.entry$.getValue()];
    const uuids = selections.getSelectedListEntryUuids(key);
    if (editing && !selections.isListEntrySelected({ ...key, listEntryUuid: editing.entryUuid })) void endEdit();
    if (newEntry && (selections.getSelectAllFlag(key) || uuids.length !== 1 || uuids[0] !== newEntry.uuid))
      newRow.drop();
    if (cell$.getValue() && selections.countSelectedListEntries(key) === 0) {
      lastPlace = place();
      cell$.setValue(null);
    }
    marks.refresh();
  }

  /** Open details show the entry that the cursor is on. */
  function followInDetails({ shortId, displayString }: Entry): void {
    if (shortId && RouterService.isProvided() && RouterService().stateName() === 'list.entry')
      void goToEntryState({ entryShortId: shortId, entryName: displayString });
  }

  async function goTo({ row, column }: Place, extend = false): Promise<void> {
    const field = columns()[column];
    const count = host.countRows();
    const pivotRow = extend && pivotUuid ? Math.min(host.rowOf(pivotUuid), count - 1) : -1;
    const anchor = pivotRow < 0 ? row : pivotRow;
    const newEntry = newRow.entry$.getValue();
    const range =
      row < count
        ? await host.entriesAt(Math.min(anchor, row), Math.max(anchor, row))
        : [newEntry].filter(entry => entry !== null);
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
    const former = newRow.entry$.getValue();
    if (former) await newRow.confirmed(former);
    await newRow.place();
    await goTo({ row: host.countRows(), column });
  }

  async function move(x: number, y: number, { extend = false, wraps = false } = {}): Promise<void> {
    if (!(await endEdit())) return;
    const from = place();
    // The first key only shows where the cursor is.
    if (!cell$.getValue()) return goTo(from);
    const width = columns().length;
    let [row, column] = [from.row + y, from.column + x];
    if (wraps && column >= width) [row, column] = [row + 1, 0];
    else if (wraps && column < 0) [row, column] = [row - 1, width - 1];

    const mayPlace = !extend && !hasNewRow() && newRow.mayPlace();
    const end = mayPlace ? host.countRows() : lastRow();
    row = clamp(row, 0, Math.max(0, end));
    column = clamp(column, 0, Math.max(0, width - 1));
    if (mayPlace && row === end) await placeNewRow(column);
    else await goTo({ row, column }, extend);
  }

  // ---- Editing

  function finish(ended: Editing): void {
    if (editing$.getValue() !== ended) return;
    editing$.setValue(null);
    marks.refresh();
    ended.scope.destroy();
  }

  async function endEdit(): Promise<boolean> {
    const editing = editing$.getValue();
    if (!editing) return true;
    if (!(await editing.editor.accept())) return false;
    finish(editing);
    return true;
  }

  /** Input to a cell that is only selected. True when no edit need begin. */
  async function isTaken(request: CellRequest & { input: CellInput }): Promise<boolean> {
    const { inGrid } = facesOf(request.listElement);
    if (inGrid?.takeInput) return inGrid.takeInput(request);
    const { input } = request;
    if (input.kind !== 'pasted' || Object.keys(input.values).length === 0) return false;
    await request.save(input.values);
    return true;
  }

  async function makeEditor(scope: Scope, request: CellRequest): Promise<CellEditor | null> {
    const { inGrid, edit, Cell } = facesOf(request.listElement);
    const inCell = inGrid?.openEditor?.(scope, request);
    if (inCell || !edit) return inCell ?? null;
    // A dialog saves by itself, so the entry must be there first.
    const listEntry = await newRow.confirmed(request.listEntry);
    return editInDialog({ ...request, listEntry, isNewRow: false }, edit, Cell);
  }

  /** False when the field's type has no editor. */
  async function openEdit(cell: CellName, input?: CellInput): Promise<boolean> {
    if (isSame(editing$.getValue(), cell) || !(await endEdit())) return true;
    if (!isSame(cell$.getValue(), cell))
      await goTo({ row: rowOf(cell.entryUuid), column: indexOfColumn(cell.fieldUuid) });
    const value = valueNow(cell, await entriesOfRow(cell.entryUuid));
    if (!value || !mayEdit(value)) return true;
    await loadFacesOf([value.listElement]);
    const isNewRow = newRow.isNew(cell.entryUuid);
    const request: CellRequest = {
      ...value,
      input,
      isNewRow,
      save: values => (isNewRow ? newRow.save(value.listEntry, values) : saveValues(value, values)),
    };
    if (input && (await isTaken({ ...request, input }))) return true;

    const editScope = scope.child();
    const editor = await makeEditor(editScope, request);
    if (!editor) {
      editScope.destroy();
      return false;
    }
    const editing = { ...cell, editor, scope: editScope };
    host.scrollTo({ row: rowOf(cell.entryUuid), fieldUuid: cell.fieldUuid });
    editing$.setValue(editing);
    marks.refresh();
    void editor.ended?.then(() => finish(editing));
    return true;
  }

  async function abort(): Promise<void> {
    const editing = editing$.getValue();
    editing?.editor.reset();
    if (editing) finish(editing);
  }

  async function accept(): Promise<void> {
    const wasNew = newRow.isNew(editing$.getValue()!.entryUuid);
    if (!(await endEdit())) return;
    if (wasNew && newRow.mayPlace()) await placeNewRow(place().column);
    else await move(0, 1);
  }

  // ---- Keys

  async function selectNow(cell: CellName | null, extend?: boolean): Promise<void> {
    if (!(await endEdit())) return;
    if (cell) return goTo({ row: rowOf(cell.entryUuid), column: indexOfColumn(cell.fieldUuid) }, extend);
    selections.resetElementSelection(key);
    selections.resetSelection(key);
  }

  async function startEdit({ allowBulkAction }: { allowBulkAction?: boolean }): Promise<void> {
    const cell = cell$.getValue();
    if (allowBulkAction && selections.countSelectedListEntries(key) > 1) {
      const [fieldUuid] = selections.getSelectedListElementUuids(key);
      // It may stay open for long, and keys must not wait for it.
      BulkOperationService()
        .openModalAndSetValues({
          list: host.list$.getValue(),
          filter: CollectionService().getFilter(),
          useSelection: true,
          selectedListElementInDialog: columns().find(({ uuid }) => uuid === fieldUuid),
        })
        .catch(reportDialogFailure);
    } else if (cell && !(await openEdit(cell)) && allowBulkAction) await move(0, 1);
  }

  async function clearAndEdit(): Promise<void> {
    const [cell, uuids] = [cell$.getValue(), selections.getSelectedListEntryUuids(key)];
    if (cell && uuids.length === 1 && uuids[0] === cell.entryUuid && !selections.getSelectAllFlag(key))
      await openEdit(cell, { kind: 'cleared' });
  }

  async function act(action: ShortcutAction<'tableViewShortcutScope'>): Promise<void> {
    const { direction = 0, directionX = 0, directionY = 0, amount = 1, extend, tabBehavior } = action;
    const all = host.countRows() + 1;
    const rows = amount === AMOUNT_ONE_PAGE ? host.rowsPerPage() : amount === AMOUNT_AS_MUCH_AS_POSSIBLE ? all : amount;
    switch (action.type) {
      case 'SELECT':
        return move(directionX, directionY * rows, { extend, wraps: tabBehavior });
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

  function taskOf(event: KeyboardEvent): (() => Promise<void>) | undefined {
    const editing = editing$.getValue();
    if (editing) {
      const ending = matchShortcut('controlsInTableViewScope', event)?.type;
      if (ending === 'ABORT_EDIT') return abort;
      if (!isKey(event, 'Tabulator') && (editing.editor.keepsKey ?? keepsKey)(event)) return;
      if (ending === 'ACCEPT_EDIT') return accept;
    }
    const action = matchShortcut('tableViewShortcutScope', event);
    return action && (() => act(action));
  }

  async function typeNow(text: string): Promise<void> {
    const [editing, cell] = [editing$.getValue(), cell$.getValue()];
    if (editing) editing.editor.type?.(text);
    else if (cell) await openEdit(cell, { kind: 'typed', text });
  }

  let waiting = 0;
  let turn: Promise<unknown> = Promise.resolve();

  function inTurn<T>(task: () => Promise<T>): Promise<T> {
    waiting++;
    const result = turn.then(task);
    turn = result.catch(() => {}).then(() => waiting--);
    return result;
  }
  const run = (task: () => Promise<unknown>) => void inTurn(task).catch(reportDialogFailure);

  /** What a key means may only be known when its turn has come. */
  const mayBeTaken = (event: KeyboardEvent) =>
    isPrintable(event) ||
    !!matchShortcut('tableViewShortcutScope', event) ||
    !!matchShortcut('controlsInTableViewScope', event);

  scope.add(selections.onChange(followSelection));
  scope.add(newRow.entry$.onChange(marks.refresh));

  return {
    cell$: cell$.readOnly(),
    editing$: editing$.readOnly(),
    newEntry$: newRow.entry$,
    marksOf: marks.marksOf,
    confirmed: newRow.confirmed,
    drag: createRowDrag(host),

    select: (cell, { extend } = {}) => inTurn(() => selectNow(cell, extend)),
    edit: cell => inTurn(async () => void (await openEdit(cell))),
    endEdit: () => inTurn(endEdit),

    takes: event => (waiting > 0 ? mayBeTaken(event) : !!editing$.getValue() || !!taskOf(event)),
    press(event) {
      const task = waiting > 0 ? undefined : taskOf(event);
      if (!task && !(waiting > 0 && mayBeTaken(event))) return;
      event.preventDefault();
      run(task ?? (async () => (taskOf(event) ?? (() => (isPrintable(event) ? typeNow(event.key) : undefined)))()));
    },
    type: text => run(() => typeNow(text)),
    paste(copied) {
      run(async () => {
        const cell = cell$.getValue();
        const field = cell && columns()[indexOfColumn(cell.fieldUuid)];
        if (!field || editing$.getValue()) return;
        const values = pastedValuesOf(copied, field, formatSettings());
        await openEdit(cell, { kind: 'pasted', text: copied.text, values });
      });
    },
    copy() {
      const cell = editing$.getValue() ? null : cell$.getValue();
      const entries = cell && entriesOfRow(cell.entryUuid);
      const value = entries && valueNow(cell, entries instanceof Promise ? [] : entries);
      if (!value) return null;
      const { listEntry, listElement } = value;
      return copiedOf(listEntry, listElement, facesOf(listElement).inGrid?.copy?.(value));
    },

    pressOutside({ keepsSelection }) {
      const isSingle = selections.countSelectedListEntries(key) < 2;
      if (cell$.getValue() && isSingle && !keepsSelection) run(() => selectNow(null));
      else if (editing$.getValue()) run(endEdit);
    },
    hover(cell) {
      if (isSame(cell, hovered)) return;
      hovered = cell;
      marks.refresh();
    },
  };
}
