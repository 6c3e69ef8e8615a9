import { expect, test } from 'vitest';
import type { Entry } from '../records/entry';
import { makeEntry } from '../testing/records';
import { seededRandom } from '../testing/seededRandom';
import { compileOrder } from './compileOrder';
import { firstInOrder } from './firstInOrder';
import { KeptOrder } from './KeptOrder';

test('the order stays right while it grows from nothing to several blocks and is emptied again', () => {
  const order = compileOrder(null, { listElements: [] });
  const entries = new Map<number, Entry>();
  const kept = new KeptOrder(order, entries);
  const { below, pick } = seededRandom(1);
  const ids = (some: readonly Entry[]) => some.map(entry => entry.id).join();

  function put(id: number, entry: Entry | undefined) {
    kept.note(entries.get(id), entry);
    if (entry) entries.set(id, entry);
    else entries.delete(id);
  }
  function check() {
    const sorted = order.sort(entries.values());
    const [start, length] = [below(sorted.length + 1), pick([1, 20, 700])];
    expect(ids(kept.slice(start, start + length))).toBe(ids(sorted.slice(start, start + length)));
    expect([ids(kept.read()), kept.size]).toEqual([ids(sorted), sorted.length]);
    expect(ids(firstInOrder([...entries.values()], order, length))).toBe(ids(sorted.slice(0, length)));
  }
  const change = (times: number) => {
    for (let count = 0; count < times; count++) {
      const id = below(3000);
      put(id, makeEntry(id, { sortOrder: below(100) }));
    }
    check();
  };

  check();
  for (let round = 0; round < 20; round++) change(250);
  change(1000);
  while (entries.size) {
    for (const id of [...entries.keys()].slice(0, 250)) put(id, undefined);
    check();
  }
  change(3);
});
