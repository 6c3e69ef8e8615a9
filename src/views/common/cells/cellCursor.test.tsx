import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { OpenList } from '@/collection/state/OpenList';
import { Selections } from '@/collection/state/Selections';
import { loadFacesOf } from '@/controls/fieldTypes';
import { signInWith } from '@/localization/testing/signInWith';
import { valueKey, valueOf, type Entry, type EntryValues } from '@/shared/records/entry';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import {
  BulkOperationService,
  CollectionService,
  CollectionServiceSelectedEntries,
  VoxnikStore,
} from '@/shell/services';
import { useController } from '@/shell/useController';
import { frames, realPointer } from '@/testing/realPointer';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import type { CellCursor } from './CellCursor';
import { createCellCursor } from './createCellCursor';
import { TableCell } from './TableCell';
import { useCellCursor } from './useCellCursor';

vi.mock('@/ui/permissions/mayInList', () => ({ mayInList: () => true }));

const { list, elements, fields } = makeFullList();
const columns = [fields.title, fields.notes, fields.number];
const key = { listId: list.id };

/** A data layer that answers after `delay.ms`, as a slow one would. */
function makeStore(rows$: ObservableValue<Entry[]>) {
  const delay = { ms: 0 };
  const dispatched: EntryValues[] = [];
  const observers = new Set<(entry: Entry) => void>();

  function put(entry: Entry) {
    const rows = rows$.getValue();
    const isKnown = rows.some(({ uuid }) => uuid === entry.uuid);
    rows$.setValue(isKnown ? rows.map(row => (row.uuid === entry.uuid ? entry : row)) : [...rows, entry]);
    for (const observer of observers) observer(entry);
  }
  const builder = ({ uuid }: { uuid: string }) => {
    const held = () => rows$.getValue().find(row => row.uuid === uuid);
    return {
      create: (values: EntryValues) => () => held() ?? { ...values, uuid },
      update: (values: EntryValues) => () => ({ ...held(), ...values }),
      subscribe(observer: (entry: Entry) => void) {
        const ownOnly = (entry: Entry) => entry.uuid === uuid && observer(entry);
        observers.add(ownOnly);
        return () => observers.delete(ownOnly);
      },
    };
  };
  const store = {
    entry: builder,
    onActionDropped: () => () => {},
    async dispatch(change: () => Entry) {
      if (delay.ms) await new Promise(resolve => setTimeout(resolve, delay.ms));
      put(change());
      return change();
    },
  };
  return { store, delay, dispatched, put };
}

async function openGrid(count = 4) {
  signInWith({});
  const rows$ = new ObservableValue(
    Array.from({ length: count }, (_, at) => makeEntry(at + 1, { [valueKey(fields.title, 'text')]: `task ${at}` })),
  );
  const { store, delay, put } = makeStore(rows$);
  const open = new OpenList();
  const selections = new Selections(() => rows$.getValue().length);
  const openModalAndSetValues = vi.fn(async () => []);
  VoxnikStore.provide(() => store as never);
  CollectionService.provide(() => open);
  CollectionServiceSelectedEntries.provide(() => selections);
  BulkOperationService.provide(() => ({ openModalAndSetValues }) as never);
  open.setList(list);
  onTestFinished(() => open.clear());
  await loadFacesOf(columns);

  let cursor!: CellCursor;
  let made = 100;

  function Grid() {
    cursor = useController(scope =>
      createCellCursor(scope, {
        list$: new ObservableValue(list),
        listElements$: new ObservableValue(elements),
        columns$: new ObservableValue(columns),
        countRows: () => rows$.getValue().length,
        entriesAt: (first, last) => rows$.getValue().slice(first, last + 1),
        rowOf: uuid => rows$.getValue().findIndex(entry => entry.uuid === uuid),
        rowsPerPage: () => 2,
        scrollTo() {},
        makeNewEntry: async () => makeEntry(++made, { id: undefined }),
      }),
    );
    const begun = cursor.newEntry$.getValue();
    const rows = rows$.getValue();
    const shown = begun && !rows.some(({ uuid }) => uuid === begun.uuid) ? [...rows, begun] : rows;
    return (
      <div role="grid" aria-label="Tasks" {...useCellCursor(cursor)}>
        {shown.map(entry => (
          <Row key={entry.uuid} entry={entry} />
        ))}
      </div>
    );
  }
  function Row({ entry }: { entry: Entry }) {
    const marks = cursor.marksOf(entry.uuid);
    return (
      <div role="row" {...{ 'list-entry-uuid': entry.uuid }} style="display:flex;height:32px">
        {columns.map((listElement, at) => (
          <TableCell
            key={listElement.uuid}
            {...{ list, listElement, listElements: elements, listEntry: entry, marks }}
            place={{ role: 'gridcell', 'aria-colindex': at + 1, style: 'position:relative;width:200px;height:32px' }}
          />
        ))}
      </div>
    );
  }

  await mountWithDialogs(
    <>
      <Grid />
      <p>Outside</p>
    </>,
  );
  const cellAt = (row: number, column: number) => page.getByRole('row').nth(row).getByRole('gridcell').nth(column);
  return {
    cellAt,
    delay,
    put,
    rows$,
    openModalAndSetValues,
    selected: () =>
      selections.getSelectedListEntryUuids(key).map(uuid => rows$.getValue().findIndex(row => row.uuid === uuid)),
    titles: () => rows$.getValue().map(row => valueOf(row, fields.title, 'text')),
    /** Row and column of the cursor, or null. */
    async at() {
      await frames();
      const cell = document.querySelector('#voxnik-cell-cursor');
      const row = cell?.closest('[role=row]');
      return row ? [[...row.parentElement!.children].indexOf(row), [...row.children].indexOf(cell!)] : null;
    },
    /** Selects a cell without editing it. */
    async select(row: number, column: number) {
      await cellAt(row, column).click();
      await userEvent.keyboard('{Escape}');
    },
  };
}

const editor = page.getByRole('textbox');

test('a click edits, Enter saves and moves on, Esc restores', async () => {
  const { cellAt, titles, at } = await openGrid();
  await cellAt(0, 0).click();
  await expect.element(editor).toHaveFocus();
  await userEvent.keyboard('!{Enter}');
  expect(titles()[0]).toBe('task 0!');
  expect(await at()).toEqual([1, 0]);
  await userEvent.keyboard('x{Escape}');
  expect(titles()[1]).toBe('task 1');
  await expect.element(editor).not.toBeInTheDocument();
});
