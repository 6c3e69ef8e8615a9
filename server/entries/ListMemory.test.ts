/*
 * Tries out how the server behaves when lists take up much of its memory. Most tests fill lists
 * with long notes, set `settings.memory` to a multiple of their size and restart, so that nothing
 * is held from before and the new limit counts from the first request. They then check which
 * requests are refused, that a refused or cut off change leaves nothing half done, and that linked
 * values stay right when lists take turns in memory. Others look at reading a list in parts, and
 * the last one drives `ListMemory` directly.
 */
import { setImmediate } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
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
import { bytesInMemory } from './bytesInMemory';
import { editEntries } from './editEntries';
import { entriesInTurns, entriesOf, forgetEntries, isHeld } from './HeldEntries';
import { ListMemory } from './ListMemory';
import { type OpenList, openList } from './testing/openList';

// Must come before the next line: V8 gives `gc` only to contexts made after the flag was set, so
// it is taken from a new one.
setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

const noteKey = (list: OpenList) => valueKey(list.tagged('notes'), 'text');
const noted = (list: OpenList, length: number) => ({ [noteKey(list)]: 'x'.repeat(length) });

/** A list of long notes, beside a small one with a link to its first task. */
async function setUp() {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const [full, small] = [await openList(ann, 'Full'), await openList(ann, 'Small')];
  const entries = [];
  // Ten notes of 20,000 characters make 200,000, beside which titles and the small list hardly
  // count.
  for (let count = 0; count < 10; count++) entries.push(await full.add(`Task ${count}`, noted(full, 20_000)));
  const links = await small.addField('References', 'Links', { elementData: { childListUUID: full.list.uuid } });
  const holder = await small.add('Holder', { [valueKey(links, 'references')]: [entries[0]!.uuid] });
  // Read once, here. What a test adds later does not count towards the shares, so a second list
  // with the same notes takes about the same share as the full one.
  const records = server.context.db.column<string>('SELECT record FROM entries');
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
      // A share of 0.4 gives 2.5 times the size of the records, and 0.25 would give four times.
      server.settings.memory = sumBy(records, record => bytesInMemory(JSON.parse(record))) / share;
      return server.restart();
    },
  };
}

// Up to a quarter of the memory everything is allowed. Between a quarter and a third the list can
// still be read and edited, but not grow noticeably. Above a third only the page is still served,
// since it needs just a few entries. `C1` is the outcome of a refusal.
test.each([
  ['a little', 0.15, { page: 'ok', add: 'ok', copy: 'ok', moveIn: 'ok', read: 'ok', lengthen: 'ok', edit: 'ok' }],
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
  // The requests run one after another on the same list, so each finds what the earlier ones
  // added. In the first row the notes grow from 200,000 characters to at most 220,000 with the
  // copy, and to 300,000 once one note has 100,000 instead of 20,000. The share goes from 0.15 to
  // about 0.225, still below a quarter.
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
  // The rest needs the list as a whole, which is refused in the last row.
  if (expected.read !== 'ok') return;
  // Making a note shorter is allowed even where the list may not grow.
  expect(await put(noted(full, 19_000))).toBe('ok');
  await full.erase(await full.trash(third!));
  expect((await full.entries()).map(entry => entry.uuid)).not.toContain(third!.uuid);
  for (const entry of entries.slice(5)) await full.trash(entry);
  const add = () => ann.outcome('POST lists/:listAllId/entries', { params, body: { [full.titleKey]: 'New' } });
  // Tasks in the trash still count. In the second row the notes are down to 179,000 characters by
  // now, a share of about 0.27, so adding is still refused. Erasing the five trashed ones leaves
  // 79,000, about 0.12, and there is room again.
  expect(await add()).toBe(expected.add);
  for (const entry of entries.slice(5)) await full.erase(entry);
  expect(await add()).toBe('ok');
  expect(await ann.outcome('GET lists/:listAllId/export', { params, query: { exportFormat: 'csv' } })).toBe('ok');
});

