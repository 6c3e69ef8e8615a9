import { countBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { updateEntry } from '@/shared/entries/updateEntry';
import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { RequestName } from '@/shared/requests/requests';
import { entriesOnceHeader, type SavedAnswer, saveHeader, withWholeEntries } from '@/shared/requests/savedAnswer';
import { users } from '../accounts/users';
import { change } from '../core/change';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { kill, largeList, taskCount, until } from '../entries/testing/largeList';
import { deleteList } from '../lists/listChanges';
import { useTestServer } from '../testing/useTestServer';

async function setUp() {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await largeList(server, ann);
  const { access } = await ann.share(home.list, bob, 'listAdmin');
  const held = () => entriesOf(server.context, home.list.id).all();
  return {
    server,
    ann,
    bob,
    home,
    access,
    held,
    trashed: () => held().filter(entry => entry.deprecated_at).length,
    /** Sends one numbered save; the same one each time. */
    async save(name: RequestName, body: object, person = ann, connectionId = '', number = 1) {
      const headers = { [saveHeader]: `phone ${number}`, [entriesOnceHeader]: connectionId };
      const input = { params: home.params, body, headers };
      const response = await person.send(name, input);
      return (await response.json()) as SavedAnswer<SavedEntry[]> & { error?: { code: string } };
    },
  };
}

const archive = 'POST lists/:listAllId/entries/delete/filter';
const uuidsOf = (entries: SavedEntry[]) => new Set(entries.map(({ uuid }) => uuid));

test('others are served while many tasks are archived, and hear of it once', async () => {
  const { server, bob, home, trashed, save } = await setUp();
  await bob.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  const listener = bob.listen();
  const saves = [save(archive, { shouldDeleteAll: true })];
  await until(() => trashed() > 0);
  saves.push(save(archive, { shouldDeleteAll: true }));
  await home.add('Meanwhile');
  expect(trashed()).toBeLessThan(taskCount);

  for (const { answer, changedEntries } of await Promise.all(saves))
    for (const entries of [answer!, changedEntries]) {
      expect(uuidsOf(entries).size).toBe(taskCount);
      expect(entries.every(entry => entry.deprecated_at)).toBe(true);
    }
  expect(await home.titles()).toEqual(['Meanwhile']);
  const pushes = listener.take().flatMap(message => (message.messagetype === 'push' ? [message] : []));
  const told = pushes.flatMap(push => (push.modelName === 'notifications' ? push.data! : []));
  expect(told.map(each => each.activityBulk_rowcount)).toEqual([null, taskCount]);
  expect(server.context.db.column('SELECT count(DISTINCT listEntryId) FROM activities WHERE type = 3')).toEqual([
    taskCount,
  ]);
  expect(server.context.db.column('SELECT count(*) FROM portions')).toEqual([0]);
});

test('a long deletion for good spares what was archived later, and its answer names what it has deleted', async () => {
  const { save, held, home } = await setUp();
  const all = uuidsOf(held());
  await save(archive, { shouldDeleteAll: true });
  const deprecatedUntil = held()
    .map(({ deprecated_at }) => deprecated_at!)
    .sort()
    .at(-1);
  const { uuid } = await home.add('Later');
  await save(archive, { listEntryUuids: [uuid] }, undefined, undefined, 2);
  const erase = 'POST lists/:listAllId/deprecated-entries/delete/filter';
  const { answer } = await save(erase, { shouldDeleteAll: true, deprecatedUntil }, undefined, undefined, 3);
  expect(uuidsOf(answer!)).toEqual(all);
  expect(held()).toMatchObject([{ uuid, deprecated_at: expect.any(String) }]);
});

test('a client that asks for it gets each of the many entries once', async () => {
  const { ann, save } = await setUp();
  const [phone, laptop] = [ann.listen(), ann.listen()];
  const short = await save(archive, { shouldDeleteAll: true }, ann, phone.id);
  const pushed = [phone, laptop].map(each => each.takePushes('entries').flatMap(({ data }) => data).length);
  expect(pushed).toEqual([0, taskCount]);
  expect(short.answer!.filter(entry => 'listId' in entry)).toEqual([]);
  expect(withWholeEntries(short)).toEqual(await save(archive, { shouldDeleteAll: true }));
});

test.each(['the next start', 'the repeated request'])(
  '%s finishes what a kill cut off, and nothing twice',
  async by => {
    const { server, held, save } = await setUp();
    const copy = () => save('POST lists/:listAllId/entries/copy/filter', { shouldCopyAll: true });
    const cutOff = copy();
    await until(() => held().length > taskCount);
    await kill(server);
    expect((await cutOff).error).toBeDefined();
    expect(held().length).toBeLessThan(2 * taskCount);

    if (by === 'the next start') await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
    const { answer } = await copy();
    expect(uuidsOf(answer!).size).toBe(taskCount);
    expect(held()).toHaveLength(2 * taskCount);
    expect(new Set(held().map(entry => entry.displayString)).size).toBe(taskCount);
  },
);

test.each([false, true])('who loses the right midway still learns of what was done (once: %s)', async isOnce => {
  const { server, ann, bob, home, access, trashed, save } = await setUp();
  const listener = bob.listen();
  const saving = save(archive, { shouldDeleteAll: true }, bob, isOnce ? listener.id : undefined);
  await until(() => trashed() > 0);
  const params = { ...home.params, accessAllId: access.id };
  await ann.call('PUT lists/:listAllId/accesses/:accessAllId', { params, body: { roleId: 'readOnlyListUser' } });
  expect((await saving).error).toMatchObject({ code: 'A7' });
  expect(trashed()).toBeLessThan(taskCount);
  expect(listener.takePushes('entries').flatMap(({ data }) => data)).toHaveLength(trashed());

  await server.restart();
  expect((await save(archive, { shouldDeleteAll: true }, bob)).error).toMatchObject({ code: 'A7' });
  expect(trashed()).toBeLessThan(taskCount);
});

test('changes with long requests run one after the other, and those with short ones beside them', async () => {
  const { server, ann, bob, home, save } = await setUp();
  const cid = await server.register('Cid');
  await ann.share(home.list, cid, 'listAdmin');
  const [short, long] = [{ shouldDeleteAll: true }, { shouldDeleteAll: true, note: 'x'.repeat(300_000) }];
  const asked = [
    [ann, short],
    [ann, long],
    [ann, long],
    [bob, long],
    [cid, short],
  ] as const;
  const ended: string[] = [];
  const saves = asked.map(async ([person, body], number) => {
    await save(archive, body, person, '', number);
    ended.push(person.user.fullname!);
  });
  /** How many of these changes have been begun. */
  const begun = (which: string) =>
    server.context.db.column<number>(
      `SELECT count(DISTINCT longChanges.id) FROM longChanges JOIN portions ON longChangeId = longChanges.id
       WHERE outcome IS NOT NULL AND ${which}`,
    )[0]!;
  const most = { long: 0, short: 0 };
  await until(() => {
    most.long = Math.max(most.long, begun('length(request) > 300000'));
    most.short = Math.max(most.short, begun('length(request) < 300000'));
    return ended.length === asked.length;
  });
  await Promise.all(saves);
  expect(most).toEqual({ long: 1, short: 2 });
  expect(ended.at(-1)).toBe('Ann');
});

test('what has stopped the server at two starts waits until its sender tries again', async () => {
  const { server, trashed, save } = await setUp();
  const { db } = server.context;
  const saving = save(archive, { shouldDeleteAll: true });
  await until(() => trashed() > 0);
  await kill(server);
  await saving;
  const before = trashed();
  await until(() => trashed() > before);
  expect(db.column('SELECT DISTINCT beginnings FROM portions ORDER BY 1')).toEqual([0, 1]);
  // As if the process had ended in the middle of the next portion, twice.
  db.run('UPDATE portions SET beginnings = 2 WHERE outcome IS NULL');
  await kill(server);
  const left = trashed();
  await until(() => db.column('SELECT 1 FROM longChanges WHERE hasFailed').length > 0);
  expect(trashed()).toBe(left);
  await save(archive, { shouldDeleteAll: true });
  expect(trashed()).toBe(taskCount);
});

test('a person may have a hundred unfinished changes', async () => {
  const { server, ann, save } = await setUp();
  const add = "INSERT INTO longChanges (userId, request) SELECT ?, '{}' FROM json_each(?)";
  server.context.db.run(add, [ann.id, JSON.stringify(Array(100).fill(0))]);
  expect((await save(archive, { shouldDeleteAll: true })).error).toMatchObject({ code: 'D2' });
  server.context.db.run('DELETE FROM longChanges WHERE id = 1');
  expect((await save(archive, { shouldDeleteAll: true }, ann, '', 2)).answer).toHaveLength(taskCount);
});

test('a list that is deleted for good while it is changed leaves nothing to go on with', async () => {
  const { server, ann, bob, home, held, save } = await setUp();
  await ann.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  const saving = save('POST lists/:listAllId/entries/copy/filter', { shouldCopyAll: true }, bob);
  await until(() => held().length > taskCount);
  await ann.call('DELETE lists/:listAllId', { params: home.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: home.params });
  expect((await saving).error).toBeDefined();
  expect(server.context.db.column('SELECT id FROM longChanges')).toEqual([]);
});

test('who is refused when trying again after a fault learns of what was done before it', async () => {
  const { server, ann, bob, home, access, trashed, save } = await setUp();
  const saving = save(archive, { shouldDeleteAll: true }, bob, bob.listen().id);
  await until(() => trashed() > 0);
  server.context.db.run('UPDATE longChanges SET hasFailed = 1');
  await kill(server);
  await saving;
  const params = { ...home.params, accessAllId: access.id };
  await ann.call('PUT lists/:listAllId/accesses/:accessAllId', { params, body: { roleId: 'readOnlyListUser' } });
  const listener = bob.listen();
  expect((await save(archive, { shouldDeleteAll: true }, bob, listener.id)).error).toMatchObject({ code: 'A7' });
  expect(listener.takePushes('entries').flatMap(({ data }) => data)).toHaveLength(trashed());
});

test.each([undefined, 'readOnlyListUser'] as const)(
  'a task that its owner moves to where the caller has the role "%s" stops nobody else',
  async roleId => {
    const { ann, bob, home, held, trashed, save } = await setUp();
    const other = await ann.createList('Other');
    if (roleId) await ann.share(other, bob, roleId);
    const saving = save(archive, { shouldDeleteAll: true }, bob);
    await until(() => trashed() > 0);
    const own = held().find(entry => !entry.deprecated_at)!;
    await home.move(own, { list: other });
    expect((await saving).answer).toHaveLength(taskCount - 1);
    expect(trashed()).toBe(taskCount);
    const params = { listAllId: other.id };
    expect(await ann.call('POST lists/:listAllId/entries/filter', { params, body: {} })).toMatchObject([
      { displayString: own.displayString, deprecated_at: null },
    ]);
  },
);

test('a task that is moved to a list without the field meanwhile stops no bulk change of it', async () => {
  const { ann, bob, home, held } = await setUp();
  const other = await ann.createList('Other');
  await ann.share(other, bob, 'listAdmin');
  const field = await home.addField('Textfield', 'Place');
  const params = { ...home.params, elementAllId: field.id, bulkAction: 'set' };
  const setting = bob.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    params,
    body: { selectAll: true, value: 'Kitchen' },
  });
  const isSet = (entry: SavedEntry) => valueOf(entry, field, 'text') === 'Kitchen';
  await until(() => held().some(isSet));
  await home.move(held().at(-1)!, { list: other });
  expect(await setting).toHaveLength(taskCount - 1);
});

