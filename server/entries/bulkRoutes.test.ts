/*
 * Checks that a bulk change to a large list reaches either all the selected entries or none. Each
 * test registers a user, fills a list, calls the bulk route with `selectAll`, and then compares
 * the entries that the server holds with what they should hold.
 */
import { expect, test } from 'vitest';
import { valueKey, valueOf } from '@/shared/records/entry';
import { useTestServer } from '../testing/useTestServer';
import { entriesOf } from './HeldEntries';
import { largeList } from './testing/largeList';

test('a text that one of many tasks cannot take is added to none of them', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  await home.add('x'.repeat(65_535));
  const titles = () =>
    entriesOf(server.context, home.list.id)
      .all()
      .map(entry => entry.displayString);
  const before = titles();
  // The added letter would bring the longest title from 65,535 to 65,536 letters.
  const outcome = await ann.outcome('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    params: { ...home.atField(home.tagged('title')), bulkAction: 'add' },
    body: { selectAll: true, value: '!' },
  });
  expect(outcome).not.toBe('ok');
  expect(titles()).toEqual(before);
});

test('what all of many tasks have no room for is given to none of them, and what they hold can still be replaced', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  const notes = home.tagged('notes');
  // The field links to the list that it is in, so the entries can name each other.
  const links = await home.addField('References', 'Links', { elementData: { childListUUID: home.list.uuid } });
  // A third of it is for the list.
  server.settings.memory = 100_000_000;
  await server.restart();
  const entries = () => entriesOf(server.context, home.list.id).all();
  const set = (field: typeof notes, value: unknown) =>
    ann.outcome('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
      params: { ...home.atField(field), bulkAction: 'set' },
      body: { selectAll: true, value, returnLimit: 1 },
    });
  // A set with one member shows that all entries have notes of the same length. 0 stands for no
  // notes.
  const lengths = () => new Set(entries().map(entry => valueOf(entry, notes, 'text')?.length ?? 0));

  expect(await set(notes, 'x'.repeat(50_000))).toBe('C1');
  expect(lengths()).toEqual(new Set([0]));
  for (const length of [12_000, 11_000]) {
    // The second round puts 11,000 letters in place of 12,000. By `bytesInMemory` each text then
    // takes 11,020 bytes instead of 12,020, so the list shrinks.
    expect(await set(notes, 'x'.repeat(length))).toBe('ok');
    expect(lengths()).toEqual(new Set([length]));
  }
  // Each of them would hold a copy of all that name it.
  expect(
    await set(
      links,
      entries()
        .slice(0, 300)
        .map(({ uuid }) => uuid),
    ),
  ).toBe('C1');
  expect(entries().filter(entry => entry[valueKey(links, 'references_count')])).toEqual([]);
});