test('questions also reach a list that is too large, and changes of several lists pass over it', async () => {
  const { clock, ann, full, small, entries, links, holder, startWithShare } = await setUp();
  const due = [full, small].map(list => ({ [valueKey(list.tagged('dueDate'), 'date')]: '2026-03-01T23:00:00.000Z' }));
  // All of this has to happen before the restart, since at a share of 0.4 the full list refuses
  // edits.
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
  // The small list's only task is called Holder, so the search can find it only through its link
  // to Task 0. The second question has a limit of 2 for one due task in each list, so neither may
  // crowd out the other.
  const found = [
    (await ann.call('GET entries/search', { query: { query: 'Task 0' } })).listEntries,
    (await ann.call('POST users/me/entries', { body: { sources: sources.toReversed(), limit: 2 } })).listEntries,
    (await ann.call('POST users/me/entries/calendar', { body: { ...week, sources } })).listEntries,
  ];
  for (const listEntries of found) expect(new Set(listEntries.map(({ listId }) => listId))).toEqual(new Set(listIds));

  const renamed = await small.update(holder, { [small.titleKey]: 'Still linked' });
  // The linked title has to come from the full list, although that is too large to be read as a
  // whole.
  expect(renamed[valueKey(links, 'references_sort')]).toMatchObject([{ displayString: 'Task 0' }]);
  await ann.call('PUT users/me/changeProfile', { body: { fullname: 'Ann Other' } });
  clock.advance(DAY);
  const titles = await small.titles();
  // The daily rule has added a second task, with the title the first one had by then.
  expect(titles.filter(title => title === 'Still linked')).toHaveLength(2);

  // At a fifth of the memory the full list may grow again, so its own repeated task can be added
  // too.
  await startWithShare(0.2);
  clock.advance(MINUTE);
  expect((await full.titles()).filter(title => title === 'Task 0')).toHaveLength(2);
  await startWithShare(0.4);
  await ann.call('DELETE lists/:listAllId', { params: full.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: full.params });
  // The linked task is gone for good, and `Links.calculator` puts this mark in place of a task it
  // cannot find.
  expect((await small.get(holder))[valueKey(links, 'references_sort')]).toMatchObject([{ ACCESS_DENIED: true }]);
});

test('a renamed task is renamed in another list too that had to leave the memory', async () => {
  const { ann, full, small, startWithShare } = await setUp();
  const other = await openList(ann, 'Other');
  for (let count = 0; count < 10; count++) await other.add(`Note ${count}`, noted(other, 20_000));
  const holders = [];
  for (const list of [full, other]) {
    const field = await list.addField('References', 'Small', { elementData: { childListUUID: small.list.uuid } });
    // Each list links to a guest of its own, so that the second round renames a task that is still
    // unchanged.
    const guest = await small.add('Guest');
    const holder = await list.add('Holder', { [valueKey(field, 'references')]: [guest.uuid] });
    holders.push({ list, guest, holder, key: valueKey(field, 'references_sort') });
  }
  // Either list can be read at this share, but the two together would need about 0.56 of the
  // memory.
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
    server.settings.memory = entriesOf(server.context, list.id).size / share;
    return server.restart();
  };
  // Between a quarter and a third: the fields and tasks can still be read for the comparison, but
  // there is no room for more values.
  await startWithShare(0.32);
  const before = [await fields(), await entries()];
  const body = { name: 'Links', elementcategory: elementCategoryIds.References };
  expect(await ann.outcome('POST lists/:listAllId/elements', { params, body })).toBe('C1');
  // The field itself must not stay behind either when its values are refused.
  expect([await fields(), await entries()]).toEqual(before);

  // Makes room for the notes that are added next. The later restarts measure the list again, with
  // those notes in it.
  server.settings.memory *= 10;
  change(server.context, { user: null, appType: '' }, c =>
    editEntries(c, list.id, edit => {
      for (const { uuid } of edit.entries.values()) updateEntry(edit, uuid, noted(home, 5000));
    }),
  );
  // Just below a quarter, so it is the copied notes that go beyond the limit, not the list as it
  // stands.
  await startWithShare(0.24);
  const withNotes = [await fields(), await entries()];
  const copy = { newElementParams: { name: 'Copy' }, copyEntryValues: true };
  const notes = { ...params, elementAllId: home.tagged('notes').id };
  const copying = () => ann.outcome('POST lists/:listAllId/elements/:elementAllId/copy', { params: notes, body: copy });
  expect(await copying()).toBe('C1');
  expect([await fields(), await entries()]).toEqual(withNotes);
  // Copying one field's values at most about doubles the list, so from 0.12 it stays near 0.24 and
  // fits.
  await startWithShare(0.12);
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
  // Both lists that link to the small one have to be looked through for each of these changes.
  // `Links.affectedBy` takes one list at a time for all six tasks, so that the two need not be
  // held together.
  await startWithShare(0.28);
  const { params } = small;
  const body = { listEntryUuids: uuids };
  const copies = await ann.call('POST lists/:listAllId/entries/copy/filter', { params, body });
  expect(copies).toHaveLength(6);
  await ann.call('POST lists/:listAllId/entries/delete/filter', { params, body });
  await ann.call('POST lists/:listAllId/deprecated-entries/delete/filter', { params, body });
  // The holder and the six copies: 1 + 6 + 6 tasks, less the six that were erased.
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
    // Not awaited, so that the server can be stopped in the middle of the copy, as soon as the
    // first new entries are stored.
    const cutOff = copy();
    await until(() => count() > taskCount);
    const [size = 0] = server.context.db.column<number>('SELECT total(octet_length(record)) FROM entries');
    // The stored entries now take about 0.7 of the memory, far more than a list may, so the copy
    // cannot go on after the restart.
    server.settings.memory = size * 1.4;
    await kill(server);
    await cutOff;
    // The unfinished change must be given up rather than tried again and again, which shows in its
    // row going away.
    await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
    // Copied tasks that were already stored stay in their list, whereas a half copied list is
    // removed with its entries.
    expect(count() > taskCount).toBe(what === 'entries');
    expect(lists(server.context).all({ name: 'Copy' })).toEqual([]);
  },
);

