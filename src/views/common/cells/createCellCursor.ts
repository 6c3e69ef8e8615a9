import { copiedOf, pastedValuesOf, type Copied } from '@/collection/cells/cellClipboard';
import { isTicking$ } from '@/collection/entries/ticking';
import type { CellInput } from '@/controls/FieldType';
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
import { createCellPlaces, type Aim } from './createCellPlaces';
import { createNewRow } from './createNewRow';
import { createRowDrag } from './createRowDrag';
import { createRowMarks } from './createRowMarks';
import type { Step } from './leadsTo';

const isSame = (a: CellName | null, b: CellName | null) =>
  a?.entryUuid === b?.entryUuid && a?.fieldUuid === b?.fieldUuid;

/** If an entry's details are open, they switch to the entry that the cursor is on. */
function followInDetails({ shortId, displayString }: Entry): void {
  if (shortId && RouterService().stateName() === 'list.entry')
    void goToEntryState({ entryShortId: shortId, entryName: displayString });
}

/**
 * The cursor in a grid of entries and fields: one selected cell, the rows that are selected with it, at most one
 * editor, and the new row at the end. The cell is named by uuids, so it stays the same when rows are added, removed or
 * moved.
 */
export function createCellCursor(scope: Scope, host: CellHost): CellCursor {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: host.list$.getValue().id };
  const newRow = createNewRow(host);
  const places = createCellPlaces(scope, host, newRow);
  const { cell$ } = places;
  const edit = createCellEdit(scope, newRow, host);
  /** The row from which a selection is extended. */
  let pivotUuid: string | undefined;
  let hovered: CellName | null = null;
  let adding = 0;
  const rows = () => host.rows$.getValue();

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

  /**
   * The selection belongs to the list and can be changed elsewhere, for example when the details show another entry.
   */
  function followSelection(): void {
    const [cell, editing, newEntry] = [cell$.getValue(), edit.editing$.getValue(), newRow.entry$.getValue()];
    const isSelected = ({ entryUuid }: CellName) =>
      selections.isListEntrySelected({ ...key, listEntryUuid: entryUuid });
    const [uuid, ...others] = selections.getSelectAllFlag(key) ? [] : selections.getSelectedListEntryUuids(key);
    const single = others.length === 0 ? uuid : undefined;

    if (editing && !isSelected(editing))
      void edit.end().then(isSaved => !isSaved && places.placeOf(editing).row < 0 && edit.leave());
    const hasGone = !!cell && places.hasGone(cell);
    const row = cell && single && !hasGone && !isSelected(cell) ? host.rowOf(single) : -1;
    // An entry that goes takes its selection along, even while its row is held in place, and so does a new one that its
    // first value hides. Only a person also gives up the selected column.
    const isHidden = hasGone || isTicking$.getValue() || (!!cell && newRow.isBeingCreated(cell.entryUuid));
    const isGivenUp = !isHidden || selections.getSelectedListElementUuids(key).length === 0;
    if (isGivenUp && selections.countSelectedListEntries(key) === 0) places.leave();
    else if (cell && single && row >= 0) {
      places.enter({ ...cell, entryUuid: single }, { ...places.placeOf(cell), row });
      pivotUuid = single;
    }
    if (newEntry && single !== newEntry.uuid) newRow.drop();
    marks.refresh();
  }
  scope.add(selections.onChange(followSelection));
  scope.add(ObservableValue.onChange([newRow.entry$, edit.editing$], marks.refresh));

  // ---- Moving

  function clear(): void {
    selections.resetElementSelection(key);
    selections.resetSelection(key);
  }

  /** If the entry is not shown, no cell is selected: the one before must not take what is typed next. */
  async function goTo({ column, entryUuid, ...aim }: Aim, extend = false): Promise<void> {
    // The new row is no part of a range: these keys only lead along it.
    const cell = cell$.getValue();
    if (extend && cell && newRow.isNew(cell.entryUuid)) return goTo({ ...places.aimAt(cell), column });
    const row = entryUuid ? places.rowOf(entryUuid, aim.row) : aim.row;
    const field = places.fieldAt(column);
    const pivotRow = extend ? Math.min(places.rowOf(pivotUuid), rows().length - 1) : -1;
    const anchor = pivotRow < 0 ? row : pivotRow;
    const range = await places.entriesBetween(Math.min(anchor, row), Math.max(anchor, row));
    const entry = row < anchor ? range[0] : range.at(-1);
    if (!field || !(entry ?? entryUuid)) return clear();
    if (!entry) {
      selections.replaceElementSelection({ ...key, listElementUuids: [field.uuid] });
      places.enter({ entryUuid: entryUuid!, fieldUuid: field.uuid }, { row, column });
      return selections.resetSelection(key);
    }

    if (pivotRow < 0) pivotUuid = entry.uuid;
    places.enter({ entryUuid: entry.uuid, fieldUuid: field.uuid }, { row, column });
    selections.replaceSelection({ ...key, selectedUuids: range.map(({ uuid }) => uuid) });
    selections.replaceElementSelection({ ...key, listElementUuids: [field.uuid] });
    host.scrollTo({ row, fieldUuid: field.uuid });
    if (range.length === 1) followInDetails(entry);
  }

  async function beginRow(column: number): Promise<void> {
    const begun = newRow.entry$.getValue();
    if (begun) await newRow.confirmed(begun);
    await newRow.place();
    await goTo({ row: rows().length, column });
    places.markAsAdded();
  }

  async function move(step: Step): Promise<void> {
    const aim = places.aimOf(step);
    const endsEdit = step.isEnter && edit.editing$.getValue() !== null;
    if (!(await edit.end())) return;
    if (!aim) return;
    // A new row into which nothing was entered is only left by the Enter that ends an edit.
    if (aim.beginsRow && (endsEdit || !places.hasNewRow())) return beginRow(aim.column);
    await goTo(aim, step.extend);
  }

  async function select(cell: CellName | null, extend?: boolean): Promise<void> {
    if (!(await edit.end())) return;
    if (cell) await goTo(places.aimAt(cell), extend);
    else clear();
  }

  async function add(create: () => Promise<CellName | null>): Promise<void> {
    if (!(await edit.end())) return;
    // A new row into which nothing was entered makes way for the entry. Should that fail, what was typed meanwhile must
    // not go into the cell that was selected before.
    clear();
    const cell = await create();
    if (!cell) return;
    await goTo(places.aimAt(cell));
    places.markAsAdded();
  }

  // ---- Editing

  async function openEdit(cell: CellName, input?: CellInput) {
    if (isSame(edit.editing$.getValue(), cell) || !(await edit.end())) return;
    if (!isSame(cell$.getValue(), cell)) await goTo(places.aimAt(cell));
    const value = places.valueOf(cell, await places.entriesOfRow(cell));
    // From a row that has gone, Enter still leads on. An added entry that the filter hides never had one.
    if (!value) return places.isJustAdded(cell) ? 'refused' : 'impossible';
    host.scrollTo({ ...places.placeOf(cell), fieldUuid: cell.fieldUuid });
    return edit.begin(value, input);
  }

  const accept = () => move({ x: 0, y: 1, isEnter: true });

  /** Does not wait for the dialog: it may stay open for long, and further keys would have to wait with it. */
  function changeSelectedRows(): void {
    const [fieldUuid] = selections.getSelectedListElementUuids(key);
    BulkOperationService()
      .openModalAndSetValues({
        list: host.list$.getValue(),
        filter: CollectionService().getFilter(),
        useSelection: true,
        selectedListElementInDialog: places.fieldOf(fieldUuid),
      })
      .catch(reportDialogFailure);
  }

  async function startEdit({ allowBulkAction }: { allowBulkAction?: boolean }): Promise<void> {
    const cell = cell$.getValue();
    if (allowBulkAction && selections.countSelectedListEntries(key) > 1) changeSelectedRows();
    else if (cell && (await openEdit(cell)) === 'impossible' && allowBulkAction) await accept();
  }

  async function clearAndEdit(): Promise<void> {
    const [cell, uuids] = [cell$.getValue(), selections.getSelectedListEntryUuids(key)];
    if (cell && uuids.length === 1 && uuids[0] === cell.entryUuid && !selections.getSelectAllFlag(key))
      await openEdit(cell, { kind: 'cleared' });
  }

  function act(action: ShortcutAction<'tableViewShortcutScope'>): Promise<void> {
    const { direction = 0, directionX = 0, directionY = 0, amount = 1, extend, tabBehavior } = action;
    const all = rows().length + 1;
    const amounts = { [AMOUNT_ONE_PAGE]: host.rowsPerPage(), [AMOUNT_AS_MUCH_AS_POSSIBLE]: all };
    switch (action.type) {
      case 'SELECT':
        return move({
          x: directionX,
          y: directionY * (typeof amount === 'number' ? amount : amounts[amount]),
          extend,
          wraps: tabBehavior && !host.tabStaysInRow,
        });
      case 'JUMP_X':
        return move({ x: direction * places.countColumns(), y: 0 });
      case 'JUMP_Y':
        return move({ x: 0, y: direction * all, extend });
      case 'START_EDIT':
        return startEdit(action);
      case 'REPLACE_EDIT':
        return clearAndEdit();
    }
  }

  // ---- The clipboard

  function copyNow(): Copied | null {
    const cell = edit.editing$.getValue() ? null : cell$.getValue();
    const entries = cell && places.entriesOfRow(cell);
    const value = entries && places.valueOf(cell, entries instanceof Promise ? [] : entries);
    if (!value) return null;
    const { listEntry, listElement } = value;
    return copiedOf(listEntry, listElement, facesOf(listElement).inGrid?.copy?.(value));
  }

  async function pasteNow(copied: Copied | null): Promise<void> {
    const [editing, cell] = [edit.editing$.getValue(), cell$.getValue()];
    const field = places.fieldOf(cell?.fieldUuid);
    if (!copied || !cell || !field) return;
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
    cell$,
    editing$: edit.editing$,
    newEntry$: newRow.entry$,
    marksOf: marks.marksOf,
    confirmed: newRow.confirmed,
    drag: createRowDrag(host),
    takes: keys.takes,
    press: keys.press,
    type: keys.type,
    select: (cell, { extend } = {}) => keys.inTurn(() => select(cell, extend)),
    add(create) {
      adding++;
      return keys.inTurn(() => add(create)).finally(() => adding--);
    },
    isAdding: () => adding > 0,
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
