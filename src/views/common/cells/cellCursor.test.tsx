import { sortBy } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { endTicking, goOnTicking } from '@/collection/entries/ticking';
import { OpenList } from '@/collection/state/OpenList';
import { Selections } from '@/collection/state/Selections';
import { loadFacesOf } from '@/controls/fieldTypes';
import { signInWith } from '@/localization/testing/signInWith';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type Entry, type EntryValues } from '@/shared/records/entry';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import type { TypedText } from '@/shared/text/TypedText';
import { ObservableValue } from '@/shell/ObservableValue';
import {
  BulkOperationService,
  CollectionService,
  CollectionServiceSelectedEntries,
  RouterService,
  VoxnikStore,
} from '@/shell/services';
import { useController } from '@/shell/useController';
import { frames, realPointer } from '@/testing/realPointer';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import type { CellCursor } from './CellCursor';
import { createCellCursor } from './createCellCursor';
import { TableCell } from './TableCell';
import { useCellCursor } from './useCellCursor';

const rights = vi.hoisted(() => ({ mayChange: true }));
vi.mock('@/ui/permissions/mayInList', () => ({ mayInList: () => rights.mayChange }));

const { list, elements, fields } = makeFullList();
const columns = [fields.title, fields.notes, fields.number];
const key = { listId: list.id };