test('a list that is read in turns is held from then on, unless it was edited meanwhile or others would have to go', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [read, other] = [await openList(ann, 'Read'), await openList(ann, 'Other')];
  // Each of these is a part of its own.
  const first = await read.add('First', noted(read, 900_000));
  for (let count = 0; count < 2; count++) await read.add('Tea', noted(read, 900_000));
  await other.add('Tea', noted(other, 900_000));
  // The callback runs when the first part has been handed out but the others have not, which lets
  // a test change the list in the middle of a reading.
  const readAll = async (afterFirstPart = async () => {}) => {
    let count = 0;
    for await (const part of entriesInTurns(server.context, read.list.id)) {
      if (!count) await afterFirstPart();
      count += part.length;
    }
    expect(count).toBe(3);
    return [read, other].map(({ list }) => isHeld(server.context, list.id));
  };

  await server.restart();
  expect(await readAll()).toEqual([true, false]);
  await server.restart();
  // The first part was read before the renaming. If the reading kept its parts as the held list,
  // the old title would come back.
  await readAll(async () => {
    await read.update(first, { [read.titleKey]: 'Renamed' });
    forgetEntries(server.context, read.list.id);
  });
  expect((await read.get(first)).displayString).toBe('Renamed');

  server.settings.memory = 6_000_000;
  await server.restart();
  // Stops after the first part. Such a broken off reading must not disturb the complete one below.
  for await (const _ of entriesInTurns(server.context, read.list.id)) break;
  await other.entries();
  // Reading in turns holds the list only where that costs no other list its place, so the one used
  // just before stays.
  expect(await readAll()).toEqual([false, true]);
});

test.each(['held', 'being read'])(
  'a slow question keeps nothing of a list in memory that was %s and is let go, and reads the rest as it is by then',
  async state => {
    const server = await useTestServer();
    const ann = await server.register('Ann');
    const home = await largeList(server, ann);
    const { id } = home.list;
    const body = { shouldCopyAll: true };
    await ann.call('POST lists/:listAllId/entries/copy/filter', { params: home.params, body });
    // Added last, so that they come in a part that has not been read when they are changed below.
    const [renamed, erased] = [await home.add('Tea'), await home.add('Rice')];
    await server.restart();
    if (state === 'held') entriesOf(server.context, id);

    const parts = entriesInTurns(server.context, id);
    const firstOfPart = async () => new WeakRef((await parts.next()).value[0]);
    // Takes two parts but looks only at the first, since the reading may still refer to the part
    // it handed out last.
    const [first] = [await firstOfPart(), await firstOfPart()];
    forgetEntries(server.context, id);
    // A new WeakRef keeps its target alive until the current job ends, so a turn of the event loop
    // has to pass before collecting.
    await setImmediate();
    collectGarbage();
    expect(first.deref()).toBeUndefined();

    await home.update(renamed, { [home.titleKey]: 'Bread' });
    await home.erase(await home.trash(erased));
    // The edits may have brought the list back into memory, so it is let go once more before the
    // reading goes on.
    forgetEntries(server.context, id);
    const rest: string[] = [];
    for await (const part of parts) rest.push(...part.map(entry => entry.displayString));
    // `Tea` here would be a title from before the change, and `Rice` a task that no longer exists.
    expect(rest.filter(title => !title.startsWith('Task'))).toEqual(['Bread']);
  },
);

test('lists that were used longest ago are let go, but none that is being edited', async () => {
  const server = await useTestServer();
  server.settings.memory = 200;
  const memory = new ListMemory(server.context);
  const hold = (id: number, lastUsed: number, isInEdit = false) => {
    const hasRoom = memory.makeRoom(40);
    if (hasRoom) memory.hold(id, { size: 40, lastUsed, isInEdit, isWhole: true });
    return [hasRoom, [1, 2, 3].filter(each => memory.get(each))];
  };
  // Two lists of 40 fit into a memory of 200, a third does not. The third call therefore pushes
  // out list 1, which was used longest ago.
  expect([hold(1, 1), hold(2, 2), hold(3, 3, true)]).toEqual([
    [true, [1]],
    [true, [1, 2]],
    [true, [2, 3]],
  ]);
  // List 1 takes the place of list 2, as list 3 is being edited. Now both held lists are in edit,
  // so there is no room for list 2 and nothing changes.
  expect([hold(1, 4, true), hold(2, 5)]).toEqual([
    [true, [1, 3]],
    [false, [1, 3]],
  ]);
});
