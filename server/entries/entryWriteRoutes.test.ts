import { expect, test } from 'vitest';
import { type EntryValues, valueKey, valueOf } from '@/shared/records/entry';
import { entriesOnceHeader, saveHeader, withWholeEntries } from '@/shared/requests/savedAnswer';
import { newUuid } from '@/shared/uuid';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { openList } from './testing/openList';

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  return { server, ann, home: await openList(ann, 'Home'), work: await openList(ann, 'Work') };
}

test('a task reaches the other members, with its history, and survives a restart', async () => {
  const { server, ann, home } = await setUp();
  const bob = await server.register('Bob');
  await ann.share(home.list, bob);
  const listener = bob.listen();
  listener.take();
  const milk = await home.add('Milk', { id: 77, comment_count: 9, created_by: bob.id, updated_at: '2001-01-01' });
  expect(milk).toMatchObject({ ...home.open, comment_count: 0, created_by: ann.id, created_by_displayname: 'Ann' });
  expect(milk.id).not.toBe(77);
  expect(listener.takePushes('entries')).toMatchObject([{ action: 'create', data: [milk] }]);

  const ticked = await home.update(milk, home.done);
  expect(ticked.updated_at > milk.updated_at).toBe(true);
  expect(listener.takePushes('activities').flatMap(push => push.data)).toMatchObject([
    {
      type: 2,
      listEntryUUID: milk.uuid,
      changedData: { categories: { valueToIsDone: true, valueToAsStrings: ['Done'] } },
    },
  ]);
  await server.restart();
  expect(await home.entries()).toEqual([ticked]);
});

test('a body that does not fit is refused and changes nothing', async () => {
  const { ann, home, work } = await setUp();
  const [milk, foreign] = [await home.add('Milk'), await work.add('Report')];
  const [stateKey] = Object.keys(home.done) as [string];
  const bodies = [
    { [home.titleKey]: 5 },
    { [home.titleKey]: { html: '<b>' } },
    { [valueKey(home.tagged('title'), 'number')]: 5 },
    { [valueKey(home.tagged('dueDate'), 'date')]: 'soon' },
    { [valueKey(home.tagged('assignments'), 'persons')]: [999] },
    { [valueKey(home.tagged('files'), 'files')]: [999] },
    { [stateKey]: Object.values(work.done)[0] },
    { [work.titleKey]: 'x' },
    { checklists: [{ items: [{ text: 5 }] }] },
    { sortOrder: 'NaN' },
    { updateAction: 'merge' },
    [],
  ];
  for (const body of bodies) {
    const outcome = await ann.outcome('PUT lists/:listAllId/entries/:entryAllId', { params: home.at(milk), body });
    expect(outcome, JSON.stringify(body)).toBe('C1');
  }
  const onTitle = { ...home.at(milk), ...home.atField(home.tagged('title')) };
  const oneField = 'PUT lists/:listAllId/entries/:entryAllId/elements/:elementAllId';
  expect(await ann.outcome(oneField, { params: onTitle, body: { [home.titleKey]: 'Oat', ...home.done } })).toBe('C1');
  await expect(home.update(foreign, home.done)).rejects.toMatchObject({ code: 'C2' });
  await expect(home.add('Twin', { uuid: foreign.uuid })).rejects.toMatchObject({ code: 'C14' });
  await expect(home.add('Twin', { uuid: milk.uuid })).rejects.toMatchObject({ code: 'C14' });
  expect(await home.entries()).toEqual([milk]);
});

test('what two people write in one text keeps to its limit, and older longer texts can still be changed', async () => {
  const { server, home } = await setUp();
  const notes = valueKey(
    (await home.fields()).find(({ name }) => name === 'Notes')!,
    'text',
  );
  const checklist = (...texts: string[]) => [
    { uuid: 'steps', name: 'Steps', items: texts.map(text => ({ text, checked: false })) },
  ];
  const cake = await home.add('Cake', { [notes]: 'Mix' });
  const write = (text: string, from: string) => home.update(cake, { [notes]: text, mergeBase: { [notes]: from } });
  await write(`Mix\n${'a'.repeat(600_000)}`, 'Mix');
  await expect(write(`Mix\n${'b'.repeat(600_000)}`, 'Mix')).rejects.toMatchObject({ code: 'C20' });

  const long = 'c'.repeat(1_200_000);
  const record = JSON.stringify({ ...(await home.get(cake)), [notes]: long, checklists: checklist(long) });
  await server.restart(() => server.context.db.run('UPDATE entries SET record = ? WHERE id = ?', [record, cake.id]));
  expect(await write('Bake', long)).toMatchObject({ [notes]: 'Bake' });
  const added = { checklists: checklist('Eat'), mergeBase: { checklists: checklist() } };
  expect(await home.update(cake, added)).toMatchObject({ checklists: checklist(long, 'Eat') });
});