/** A data layer that answers after `delay.ms`, as a slow one would. */
function makeStore(rows$: ObservableValue<Entry[]>) {
  const delay = { ms: 0 };
  const observers = new Set<(entry: Entry) => void>();

  function put(entry: Entry) {
    const rows = rows$.getValue();
    const isKnown = rows.some(({ uuid }) => uuid === entry.uuid);
    rows$.setValue(isKnown ? rows.map(row => (row.uuid === entry.uuid ? entry : row)) : [...rows, entry]);
    for (const observer of observers) observer(entry);
  }
  const builder = ({ uuid }: { uuid: string }) => {
    const held = () => rows$.getValue().find(row => row.uuid === uuid);
    const update = (values: EntryValues) => () => {
      if (!held()) throw new Error('Deleted');
      return { ...held(), ...values };
    };
    return {
      create: (values: EntryValues) => () => held() ?? { ...values, uuid },
      update,
      updateText: (field: Element, { text, textType }: TypedText) =>
        update({ [valueKey(field, 'text')]: text, [valueKey(field, 'textType')]: textType }),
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
  return { store, delay, put };
}

interface GridOptions {
  /** The rows that the view shows of all entries, in their order. */
  arrange?(entries: Entry[]): Entry[];
  hasNewRows?: boolean;
}

async function openGrid(count = 4, { arrange = entries => entries, hasNewRows = true }: GridOptions = {}) {
  signInWith({});
  const rows$ = new ObservableValue<Entry[]>(
    Array.from({ length: count }, (_, at) => makeEntry(at + 1, { [valueKey(fields.title, 'text')]: `task ${at}` })),
  );
  const shown$ = new ObservableValue(arrange(rows$.getValue()));
  rows$.onChange(rows => shown$.setValue(arrange(rows)));
  const { store, delay, put } = makeStore(rows$);
  const open = new OpenList();
  const selections = new Selections(() => rows$.getValue().length);
  const openModalAndSetValues = vi.fn(async () => []);
  VoxnikStore.provide(() => store as never);
  CollectionService.provide(() => open);
  CollectionServiceSelectedEntries.provide(() => selections);
  RouterService.provide(() => ({ stateName: () => 'list' }) as never);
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
        rows$: shown$,
        entriesAt: (first, last) => shown$.getValue().slice(first, last + 1),
        rowOf: uuid => shown$.getValue().findIndex(entry => entry.uuid === uuid),
        rowsPerPage: () => 2,
        scrollTo() {},
        ...(hasNewRows && { makeNewEntry: async () => makeEntry(++made, { id: undefined }) }),
      }),
    );
    const begun = cursor.newEntry$.getValue();
    const rows = shown$.getValue();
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
      <button>Add</button>
    </>,
  );
  const cellAt = (row: number, column: number) => page.getByRole('row').nth(row).getByRole('gridcell').nth(column);
  return {
    cellAt,
    cursor,
    delay,
    put,
    rows$,
    openModalAndSetValues,
    selections,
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
const press = (keys: string) => userEvent.keyboard(keys);

test.each<[string, number[] | null, string, number[], number[] | null]>([
  ['shows itself first', null, '{ArrowDown}', [0], [0, 0]],
  ['goes down', [0, 1], '{ArrowDown}', [1], [1, 1]],
  ['stops at the edge', [0, 0], '{ArrowLeft}{ArrowUp}', [0], [0, 0]],
  ['extends and shrinks', [2, 0], '{Shift>}{ArrowUp}{ArrowUp}{ArrowDown}{/Shift}', [1, 2], [1, 0]],
  ['starts anew after that', [2, 0], '{Shift>}{ArrowUp}{/Shift}{ArrowUp}', [0], [0, 0]],
  [
    'extends to the end without a new row',
    [1, 0],
    '{Control>}{Shift>}{ArrowDown}{/Shift}{/Control}',
    [1, 2, 3],
    [3, 0],
  ],
  [
    'stays in a new row, which is no part of a range',
    [3, 0],
    '{ArrowDown}{Shift>}{ArrowDown}{ArrowRight}{PageDown}{ArrowUp}{/Shift}',
    [-1],
    [4, 1],
  ],
  ['pages', [0, 2], '{PageDown}', [2], [2, 2]],
  ['jumps along the row', [1, 0], '{End}{Control>}{ArrowLeft}{/Control}{End}', [1], [1, 2]],
  ['wraps with Tab', [0, 2], '{Tab}', [1], [1, 0]],
  ['wraps back', [1, 0], '{Shift>}{Tab}{/Shift}', [0], [0, 2]],
  ['leaves Tab to the page until it stands somewhere', null, '{Tab}', [], null],
  ['is gone after a press outside', [1, 0], 'outside', [], null],
])('the cursor %s', async (_, start, keys, rows, cell) => {
  const grid = await openGrid();
  if (start) await grid.select(start[0]!, start[1]!);
  if (keys === 'outside') await page.getByText('Outside').click();
  else await press(keys);
  expect(await grid.at()).toEqual(cell);
  expect(grid.selected().sort()).toEqual(rows);
});

test('a reader moves through the cells and changes nothing', async () => {
  rights.mayChange = false;
  onTestFinished(() => void (rights.mayChange = true));
  const { cellAt, rows$, at } = await openGrid(2);
  const before = rows$.getValue();
  await cellAt(1, 0).click();
  await press('x{Backspace}{Enter}{Control>}c{/Control}{ArrowRight}{Control>}v{/Control}{ArrowDown}{PageDown}');
  await expect.element(editor).not.toBeInTheDocument();
  expect(await at()).toEqual([1, 1]);
  expect(rows$.getValue()).toEqual(before);
});

test('a click edits, Enter saves and moves on, Esc restores', async () => {
  const { cellAt, titles, at } = await openGrid();
  await cellAt(0, 0).click();
  await expect.element(editor).toHaveFocus();
  await press('!{Enter}');
  expect(titles()[0]).toBe('task 0!');
  expect(await at()).toEqual([1, 0]);
  await press('x{Escape}');
  expect(titles()[1]).toBe('task 1');
  await expect.element(editor).not.toBeInTheDocument();
});

test('a word is composed at the end of a selected cell, and saved before the key that leaves it', async () => {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['ko-KR']);
  onTestFinished(() => void vi.restoreAllMocks());
  const { select, titles, at } = await openGrid();
  await select(0, 0);
  const compose = (text: string) =>
    cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  for (const syllable of ['한', '글']) {
    await compose('ㅎ');
    await compose(syllable);
    await cdp().send('Input.insertText', { text: syllable });
  }
  await press(' 1x{Backspace}{Enter}');
  await expect.poll(() => titles()[0]).toBe('task 0한글 1');
  expect(await at()).toEqual([1, 0]);

  await compose('ㅎ');
  await cdp().send('Input.insertText', { text: '해' });
  await press('{Escape}{ArrowDown}!{Enter}');
  await expect.poll(() => titles().slice(1, 3)).toEqual(['task 1', 'task 2!']);
});

test('no key of a fast typist is lost or lands in another cell while saves are slow', async () => {
  const { select, delay, rows$ } = await openGrid();
  await select(0, 1);
  delay.ms = 60;
  await press('one{Enter}two{Enter}three{Tab}4{Enter}');
  await expect
    .poll(() => rows$.getValue().map(row => valueOf(row, fields.notes, 'text')))
    .toEqual(['one', 'two', 'three', undefined]);
  await expect.poll(() => valueOf(rows$.getValue()[2]!, fields.number, 'number')).toBe(4);
});

