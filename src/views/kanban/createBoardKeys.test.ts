import { expect, test } from 'vitest';
import { Selections } from '@/collection/state/Selections';
import { AMOUNT_AS_MUCH_AS_POSSIBLE } from '@/shell/input/ShortcutVariant';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, RouterService } from '@/shell/services';
import type { Cell } from './createCell';
import { createBoardKeys } from './createBoardKeys';
import { openBoard } from './testing/openBoard';

const keys = {
  Down: ['SELECT', { direction: 1, amount: 1 }],
  Up: ['SELECT', { direction: -1, amount: 1 }],
  'Shift+Down': ['SELECT', { direction: 1, amount: 1, extend: true }],
  'Shift+Up': ['SELECT', { direction: -1, amount: 1, extend: true }],
  End: ['SELECT', { direction: 1, amount: AMOUNT_AS_MUCH_AS_POSSIBLE }],
  Right: ['SELECT_SECTION', { directionX: 1, amount: 1 }],
  Left: ['SELECT_SECTION', { directionX: -1, amount: 1 }],
  'Alt+Right': ['REORDER', { directionX: 1, directionY: 0, amount: 1 }],
  'Alt+Down': ['REORDER', { directionX: 0, directionY: 1, amount: 1 }],
  'Alt+Up': ['REORDER', { directionX: 0, directionY: -1, amount: 1 }],
} as const;

async function openWithKeys() {
  const account = await openBoard(({ labels, stage }) => ({ sortByX: labels.shortId, sortByY: stage.shortId }));
  const { voxnik, work, labelled, home, urgent, start, shows } = account;
  const own = { sortOrder: 'highest' };
  const cards = new Map<string, Entry>();
  for (const title of ['A', 'B', 'C']) cards.set(title, await work.add(title, { ...labelled(home), ...own }));
  await work.add('D', { ...labelled(urgent), ...own });
  await work.add('E', { ...labelled(home), ...work.ticked, ...own });
  const selections = new Selections(() => 5);
  CollectionServiceSelectedEntries.provide(() => selections);
  RouterService.provide(() => ({ stateName: () => 'list' }) as never);
  const board = await start();
  await shows(
    ['Home - To-Do: A, B, C (3/3)', 'Urgent - To-Do: D (1/1)'],
    ['Home - Done: E (1/1)', 'Urgent - Done:  (0/0)'],
  );

  const focusedCell$ = new ObservableValue<Cell | null>(null);
  const handlers = createBoardKeys(new Scope(), {
    board,
    screen: {
      focusedCell$,
      countVisibleCards: () => 2,
      showCard: () => {},
      focusAddLine: place => focusedCell$.setValue(board.cellAt(place)),
      leaveAddLine: () => focusedCell$.setValue(null),
    },
  });

  /** What is selected, or whose add line has the focus. */
  function state() {
    const line = focusedCell$.getValue()?.place;
    if (line)
      return `+ ${board.titleOf(board.x.field$.getValue(), line.x)}, ${board.titleOf(board.y!.field$.getValue(), line.y!)}`;
    const uuids = selections.getSelectedListEntryUuids({ listId: work.listId });
    return uuids
      .map(uuid => board.find(uuid)?.entry.displayString)
      .sort()
      .join('');
  }
  async function press(name: keyof typeof keys, expected: string) {
    const [type, action] = keys[name];
    handlers[type]({ type, ...action } as never, new Event('keydown') as KeyboardEvent);
    await expect.poll(state, { message: name }).toBe(expected);
  }
  const archive = (title: string) => voxnik.dispatch(voxnik.entry(cards.get(title)!).deprecate());
  return { ...account, press, archive };
}

test('the arrows lead through cards, add lines, columns and swimlanes, and Shift keeps what they pass', async () => {
  const { press } = await openWithKeys();
  await press('Down', 'A');
  await press('Shift+Down', 'AB');
  await press('Shift+Down', 'ABC');
  await press('Shift+Up', 'AB');
  await press('End', 'C');
  await press('Down', '+ Home, To-Do');
  await press('Down', 'E');
  await press('Right', '+ Urgent, Done');
  await press('Up', '+ Urgent, To-Do');
  await press('Up', 'D');
  await press('Right', 'D');
});

test('Alt with the arrows moves the selected card within its column and beyond', async () => {
  const { press, shows } = await openWithKeys();
  const has = (cell: string, other: string, below: string, last: string) =>
    shows([`Home - To-Do: ${cell}`, `Urgent - To-Do: ${other}`], [`Home - Done: ${below}`, `Urgent - Done: ${last}`]);
  await press('Down', 'A');
  await press('Alt+Down', 'A');
  await has('B, A, C (3/3)', 'D (1/1)', 'E (1/1)', ' (0/0)');
  await press('Alt+Right', 'A');
  await has('B, C (2/2)', 'A, D (2/2)', 'E (1/1)', ' (0/0)');
  await press('Alt+Down', 'A');
  await press('Alt+Down', 'A');
  await has('B, C (2/2)', 'D (1/1)', 'E (1/1)', 'A (1/1)');
  await press('Alt+Up', 'A');
  await has('B, C (2/2)', 'D, A (2/2)', 'E (1/1)', ' (0/0)');
});

test('the arrows go on where the selected card stood when it has left its column', async () => {
  const { press, archive } = await openWithKeys();
  await press('Down', 'A');
  await press('Down', 'B');
  await archive('B');
  await press('Down', 'C');
  await archive('C');
  await press('Right', 'D');
  await press('Left', 'A');
  await archive('A');
  await press('Down', '+ Home, To-Do');
});
