import { range } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { seededRandom } from '@/shared/testing/seededRandom';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { endTicking, goOnTicking } from '@/collection/entries/ticking';
import { createTableRows } from './createTableRows';

const titleOf = (number: number) => `task ${String(number).padStart(3, '0')}`;

/** A list of so many tasks, as a table that is sorted by their titles. */
async function openTable(count: number) {
  const account = await openAccount();
  const { voxnik, data, inbox } = account;
  await account.goOffline();
  const { load } = voxnik.globalEntries();
  const loadPage = vi.fn<typeof load>(load);
  VoxnikStore.provide(() => ({ ...voxnik, globalEntries: () => ({ ...voxnik.globalEntries(), load: loadPage }) }));
  const tasks = await Promise.all(range(count).map(number => inbox.add(titleOf(number))));

  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const { listId, field } = inbox;
  const direction$ = new ObservableValue<'asc' | 'desc'>('asc');
  const onFailure = vi.fn();
  const rows = createTableRows(scope, {
    of$: new ObservableValue({ list: data.lists.get(listId)!, listElements: data.elements(listId).all() }),
    orderBy: () => ({ elementId: field('title').id, direction: direction$.getValue() }),
    filter: () => null,
    filterDependencies: [direction$],
    staysInOrder: () => false,
    onFailure,
  });
  const titles = () => {
    const shown = rows.rows$.getValue();
    return range(shown?.total ?? 0).map(row => shown!.at(row)?.displayString ?? '…');
  };
  await expect.poll(() => titles().length).toBe(count);
  return { ...account, tasks, rows, titles, direction$, loadPage, onFailure };
}

test('changed entries keep their places and new ones come last, until the table is sorted again', async () => {
  const { voxnik, inbox, tasks, rows, titles, direction$, goOnline } = await openTable(4);
  await voxnik.dispatch(voxnik.entry(tasks[0]!).update(inbox.titled('z')));
  await inbox.add('b');
  await inbox.add('a');
  await voxnik.dispatch(voxnik.entry(tasks[1]!).deprecate());
  const inTheirPlaces = ['z', 'task 002', 'task 003', 'b', 'a'];
  expect([titles(), rows.sortOrderIsInconsistent$.getValue()]).toEqual([inTheirPlaces, true]);
  expect(rows.rowOf(tasks[3]!.uuid)).toBe(2);
  // Each entry is published again when it is saved, which must not change the rows.
  await goOnline();
  expect(titles()).toEqual(inTheirPlaces);

  direction$.setValue('desc');
  await expect.poll(titles).toEqual(['z', 'task 003', 'task 002', 'b', 'a']);
  expect(rows.sortOrderIsInconsistent$.getValue()).toBe(false);
});

test('while the person ticks, rows stay also against the order, and new ones come last', async () => {
  const { voxnik, inbox, tasks, rows, titles } = await openTable(4);
  await voxnik.dispatch(voxnik.entry(tasks[1]!).update(inbox.titled('z')));
  goOnTicking();
  onTestFinished(endTicking);
  await voxnik.dispatch(voxnik.entry(tasks[1]!).deprecate());
  await voxnik.dispatch(voxnik.entry(tasks[0]!).deprecate());
  await inbox.add('new');
  expect(titles()).toEqual(['task 000', 'z', 'task 002', 'task 003', 'new']);
  expect(rows.rowOf(tasks[2]!.uuid)).toBe(2);
  endTicking();
  expect(titles()).toEqual(['task 002', 'task 003', 'new']);
  expect(rows.rowOf(tasks[2]!.uuid)).toBe(0);
});

test('rows stay when sorting them anew fails, and come in their new order once that is tried again', async () => {
  const { inbox, rows, titles, direction$, loadPage, onFailure } = await openTable(3);
  loadPage.mockRejectedValueOnce(new Error('No answer'));
  direction$.setValue('desc');
  await expect.poll(() => onFailure).toHaveBeenCalledOnce();
  // The old rows must go on following changes.
  loadPage.mockRejectedValueOnce(new Error('No answer'));
  await inbox.add('new');
  expect(titles()).toEqual(['task 000', 'task 001', 'task 002', 'new']);
  await expect.poll(() => onFailure).toHaveBeenCalledTimes(2);
  rows.retry();
  await expect.poll(titles).toEqual(['task 002', 'task 001', 'task 000', 'new']);
});

test.each(range(3))('no row is lost, doubled or left empty in a half-loaded table (seed %i)', async seed => {
  const { below } = seededRandom(seed);
  const { voxnik, inbox, data, rows, titles } = await openTable(600);
  const live = () =>
    data
      .entries(inbox.listId)
      .all()
      .filter(entry => !entry.deprecated_at);
  for (let step = 0; step < 40; step++) {
    const all = live();
    const entry = voxnik.entry(all[below(all.length)]!);
    const change = below(4);
    if (change === 0) await inbox.add(titleOf(below(600)));
    else if (change === 1) await voxnik.dispatch(entry.deprecate());
    else if (change === 2) await voxnik.dispatch(entry.update(inbox.titled(titleOf(below(600)))));
    else {
      const start = below(580);
      rows.want(start, start + 20);
    }
  }
  const { total } = rows.rows$.getValue()!;
  await rows.entriesBetween(0, total);
  const expected = live().map(entry => entry.displayString);
  await expect.poll(() => titles().toSorted()).toEqual(expected.toSorted());
});
