/*
 * Makes random changes to four lists that link in a ring, with memory kept short throughout, and
 * then checks the linked values and formulas that were stored on the way. The check computes them
 * anew with `Links.calculator` in a context with unlimited memory, so a value that some change
 * failed to refresh shows up as a difference.
 */
import { pick } from 'es-toolkit';
import { expect, test } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { seededRandom } from '@/shared/testing/seededRandom';
import { useTestServer } from '../testing/useTestServer';
import { Links } from './Links';
import { ListMemory } from './ListMemory';
import { storedEntries } from './storedEntries';
import { openList } from './testing/openList';

test.each([1, 2])('links and sums hold while lists push each other out of memory (seed %i)', async seed => {
  const random = seededRandom(seed);
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const names = ['A', 'B', 'C', 'D'];
  const lists = await Promise.all(names.map(name => openList(ann, name)));
  const prices = await Promise.all(lists.map(list => list.addField('Number', 'Price')));
  const links = await Promise.all(
    lists.map((list, index) => {
      // The last list links back to the first: index 3 gives (3 + 1) % 4 = 0. A change in one list
      // can thus outdate values in the list before it.
      const { uuid } = lists[(index + 1) % lists.length]!.list;
      return list.addField('References', 'Next', { elementData: { childListUUID: uuid } });
    }),
  );
  for (const list of lists.slice(0, 2))
    await list.addField('Formula', 'Total', { elementData: { formula: '{Price} + sum({Next:Price})' } });
  for (const list of lists) for (let count = 0; count < 10; count++) await list.add(`Task ${count}`);
  const keepShort = () => {
    const memory = new ListMemory(server.context);
    // Set anew before each step because the lists grow: the limit stays at five times the size of
    // the largest one.
    server.settings.memory = Math.max(...lists.map(({ list }) => memory.sizeOf(list.id))) * 5;
  };

  const inList = (index: number, clause = '') =>
    storedEntries(server.context, `listId = ? ${clause} ORDER BY id`, [lists[index]!.list.id]);
  let refusals = 0;
  for (let step = 0; step < 150; step++) {
    keepShort();
    const index = random.below(lists.length);
    const next = (index + 1) % lists.length;
    const list = lists[index]!;
    const entry = random.pick(inList(index, 'AND deprecated_at IS NULL'));
    const trashed = random.pick(inList(index, 'AND deprecated_at IS NOT NULL'));
    const linked = random.some(inList(next)).map(({ uuid }) => uuid);
    // Functions, so that only the picked one runs. The `&&` makes a deed do nothing where the pick
    // above found no entry.
    const deeds = [
      () => list.add(`New ${step}`, { [valueKey(links[index]!, 'references')]: linked }),
      () => entry && list.update(entry, { [list.titleKey]: `Title ${step}` }),
      () => entry && list.update(entry, { [valueKey(prices[index]!, 'number')]: step }),
      () => entry && list.update(entry, { [valueKey(links[index]!, 'references')]: linked }),
      () => entry && list.trash(entry),
      () => entry && list.move(entry, lists[next]!),
      () => trashed && list.restore(trashed),
      () => trashed && list.erase(trashed),
    ];
    try {
      await random.pick(deeds)();
    } catch (error) {
      expect(String(error)).toMatch(/This is too much to store|This item was deleted/);
      refusals++;
    }
  }
  // With more refusals than this, too few of the 150 steps would have changed anything for the
  // check below to mean much.
  expect(refusals).toBeLessThan(75);

  const settings = { ...server.settings, memory: Infinity };
  // A new `instances` map, so that the check does not reuse what the server's context has gathered
  // there.
  const roomy = { ...server.context, settings, instances: new Map() };
  for (const [index, { list }] of lists.entries()) {
    const valuesOf = new Links(roomy, list.id).calculator();
    for (const entry of inList(index)) {
      // Stored entries have been through JSON, which drops undefined and turns NaN into null, so
      // the computed values take the same way before they are compared.
      const values = JSON.parse(JSON.stringify(valuesOf(entry)));
      expect(pick(entry, Object.keys(values))).toEqual(values);
    }
  }
});
