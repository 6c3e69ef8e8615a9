import { sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { updateEntry } from '@/shared/entries/updateEntry';
import { DAY, MINUTE } from '@/shared/dates/zonedTime';
import { type EntryValues, valueKey } from '@/shared/records/entry';
import { change } from '../core/change';
import { lists } from '../lists/tables';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { kill, largeList, taskCount, until } from './testing/largeList';
import { editEntries } from './editEntries';
import { ListMemory } from './ListMemory';
import { type OpenList, openList } from './testing/openList';

const noteKey = (list: OpenList) => valueKey(list.tagged('notes'), 'text');
const noted = (list: OpenList, length: number) => ({ [noteKey(list)]: 'x'.repeat(length) });

/** A list of long notes, beside a small one with a link to its first task. */
async function setUp() {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const [full, small] = [await openList(ann, 'Full'), await openList(ann, 'Small')];
  const entries = [];
  for (let count = 0; count < 10; count++) entries.push(await full.add(`Task ${count}`, noted(full, 20_000)));
  const links = await small.addField('References', 'Links', { elementData: { childListUUID: full.list.uuid } });
  const holder = await small.add('Holder', { [valueKey(links, 'references')]: [entries[0]!.uuid] });
  const sizes = server.context.db.column<number>('SELECT octet_length(record) FROM entries');
  return {
    clock,
    server,
    ann,
    full,
    small,
    entries,
    links,
    holder,
    /** The next start finds so much memory that the full list takes this share of it. */
    startWithShare(share: number) {
      server.settings.memory = sumBy(sizes, Number) / share;
      return server.restart();
    },
  };
}

test.each([
  ['a little', 0.2, { page: 'ok', add: 'ok', copy: 'ok', moveIn: 'ok', read: 'ok', lengthen: 'ok', edit: 'ok' }],
  [
    'more than a quarter',
    0.3,
    { page: 'ok', add: 'C1', copy: 'C1', moveIn: 'C1', read: 'ok', lengthen: 'C1', edit: 'ok' },
  ],
  [
    'more than a third',
    0.4,
    { page: 'ok', add: 'C1', copy: 'C1', moveIn: 'C1', read: 'C1', lengthen: 'C1', edit: 'C1' },
  ],
])('a list that takes %s of the memory', async (_, share, expected) => {
  const { ann, full, small, entries, startWithShare } = await setUp();
  const [first, second, third] = entries;
  const put = (body: EntryValues) =>
    ann.outcome('PUT lists/:listAllId/entries/:entryAllId', { params: full.at(second!), body });
  const guest = await small.add('Guest');
  await startWithShare(share);
  const { params } = full;
  const selection = { listEntryUuids: [first!.uuid] };
  const outcomes = {
    page: await ann.outcome('POST lists/:listAllId/entries/sync', { params, body: { limit: 2 } }),
    read: await ann.outcome('POST lists/:listAllId/entries/filter', { params, body: {} }),
    add: await ann.outcome('POST lists/:listAllId/entries', { params, body: { [full.titleKey]: 'New' } }),
    copy: await ann.outcome('POST lists/:listAllId/entries/copy/filter', { params, body: selection }),
    moveIn: await ann.outcome('PUT lists/:listAllId/moveToList/:targetListAllId', {
      params: { ...small.params, targetListAllId: full.list.id },
      body: { listEntryUuids: [guest.uuid] },
    }),
    lengthen: await put(noted(full, 100_000)),
    edit: await put({ [full.titleKey]: 'Renamed', ...full.done }),
  };
  expect(outcomes).toEqual(expected);
  if (expected.read !== 'ok') return;
  expect(await put(noted(full, 19_000))).toBe('ok');
  await full.erase(await full.trash(third!));
  expect((await full.entries()).map(entry => entry.uuid)).not.toContain(third!.uuid);
  for (const entry of entries.slice(5)) await full.trash(entry);
  const add = () => ann.outcome('POST lists/:listAllId/entries', { params, body: { [full.titleKey]: 'New' } });
  expect(await add()).toBe(expected.add);
  for (const entry of entries.slice(5)) await full.erase(entry);
  expect(await add()).toBe('ok');
  expect(await ann.outcome('GET lists/:listAllId/export', { params, query: { exportFormat: 'csv' } })).toBe('ok');
});

test('whatever reads several lists serves the others beside one that is too large', async () => {
  const { clock, ann, full, small, entries, links, holder, startWithShare } = await setUp();
  const due = [full, small].map(list => ({ [valueKey(list.tagged('dueDate'), 'date')]: '2026-03-01T23:00:00.000Z' }));
  for (const [index, list] of [full, small].entries()) {
    const entry = index ? holder : entries[0]!;
    await list.update(entry, due[index]!);
    await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
      params: { ...list.at(entry), elementAllId: list.tagged('dueDate').id },
      body: { interval: 1, frequency: 'DAILY', type: 'auto' } as never,
    });
  }
  await startWithShare(0.4);
  const listIds = [full.list.id, small.list.id];
  const ask = (dateElementIds: number[]) =>
    listIds.map((listId, index) => ({ listId, dateElementId: dateElementIds[index]! }));
  const week = { dateFrom: '2026-02-28T23:00:00.000Z', dateTo: '2026-03-07T23:00:00.000Z' };
  const sources = ask([full, small].map(list => list.tagged('dueDate').id));
  const found = [
    (await ann.call('GET entries/search', { query: { query: 'o' } })).listEntries,
    (await ann.call('POST users/me/entries', { body: { sources } })).listEntries,
    (await ann.call('POST users/me/entries/calendar', { body: { ...week, sources } })).listEntries,
  ];
  for (const listEntries of found)
    expect(new Set(listEntries.map(({ listId }) => listId))).toEqual(new Set([small.list.id]));

  const renamed = await small.update(holder, { [small.titleKey]: 'Still linked' });
  expect(renamed[valueKey(links, 'references_sort')]).toMatchObject([{ displayString: 'Task 0' }]);
  await ann.call('PUT users/me/changeProfile', { body: { fullname: 'Ann Other' } });
  clock.advance(DAY);
  const titles = await small.titles();
  expect(titles.filter(title => title === 'Still linked')).toHaveLength(2);

  await startWithShare(0.2);
  clock.advance(MINUTE);
  expect((await full.titles()).filter(title => title === 'Task 0')).toHaveLength(2);
  await startWithShare(0.4);
  await ann.call('DELETE lists/:listAllId', { params: full.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: full.params });
  expect((await small.get(holder))[valueKey(links, 'references_sort')]).toMatchObject([{ ACCESS_DENIED: true }]);
});