test('saves that were made before a move reach the entry that took over', async () => {
  const { server, ann, home, work } = await setUp();
  const inbox = await openList(ann);
  const milk = await home.add('Milk');
  const uuid = newUuid();
  await home.move(milk, work, { listEntryUuidMap: { [milk.uuid]: uuid } });
  await home.erase(milk);
  await server.restart();

  expect(await home.update(milk, { ...home.done, [home.titleKey]: 'Oat milk' })).toMatchObject({ uuid, ...work.done });
  await home.trash(milk);
  const again = await home.move(milk, inbox);
  expect(again).toMatchObject({ displayString: 'Oat milk', deprecated_at: expect.any(String), ...inbox.done });
  await home.restore(milk);
  await home.update(milk, home.open);
  expect(await inbox.entries()).toMatchObject([{ uuid: again.uuid, ...inbox.open }]);
  expect([await home.titles(), await work.titles()]).toEqual([[], []]);
});

test('a move is no way into a list that is closed to the caller', async () => {
  const { server, ann, home, work } = await setUp();
  const bob = await server.register('Bob');
  await ann.share(home.list, bob);
  const bobsHome = await openList(bob, home.list);
  const [milk, tea] = [await home.add('Milk'), await home.add('Tea')];
  await home.move(milk, work);
  await expect(bobsHome.update(milk, home.done)).rejects.toMatchObject({ code: 'C2' });
  await expect(bobsHome.move(tea, work)).rejects.toMatchObject({ code: 'C2' });
  expect(await work.entries()).toMatchObject([work.open]);
});

test('a repeated move answers with both entries as they now stand', async () => {
  const { ann, home, work } = await setUp();
  const milk = await home.add('Milk');
  const send = async () => {
    const response = await ann.send('PUT lists/:listAllId/moveToList/:targetListAllId', {
      params: { ...home.params, targetListAllId: work.list.id },
      body: { listEntryUuids: [milk.uuid] },
      headers: { [saveHeader]: 'phone 1' },
    });
    return response.json();
  };
  const { answer } = await send();
  const renamed = await work.update(answer[0], { [work.titleKey]: 'Tea' });
  const repeated = await send();
  expect(repeated.answer).toEqual([renamed]);
  expect(repeated.changedEntries).toEqual(expect.arrayContaining([renamed, await home.get(milk)]));
  expect(await work.titles()).toEqual(['Tea']);
});

test('a client that asks for it gets what it has changed once, and the changes of others as before', async () => {
  const server = await useTestServer({ clock: new TestClock() });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  await ann.share(home.list, bob, 'listAdmin');
  const [milk, tea] = [await home.add('Milk'), await home.add('Tea')];
  const [phone, laptop] = [ann.listen(), ann.listen()];
  const heard = () => [phone, laptop].map(each => each.takePushes('entries').flatMap(push => push.data!).length);
  heard();
  async function save(number: number, body: EntryValues, headers = {}) {
    const response = await ann.send('PUT lists/:listAllId/entries/:entryAllId', {
      params: home.at(milk),
      body,
      headers: { [saveHeader]: `phone ${number}`, ...headers },
    });
    return response.json();
  }
  const once = { [entriesOnceHeader]: phone.id };

  const short = await save(1, home.done, once);
  expect(heard()).toEqual([0, 1]);
  const whole = await save(1, home.done);
  expect(whole).toEqual({ answer: await home.get(milk), changedEntries: [whole.answer] });
  expect(short).toEqual({ ...whole, answer: { uuid: milk.uuid, isAbridged: true } });
  expect(withWholeEntries(short)).toEqual(whole);

  // While the clock stands still, both travel in one push.
  await save(2, home.open, once);
  await (await openList(bob, home.list)).update(tea, home.done);
  expect(heard()).toEqual([2, 2]);
});

test('only what lies in the trash is deleted for good, and it never comes back', async () => {
  const { ann, home } = await setUp();
  const [tea, milk] = [await home.add('Tea'), await home.add('Milk')];
  expect(await home.erase(milk)).toEqual(milk);
  await home.trash(milk);
  expect(await home.erase(milk)).toBeNull();
  await expect(home.add('Milk', { uuid: milk.uuid })).rejects.toMatchObject({ code: 'C14' });

  const { params } = home;
  const { activities } = await ann.call('POST lists/:listAllId/activities/sync', { params, body: { filter: 3 } });
  expect(activities).toMatchObject([{ created_in: 2, changedData: { deleted: { listEntryUuid: milk.uuid } } }]);
  expect(await ann.call('GET lists/:listAllId/updated-at', { params })).toMatchObject({
    listEntries: tea.updated_at,
    deletions: activities[0]!.updated_at,
  });
});

test('an anchor in the trash marks its place, and a deleted one leaves the entry where it is', async () => {
  const { ann, home } = await setUp();
  const [a, b, c] = [await home.add('a'), await home.add('b'), await home.add('c'), await home.add('d')];
  const reorder = (entry: typeof a, body: object) =>
    ann.call('PUT lists/:listAllId/entries/:entryAllId/reorder', { params: home.at(entry), body });
  await home.trash(c);
  await reorder(a, { beforeAnchorUuid: c.uuid });
  expect(await home.titles()).toEqual(['b', 'a', 'd']);
  await home.erase(c);
  await reorder(b, { beforeAnchorUuid: c.uuid });
  expect(await home.titles()).toEqual(['b', 'a', 'd']);
  await reorder(b, { shouldBeLastInGroup: true });
  await reorder(a, { beforeAnchorId: b.id });
  expect(await home.titles()).toEqual(['d', 'b', 'a']);
});

