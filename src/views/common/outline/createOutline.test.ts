import { expect, test, vi } from 'vitest';
import { openRelation } from '@/controls/testing/openRelation';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { createAllEntries } from '../createAllEntries';
import { createOutline } from './createOutline';
import { createOutlineMoves } from './createOutlineMoves';

/** A with A1 and A2, then B with B1, then C; X is not connected. */
async function openOutline() {
  const { scope, work, data, listElement } = await openRelation('Subentries');
  const field$ = new ObservableValue(listElement);
  const matches$ = new ObservableValue<EntryTest | null>(null);
  const list$ = new ObservableValue(data.lists.get(work.listId)!);
  const { entries$ } = createAllEntries(scope, { list$, connectedBy$: field$ });
  const outline = createOutline(scope, { field$, entries$, matches$ });
  const moves = createOutlineMoves(outline);
  const row = (title: string) => outline.tree$.getValue().inOrder.find(entry => entry.displayString === title)!;
  const picture = () => {
    const tree = outline.tree$.getValue();
    return outline.rows$.getValue().map(entry => '-'.repeat(tree.depthOf(entry)) + entry.displayString);
  };
  const shows = (text: string) => expect.poll(() => picture().join(' ')).toBe(text);

  const add = (title: string) => work.add(title);
  const into = async (title: string, parent?: Entry) => {
    const entry = await add(title);
    await moves.moveInto(entry, parent && row(parent.displayString!));
    await expect.poll(() => row(title)).toBeDefined();
    return entry;
  };
  const [a, b] = [await into('A'), await into('B')];
  await into('C');
  for (const [title, parent] of [
    ['A1', a],
    ['A2', a],
    ['B1', b],
  ] as const)
    await into(title, parent);
  const x = await add('X');
  await shows('A -A1 -A2 B -B1 C');
  return { outline, moves, row, shows, matches$, x };
}

test('each way to move an entry lands where it says, and leaves the rest alone', async () => {
  const { outline, moves, row, shows, x } = await openOutline();
  const steps: [move: () => unknown, expected: string][] = [
    [() => moves.changeDepthOfListEntry(row('C'), 1), 'A -A1 -A2 B -B1 -C'],
    [() => moves.changeDepthOfListEntry(row('C'), 1), 'A -A1 -A2 B -B1 --C'],
    [() => moves.changeDepthOfListEntry(row('C'), 1), 'A -A1 -A2 B -B1 --C'],
    [() => moves.changeDepthOfListEntry(row('A'), 1), 'A -A1 -A2 B -B1 --C'],
    [() => moves.changeDepthOfListEntry(row('C'), -1), 'A -A1 -A2 B -B1 -C'],
    [() => moves.changeDepthOfListEntry(row('A1'), -1), 'A -A2 A1 B -B1 -C'],
    [() => moves.changeDepthOfListEntry(row('B'), -1), 'A -A2 A1 B -B1 -C'],
    [() => moves.reorder(row('B'), -1), 'A -A2 B -B1 -C A1'],
    [() => moves.reorder(row('A1'), -Infinity), 'A1 A -A2 B -B1 -C'],
    [() => moves.reorder(row('C'), -1), 'A1 A -A2 B -C -B1'],
    [() => moves.reorder(row('C'), -1), 'A1 A -A2 B -C -B1'],
    [() => moves.reorder(row('A1'), Infinity), 'A -A2 B -C -B1 A1'],
    [() => moves.moveInto(row('B'), row('A')), 'A -A2 -B --C --B1 A1'],
    [() => moves.moveInto(row('C'), undefined), 'A -A2 -B --B1 A1 C'],
    [() => moves.moveBehind(row('C'), row('A2')), 'A -A2 -C -B --B1 A1'],
    [() => moves.disconnectListEntry(row('B')), 'A -A2 -C A1'],
    [() => moves.connectListEntry(x), 'X A -A2 -C A1'],
  ];
  for (const [move, expected] of steps) {
    await move();
    await shows(expected);
  }
  outline.setEntryCollapsed(row('A').uuid, true);
  await moves.changeDepthOfListEntry(row('A1'), 1);
  await shows('X A -A2 -C -A1');
  outline.collapseAllEntries();
  await moves.changeDepthOfListEntry(row('A'), 1);
  await shows('X -A');
});

test('a filter opens the ways to its matches and folds the rest; without it, all is open again', async () => {
  const { outline, row, shows, matches$ } = await openOutline();
  vi.useFakeTimers();
  matches$.setValue(({ displayString }) => displayString === 'B1');
  await vi.advanceTimersByTimeAsync(500);
  vi.useRealTimers();
  await shows('A B -B1 C');
  outline.toggleEntryCollapsed(row('A').uuid);
  await shows('A -A1 -A2 B -B1 C');
  outline.collapseAllEntries();
  await shows('A B C');
  matches$.setValue(null);
  await shows('A -A1 -A2 B -B1 C');
});