test('a renamed task is renamed in another list too that had to leave the memory', async () => {
  const { ann, full, small, startWithShare } = await setUp();
  const other = await openList(ann, 'Other');
  for (let count = 0; count < 10; count++) await other.add(`Note ${count}`, noted(other, 20_000));
  const holders = [];
  for (const list of [full, other]) {
    const field = await list.addField('References', 'Small', { elementData: { childListUUID: small.list.uuid } });
    const guest = await small.add('Guest');
    const holder = await list.add('Holder', { [valueKey(field, 'references')]: [guest.uuid] });
    holders.push({ list, guest, holder, key: valueKey(field, 'references_sort') });
  }
  await startWithShare(0.28);
  for (const [index, { list, guest, holder, key }] of holders.entries()) {
    // Pushes this one out.
    await holders[1 - index]!.list.entries();
    await small.update(guest, { [small.titleKey]: 'Renamed' });
    expect((await list.get(holder))[key]).toMatchObject([{ displayString: 'Renamed' }]);
  }
});

test('a list without room for the values of a new field refuses it before any task has them', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  const { list, params, fields, entries } = home;
  const startWithShare = (share: number) => {
    server.settings.memory = new ListMemory(server.context).sizeOf(list.id) / share;
    return server.restart();
  };
  await startWithShare(0.32);
  const before = [await fields(), await entries()];
  const body = { name: 'Links', elementcategory: elementCategoryIds.References };
  expect(await ann.outcome('POST lists/:listAllId/elements', { params, body })).toBe('C1');
  expect([await fields(), await entries()]).toEqual(before);

  server.settings.memory *= 10;
  change(server.context, { user: null, appType: '' }, c =>
    editEntries(c, list.id, edit => {
      for (const { uuid } of edit.entries.values()) updateEntry(edit, uuid, noted(home, 5000));
    }),
  );
  await startWithShare(0.24);
  const withNotes = [await fields(), await entries()];
  const copy = { newElementParams: { name: 'Copy' }, copyEntryValues: true };
  const notes = { ...params, elementAllId: home.tagged('notes').id };
  const copying = () => ann.outcome('POST lists/:listAllId/elements/:elementAllId/copy', { params: notes, body: copy });
  expect(await copying()).toBe('C1');
  expect([await fields(), await entries()]).toEqual(withNotes);
  await startWithShare(0.17);
  expect(await copying()).toBe('ok');
});