test('a move within the outline renumbers its neighbours, and a shown order can become the manual one', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const outline = await home.addField('Subentries', 'Steps');
  const connected = { [valueKey(outline, 'connected')]: true };
  const [a, b] = [await home.add('a', connected), await home.add('b', connected)];
  await home.add('c', connected);
  server.flushPushes();
  const listener = ann.listen();
  await ann.call('PUT lists/:listAllId/entries/:entryAllId/path', {
    params: home.at(a),
    body: { elementAllId: outline.id, beforeAnchorAllId: b.shortId, targetDepth: 1 },
  });
  const pushed = listener.takePushes('entries').flatMap(push => push.data!);
  const numbered = pushed.map(each => `${each.displayString} ${each[valueKey(outline, 'path')]}`.replaceAll('0', ''));
  expect(numbered.sort()).toEqual(['a 1.1', 'b 1', 'c 2']);

  const body = { orderBy: { elementId: home.tagged('title').id, direction: 'desc' } };
  await ann.call('PUT lists/:listAllId/entries/save-volatile-sort-order', { params: home.params, body });
  expect(await home.titles()).toEqual(['c', 'b', 'a']);
});

test('a long checklist becomes subtasks in its order, and what is added or changed meanwhile stays', async () => {
  const { ann, home } = await setUp();
  const field = await home.addField('Subentries', 'Subtasks');
  const items = Array.from({ length: 450 }, (_, index) => ({ text: `Step ${index}`, checked: index === 449 }));
  const task = await home.add('Cake', { checklists: [{ uuid: 'steps', name: 'Steps', items }] });
  const converting = ann.call(
    'PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId',
    { params: { ...home.at(task), checklistUuid: 'steps', elementAllId: field.id } },
  );
  const late = ['Bake for an hour', 'Eat'].map(text => ({ text, checked: false }));
  // The first two are gone, so that each later one has another place.
  const edited = [late[0]!, ...items.slice(2), late[1]!];
  await home.update(task, { checklists: [{ uuid: 'steps', name: 'Steps', items: edited }] });
  const { listEntry } = (await converting)!;
  expect(valueOf(listEntry, field, 'references_sort')?.map(copy => copy.displayString)).toEqual(
    items.map(({ text }) => text),
  );
  expect(listEntry.checklists).toMatchObject([{ items: late }]);
  expect(await home.entries({ limit: 1000 })).toHaveLength(451);
});

test('each duplicate is live and stands right below its original, even where no number lies between', async () => {
  const { ann, home } = await setUp();
  const places = Object.entries({ Apples: 1, Bread: 5, Corn: 5, Dates: 5 });
  // Of entries at the same place, the one with the lower uuid stands first.
  const originals = places.map(() => newUuid()).toSorted();
  for (const [index, [title, sortOrder]] of places.entries())
    await home.add(title, { uuid: originals[index], sortOrder });
  const shown = async () =>
    (await home.entries())
      .map(({ uuid, displayString }) => displayString + (originals.includes(uuid) ? '' : ' 2'))
      .join(', ');
  const copy = (body: object) => ann.call('POST lists/:listAllId/entries/copy/filter', { params: home.params, body });
  await copy({ shouldCopyAll: true });
  expect(await shown()).toEqual('Apples, Apples 2, Bread, Bread 2, Corn, Corn 2, Dates, Dates 2');

  const [, bread] = originals;
  await home.trash({ uuid: bread! });
  await copy({ listEntryUuids: [bread] });
  expect(await shown()).toEqual('Apples, Apples 2, Bread 2, Bread 2, Corn, Corn 2, Dates, Dates 2');
});

test('in an outline, too, each duplicate stands right below its original', async () => {
  const { ann, home } = await setUp();
  const steps = await home.addField('Subentries', 'Steps');
  const connected = { [valueKey(steps, 'connected')]: true };
  const [cake] = [await home.add('Cake', connected), await home.add('Tea', connected)];
  const below = { ...home.at(cake), ...home.atField(steps) };
  const subentries = 'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries';
  const { subentry } = await ann.call(subentries, { params: below, body: { [home.titleKey]: 'Mix' } });
  await ann.call(subentries, { params: below, body: { [home.titleKey]: 'Bake' } });
  const body = { listEntryUuids: [cake.uuid, subentry.uuid] };
  await ann.call('POST lists/:listAllId/entries/copy/filter', { params: home.params, body });
  const rows = (await home.entries()).map(entry => `${valueOf(entry, steps, 'path')} ${entry.displayString}`);
  expect(rows.map(row => row.replaceAll('0', '')).sort()).toEqual([
    '1 Cake',
    '1.1 Mix',
    '1.2 Mix',
    '1.3 Bake',
    '2 Cake',
    '3 Tea',
  ]);
});
