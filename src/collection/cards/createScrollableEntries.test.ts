/*
 * Tests paged loading against a fake store whose answers are held back in `waiting` until `answer`
 * releases them. This lets a test change the store between a request and its answer, or deliver
 * answers in the wrong order.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { Scope } from '@/shell/Scope';
import { createScrollableEntries } from './createScrollableEntries';

/** A store that reads its entries when it is asked, and answers when the test says so. */
function start(total: number) {
  const store = { entries: range(total).map(index => ({ uuid: `e${index}` }) as Entry), isDown: false };
  const waiting: (() => void)[] = [];
  // The value is fixed when the request is made, but `isDown` is read when it is answered. A late
  // answer therefore brings old entries.
  const later = <T>(value: T) =>
    new Promise<T>((resolve, reject) => waiting.push(() => (store.isDown ? reject('down') : resolve(value))));
  // Starts a reload at once, so a count and the first page are already waiting when `start`
  // returns.
  const entries = createScrollableEntries(new Scope(), {
    count: () => later(store.entries.length),
    load: ({ skip, limit }) => later(store.entries.slice(skip, skip + limit)),
  });
  async function answer(requests = waiting.splice(0)) {
    for (const respond of requests) respond();
    // A timer runs after pending promise callbacks, so the rows are filled before the test goes
    // on.
    await new Promise(resolve => setTimeout(resolve));
  }
  const uuidAt = (index: number) => entries.entries$.getValue()![index]?.uuid;
  return { store, entries, waiting, answer, uuidAt };
}

test('only the pages in view are loaded, and answers from before a change are dropped', async () => {
  const { store, entries, waiting, answer, uuidAt } = start(1000);
  await answer();
  // With half a page around it, the range is 502.5 to 542.5, which touches pages 20 and 21 of 25
  // rows.
  void entries.want(515, 530);
  void entries.reload();
  const stale = waiting.splice(0);

  // Moves all entries up by one, so position 515 must hold e516 even after the stale answers come
  // in.
  store.entries.shift();
  void entries.reload();
  expect(uuidAt(0)).toBe('e0');
  await answer();
  await answer(stale);
  expect([entries.entries$.getValue()!.length, uuidAt(300), uuidAt(515)]).toEqual([999, undefined, 'e516']);

  void entries.want(516, 531);
  expect(waiting).toEqual([]);
});

// The new entry pushes e24 from position 24 to 25. Page 0 still holds it from before, so position
// 25 stays empty and e25 follows at 26.
test('an entry that has slipped into the next page is not shown twice', async () => {
  const { store, entries, answer, uuidAt } = start(100);
  await answer();
  store.entries.unshift({ uuid: 'new' } as Entry);
  void entries.want(20, 30);
  await answer();
  expect([24, 25, 26].map(uuidAt)).toEqual(['e24', undefined, 'e25']);
});

test('a failed page is reported, and a reload mends it', async () => {
  const { store, entries, answer, uuidAt } = start(100);
  await answer();
  store.isDown = true;
  void entries.want(60, 70);
  await answer();
  expect(entries.loadError$.getValue()).toBe('down');

  store.isDown = false;
  void entries.reload();
  await answer();
  expect([entries.loadError$.getValue(), uuidAt(65)]).toEqual([null, 'e65']);
});