test('tasks are changed together where the lists that link to theirs do not fit into memory beside each other', async () => {
  const { ann, full, small, startWithShare } = await setUp();
  const other = await openList(ann, 'Other');
  for (let count = 0; count < 10; count++) await other.add(`Note ${count}`, noted(other, 20_000));
  for (const list of [full, other])
    await list.addField('References', 'Small', { elementData: { childListUUID: small.list.uuid } });
  const uuids = [];
  for (let count = 0; count < 6; count++) uuids.push((await small.add(`Guest ${count}`)).uuid);
  await startWithShare(0.28);
  const { params } = small;
  const body = { listEntryUuids: uuids };
  const copies = await ann.call('POST lists/:listAllId/entries/copy/filter', { params, body });
  expect(copies).toHaveLength(6);
  await ann.call('POST lists/:listAllId/entries/delete/filter', { params, body });
  await ann.call('POST lists/:listAllId/deprecated-entries/delete/filter', { params, body });
  expect(await small.entries()).toHaveLength(7);
});

test.each(['entries', 'list'] as const)(
  'a copy of %s that no longer fits after a restart ends for good',
  async what => {
    const server = await useTestServer();
    const ann = await server.register('Ann');
    const home = await largeList(server, ann);
    const count = () => server.context.db.column<number>('SELECT count(*) FROM entries')[0]!;
    const copy = () =>
      what === 'entries'
        ? ann.outcome('POST lists/:listAllId/entries/copy/filter', {
            params: home.params,
            body: { shouldCopyAll: true },
          })
        : ann.outcome('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
            params: { ...home.params, targetWorkspaceAllId: ann.folder.id },
            body: { name: 'Copy' },
          });
    const cutOff = copy();
    await until(() => count() > taskCount);
    const [size = 0] = server.context.db.column<number>('SELECT total(octet_length(record)) FROM entries');
    server.settings.memory = size * 2;
    await kill(server);
    await cutOff;
    await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
    expect(count() > taskCount).toBe(what === 'entries');
    expect(lists(server.context).all({ name: 'Copy' })).toEqual([]);
  },
);

test('lists that were used longest ago are let go, but none that is being edited', async () => {
  const { server, ann } = await setUp();
  const ids: number[] = [];
  for (const name of ['A', 'B', 'C']) {
    const list = await openList(ann, name);
    await list.add(name, noted(list, 10_000));
    ids.push(list.list.id);
  }
  const memory = new ListMemory(server.context);
  server.settings.memory = memory.sizeOf(ids[0]!) * 5;
  const held = () => ids.map(id => !!memory.get(id));
  const take = (index: number, isInEdit = false) =>
    !!memory.take(ids[index]!, () => ({ lastUsed: server.context.clock.now() + index, isInEdit }));
  expect([take(0), take(1), take(2), held()]).toEqual([true, true, true, [false, true, true]]);
  memory.get(ids[1]!)!.isInEdit = true;
  expect([take(0), held()]).toEqual([true, [true, true, false]]);
  memory.get(ids[0]!)!.isInEdit = true;
  expect([take(2), held()]).toEqual([false, [true, true, false]]);
});