test('the cursor and the editor stay with their entry when a colleague adds and moves rows', async () => {
  const { select, put, rows$, at, titles } = await openGrid();
  await select(1, 0);
  await press('!');
  rows$.setValue([makeEntry(50), ...rows$.getValue().toReversed()]);
  put(makeEntry(51));
  expect(await at()).toEqual([3, 0]);
  await press('!{Enter}');
  expect(titles()[3]).toBe('task 1!!');
});

const number = (entry: Entry) => valueOf(entry, fields.number, 'number') ?? 0;
const title = (entry: Entry) => valueOf(entry, fields.title, 'text') ?? '';
const upTo5 = { arrange: (entries: Entry[]) => entries.filter(entry => number(entry) <= 5) };
const byTitle = { arrange: (entries: Entry[]) => sortBy(entries, [title]), hasNewRows: false };

test.each<[string, GridOptions, [row: number, column: number], string, string[]]>([
  ['Enter', upTo5, [0, 2], '12{Enter}13{Enter}3{Enter}14{Enter}', ['0 12', '1 13', '2 3', '3 14']],
  ['Up', upTo5, [2, 2], '12{ArrowUp}13{ArrowUp}14{ArrowUp}15{Enter}', ['0 14', '1 13', '2 12', '3 0']],
  ['Tab over the end', upTo5, [0, 2], '12{Tab}!{Tab}', ['0 12', '1! 0', '2 0', '3 0']],
  ['Tab inside a hidden row', upTo5, [1, 2], '12{Shift>}{Tab}{/Shift}4{Enter}5{Enter}', ['0 0', '1 12', '2 0', '3 0']],
  [
    'Enter in sorted rows',
    byTitle,
    [0, 0],
    '{Backspace}x{Enter}{Backspace}y{Enter}!{Enter}',
    ['x 0', 'y 0', '2! 0', '3 0'],
  ],
])(
  '%s leads to the cell that it meant before the edit moved or hid rows',
  async (_, options, start, keys, expected) => {
    const { select, rows$ } = await openGrid(4, options);
    await select(...start);
    await press(keys);
    const values = () => rows$.getValue().map(entry => `${title(entry).replace('task ', '')} ${number(entry)}`);
    await expect.poll(values).toEqual(expected);
  },
);

test('where a colleague has archived the row, Down leads to the one in its place and Up to the one above', async () => {
  const { select, rows$, selections, titles } = await openGrid(7);
  const archive = (...gone: string[]) => {
    const rest = rows$.getValue().filter(entry => !gone.includes(title(entry)));
    rows$.setValue([makeEntry(50 + rest.length), ...rest]);
    selections.resetSelection(key);
  };
  await select(2, 0);
  archive('task 1', 'task 2', 'task 3');
  await press('x{Tab}x{Shift>}{Tab}{/Shift}{ArrowDown}!{Enter}');
  await expect.poll(titles).toContain('task 4!');
  archive('task 5');
  await press('{ArrowUp}!{Enter}');
  await expect.poll(titles).toContain('task 4!!');
  expect(titles().slice(2)).toEqual(['task 0', 'task 4!!', 'task 6']);
});

test('Down also leads on from a ticked row that a colleague archives while it is held in place', async () => {
  const { select, rows$, selections, at } = await openGrid(3);
  await select(2, 0);
  goOnTicking();
  onTestFinished(endTicking);
  selections.resetSelection(key);
  rows$.setValue(rows$.getValue().slice(0, 2));
  endTicking();
  await press('{ArrowDown}');
  expect(await at()).toEqual([2, 0]);
});

test('whoever fills in a column goes on below when a colleague hides the row in the middle of a word', async () => {
  const { select, rows$, selections, put } = await openGrid(4, upTo5);
  await select(1, 1);
  await press('one');
  put({ ...rows$.getValue()[1]!, [valueKey(fields.number, 'number')]: 6 });
  selections.resetSelection(key);
  await expect.element(editor).not.toBeInTheDocument();
  await press(' more{Enter}two{Enter}');
  const notes = () => rows$.getValue().map(row => valueOf(row, fields.notes, 'text'));
  await expect.poll(notes).toEqual([undefined, 'one', 'two', undefined]);
});