test('a bulk change leaves out what has moved to a list without the field, and is refused if nothing else is named', async () => {
  const { ann, home, held } = await setUp();
  const other = await ann.createList('Other');
  const field = await home.addField('Textfield', 'Place');
  const [moved, ...others] = held();
  await home.move(moved!, { list: other });
  const set = (value: string, ...entries: SavedEntry[]) =>
    ann.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
      params: { ...home.atField(field), bulkAction: 'set' },
      body: { listEntryUuids: entries.map(({ uuid }) => uuid), value },
    });
  expect(await set('Kitchen', moved!, ...others)).toHaveLength(others.length);
  expect(await set('Cellar', moved!, others[0]!)).toHaveLength(1);
  await expect(set('Attic', moved!)).rejects.toMatchObject({ code: 'C2' });
});

test('dates that follow their dependencies leave a date alone that somebody sets meanwhile', async () => {
  const { server, ann, home, held } = await setUp();
  const due = home.tagged('dueDate');
  const waits = await home.addField('Dependencies', 'Waits for');
  const day = (date: number) => new Date(Date.UTC(2026, 0, date, -1)).toISOString();
  const [first, ...others] = held();
  change(server.context, { user: users(server.context).get(ann.id), appType: 'todos' }, c =>
    editEntries(c, home.list.id, edit => {
      updateEntry(edit, first!.uuid, { [valueKey(due, 'date')]: day(9) });
      const after = { [valueKey(due, 'date')]: day(1), [valueKey(waits, 'references')]: [first!.uuid] };
      for (const { uuid } of others) updateEntry(edit, uuid, after);
    }),
  );
  const dates = () => held().map(entry => valueOf(entry, due, 'date'));
  const adjusting = ann.call('PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId', {
    params: { ...home.params, dependencyElementAllId: waits.id, dateElementAllId: due.id },
    body: { strategy: 'forwards' },
  });
  await until(() => dates().includes(day(10)));
  const last = held().findLast(entry => valueOf(entry, due, 'date') === day(1))!;
  await home.update(last, { [valueKey(due, 'date')]: day(20) });
  await adjusting;
  expect(countBy(dates(), String)).toEqual({ [day(9)]: 1, [day(10)]: others.length - 1, [day(20)]: 1 });
});

test('a move is no failure because the list that all tasks have left is deleted for good before its end', async () => {
  const { server, ann, home, trashed } = await setUp();
  await home.addField('Subentries', 'Steps');
  const target = await ann.createList('Target');
  const params = { ...home.params, targetListAllId: target.id };
  const moving = ann.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params,
    body: { shouldMoveAll: true },
  });
  await until(() => trashed() === taskCount);
  // At once, since the next turn numbers what is left in the outline.
  change(server.context, { user: users(server.context).get(ann.id), appType: 'todos' }, c => deleteList(c, home.list));
  expect(await moving).toHaveLength(taskCount);
});