test('whoever writes new rows goes on to the next one, whatever a colleague adds below', async () => {
  const { select, put, titles, at, cursor } = await openGrid(1);
  const colleagueAdds = (id: number) => put(makeEntry(id, { [valueKey(fields.title, 'text')]: `from ${id}` }));
  await select(0, 0);
  await press('{ArrowDown}milk{Tab}fresh');
  colleagueAdds(50);
  await press('{Enter}2%{Enter}{ArrowUp}');
  await expect.poll(titles).toEqual(['task 0', 'milk', 'from 50', undefined]);

  const added = makeEntry(60);
  const adding = cursor.add(async () => {
    await frames();
    put(added);
    return { entryUuid: added.uuid, fieldUuid: fields.title.uuid };
  });
  await press('bread');
  await adding;
  colleagueAdds(51);
  await press('{Enter}rye{Enter}{ArrowUp}');
  await expect.poll(() => titles().slice(4)).toEqual(['bread', 'from 51', 'rye']);

  // Later, Enter leads down from there as from any row.
  await select(4, 0);
  await press('{Enter}{Enter}!{Enter}');
  await expect.poll(() => titles().slice(4)).toEqual(['bread', 'from 51!', 'rye']);
  expect(await at()).toEqual([6, 0]);
});

test('Tab leads on in an added row, also if it is pressed before that row is there', async () => {
  const { put, rows$, cursor } = await openGrid(1);
  await page.getByRole('button', { name: 'Add' }).click();
  const added = makeEntry(60);
  let answer!: () => void;
  const isCreated = new Promise<void>(resolve => (answer = resolve));
  void cursor.add(async () => {
    await isCreated;
    put(added);
    return { entryUuid: added.uuid, fieldUuid: fields.title.uuid };
  });
  await press('milk{Tab}fresh{Tab}');
  answer();
  await press('4{Enter}');
  await expect.poll(() => valueOf(rows$.getValue()[1]!, fields.number, 'number')).toBe(4);
  expect(valueOf(rows$.getValue()[1]!, fields.title, 'text')).toBe('milk');
  expect(valueOf(rows$.getValue()[1]!, fields.notes, 'text')).toBe('fresh');
});

test('what is typed after an entry was added that the filter hides goes nowhere', async () => {
  const { select, put, titles, at, cursor } = await openGrid(2, upTo5);
  await select(0, 0);
  const added = makeEntry(60, { [valueKey(fields.number, 'number')]: 6 });
  await cursor.add(async () => {
    put(added);
    return { entryUuid: added.uuid, fieldUuid: fields.title.uuid };
  });
  await press('milk{Enter}bread{Enter}');
  expect(await at()).toBeNull();
  expect(titles()).toEqual(['task 0', 'task 1', undefined]);
});

test('below a new row that its first value hides, Down begins the next one', async () => {
  const { select, cursor, delay, rows$, selections, titles } = await openGrid(2, upTo5);
  delay.ms = 1;
  // An entry that is added out of sight is never selected.
  rows$.onChange(() => selections.resetSelection(key));
  await select(1, 0);
  await press('{ArrowDown}');
  const { uuid } = cursor.newEntry$.getValue()!;
  await cursor.marksOf(uuid)!.save!({ [valueKey(fields.number, 'number')]: 6 });
  await press('lost{ArrowDown}milk{Enter}');
  await expect.poll(titles).toEqual(['task 0', 'task 1', undefined, 'milk']);
});

test('the cursor follows a selection that is made elsewhere, and typing with it', async () => {
  const { select, selections, rows$, titles } = await openGrid();
  await select(0, 0);
  selections.replaceSelection({ ...key, selectedUuids: [rows$.getValue()[2]!.uuid] });
  await press('!{Enter}');
  expect(titles().slice(0, 3)).toEqual(['task 0', 'task 1', 'task 2!']);
});

test('a text has a button to the large editor under the pointer, and Shift+Enter leads there from its cell', async () => {
  const { cellAt, select, rows$ } = await openGrid();
  const notes = () => valueOf(rows$.getValue()[0]!, fields.notes, 'text');
  await cellAt(0, 1).hover();
  await page.getByRole('button', { name: 'Fullscreen' }).click();
  await expect.element(page.getByRole('dialog')).toBeInTheDocument();
  await press('large{Control>}{Enter}{/Control}');
  await expect.poll(notes).toBe('large');

  await select(0, 1);
  await press('r{Shift>}{Enter}{/Shift}');
  await expect.element(page.getByRole('dialog')).toBeInTheDocument();
  await expect.element(editor).toHaveFocus();
  await press('lines{Control>}{Enter}{/Control}');
  await expect.poll(notes).toBe('larger\n\nlines');
});

test('an entry that is deleted under its editor takes no further keys', async () => {
  const { select, selections, rows$, titles } = await openGrid();
  await select(0, 0);
  await press('!');
  await expect.element(editor).toHaveFocus();
  rows$.setValue(rows$.getValue().slice(1));
  selections.resetSelection(key);
  await expect.element(page.getByRole('button', { name: 'Okay' })).toBeInTheDocument();
  await press('{ArrowDown}!{Enter}');
  await expect.poll(titles).toEqual(['task 1!', 'task 2', 'task 3']);
});

test('a row begun below the last is created once, with what is typed, or leaves no trace', async () => {
  const { select, titles, at, delay, cursor } = await openGrid(1);
  await select(0, 0);
  await press('{ArrowDown}');
  await cursor.add(async () => null);
  expect(titles()).toEqual(['task 0']);
  await select(0, 0);
  await press('{ArrowDown}');
  expect(await at()).toEqual([1, 0]);
  await press('{ArrowUp}');
  await expect.element(page.getByRole('row').nth(1)).not.toBeInTheDocument();
  delay.ms = 30;
  await press('{ArrowDown}milk{Enter}bread{Tab}rye{Enter}');
  await expect.poll(titles).toEqual(['task 0', 'milk', 'bread']);
  await expect.poll(at).toEqual([3, 1]);
});

test('a table without rows is filled by the keyboard', async () => {
  const { titles, at } = await openGrid(0);
  await press('{ArrowDown}milk{Enter}bread{Enter}');
  await expect.poll(titles).toEqual(['milk', 'bread']);
  expect(await at()).toEqual([2, 0]);
});

test('values are copied down a column, and a paste over a text can be taken back', async () => {
  const { select, rows$, titles } = await openGrid();
  const [notes, numbers] = [
    () => rows$.getValue().map(row => valueOf(row, fields.notes, 'text') ?? ''),
    () => rows$.getValue().map(row => valueOf(row, fields.number, 'number') ?? 0),
  ];
  const copy = '{Control>}c{/Control}';
  const paste = '{Control>}v{/Control}';
  await select(0, 0);
  await press(`${copy}{ArrowRight}${paste}{ArrowDown}${paste}{ArrowDown}${paste}`);
  await expect.poll(notes).toEqual(['task 0', 'task 0', 'task 0', '']);
  await press(`{Home}${paste}{Escape}`);
  expect(titles()[2]).toBe('task 2');
  await press(`{End}12.5{Enter}{ArrowUp}${copy}{ArrowDown}${paste}{Enter}`);
  await expect.poll(numbers).toEqual([0, 0, 12.5, 12.5]);
});

test('a copy takes the cell to which the keys before it lead', async () => {
  const { select, rows$, delay } = await openGrid();
  await select(0, 0);
  delay.ms = 60;
  await press('!{Enter}{Control>}c{/Control}{ArrowRight}{Control>}v{/Control}');
  await expect.poll(() => valueOf(rows$.getValue()[1]!, fields.notes, 'text')).toBe('task 1');
});

test('Backspace empties a cell to be typed anew, and a stray letter leaves a number alone', async () => {
  const { select, rows$, titles } = await openGrid();
  await select(0, 0);
  await press('{Backspace}new{Tab}{Tab}7{ArrowDown}{ArrowUp}x{ArrowDown}');
  await expect.poll(() => valueOf(rows$.getValue()[0]!, fields.number, 'number')).toBe(7);
  expect(titles()[0]).toBe('new');
});

test('a pointer selects every row that it passes, however fast, and with Alt it toggles one', async () => {
  const { cellAt, selected, openModalAndSetValues } = await openGrid();
  const mouse = realPointer('mouse');
  await mouse.down(cellAt(0, 1).element());
  await mouse.moveTo(cellAt(3, 1).element(), 1);
  await mouse.up();
  expect(selected()).toEqual([0, 1, 2, 3]);
  await expect.element(editor).not.toBeInTheDocument();
  await press('{Enter}');
  expect(openModalAndSetValues).toHaveBeenCalledWith(
    expect.objectContaining({ useSelection: true, selectedListElementInDialog: fields.notes }),
  );
  await cellAt(2, 1).click({ modifiers: ['Alt'] });
  expect(selected()).toEqual([0, 1, 3]);
});
