import { expect, test } from 'vitest';
import { getTaskData } from '@/shared/entries/getTaskData';
import { compileFilter } from '@/shared/filters/compileFilter';
import { valueKey, valueOf, type SavedEntry } from '@/shared/records/entry';
import type { Watermark } from '@/shared/requests/entryAnswers';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { randomValues } from '@/shared/testing/randomEntries';
import { sampleFilters, sampleOrders } from '@/shared/testing/sampleQueries';
import { seededRandom } from '@/shared/testing/seededRandom';
import { testPassword } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { namesOfValue } from './namesOfValue';
import { openList } from './testing/openList';

async function setUp() {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  return { clock, server, ann, home: await openList(ann, 'Home') };
}

test('amid changes, every filter and order gives what a device finds in its synchronized copy', async () => {
  const { clock, ann, home } = await setUp();
  const { params, tagged, addField } = home;
  const predefinedCategories = ['Home', 'Work', 'Urgent'].map(name => ({ name }));
  const fields = {
    title: tagged('title'),
    stage: tagged('stage'),
    notes: tagged('notes'),
    dueDate: tagged('dueDate'),
    assignments: tagged('assignments'),
    number: await addField('Number', 'Number'),
    link: await addField('Link', 'Link'),
    checkbox: await addField('Checkbox', 'Checkbox'),
    labels: await addField('Categories', 'Labels', { elementData: { predefinedCategories } }),
    createdAt: await addField('Created_at', 'Created'),
    createdBy: await addField('Created_by', 'Created By'),
  };
  const listElements = await home.fields();
  const nextValues = randomValues(listElements, { now: new Date(clock.time).toISOString(), userIds: [ann.id] });
  const { pick } = seededRandom(5);
  const copy = new Map<string, SavedEntry>();
  let watermark: Watermark | null = null;
  async function synchronize() {
    for (;;) {
      const page = await ann.call('POST lists/:listAllId/entries/sync', { params, body: { watermark, limit: 64 } });
      for (const entry of page.listEntries) copy.set(entry.uuid, entry);
      if (!page.nextWatermark) return;
      watermark = page.nextWatermark;
    }
  }
  for (let count = 0; count < 200; count++) await home.add('', nextValues());
  await synchronize();

  const scope = { listElements, currentUser: ann.user, userTagAssignments: [], now: clock.time };
  const taskData = getTaskData({ list: home.list, listElements });
  for (const [filterName, filter] of Object.entries(sampleFilters(fields, { userId: ann.id }))) {
    await home.update(pick([...copy.values()]), nextValues());
    await home.trash(pick([...copy.values()]));
    await home.add('', nextValues());
    await synchronize();
    const matching = [...copy.values()].filter(entry => !entry.deprecated_at).filter(compileFilter(filter, scope));
    const counts = await ann.call('POST lists/:listAllId/entries/filter/total', { params, body: { filter } });
    expect(counts.filteredTotal, filterName).toBe(matching.length);
    // Fewer orders than the server keeps, so that each has to follow the changes.
    const orders = Object.entries(sampleOrders(fields));
    for (const [orderName, orderBy] of filterName.startsWith('due') ? orders : orders.slice(0, 6)) {
      const page = await home.entries({ filter, orderBy, skip: 2, limit: 30 });
      const expected = compileOrder(orderBy, { listElements, taskData }).sort(matching).slice(2, 32);
      expect(page, `${filterName}, ${orderName}`).toEqual(expected);
    }
  }
}, 60_000);

test('a device that synchronizes gets the cascades of a tick, and nothing of a list that it has lost', async () => {
  const { server, ann, home } = await setUp();
  const { params } = home;
  const outline = await home.addField('Subentries', 'Steps');
  const checklists = [{ uuid: 'steps', name: '', items: ['Pack', 'Go'].map(text => ({ text, checked: false })) }];
  const trip = await home.add('Trip', { checklists });
  const { listEntry } = await ann.call(
    'PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId',
    { params: { ...home.at(trip), checklistUuid: 'steps', elementAllId: outline.id } },
  );
  expect(valueOf(listEntry, outline, 'references_sort')).toMatchObject([{ id: 2, displayString: 'Pack' }, { id: 3 }]);

  const { nextWatermark: watermark } = await ann.call('POST lists/:listAllId/entries/sync', { params, body: {} });
  await home.update(trip, home.done);
  const { listEntries } = await ann.call('POST lists/:listAllId/entries/sync', { params, body: { watermark } });
  expect(listEntries).toMatchObject([home.done, home.done, home.done]);
  expect(new Set(listEntries.map(entry => entry.updated_at)).size).toBe(3);

  const bob = await server.register('Bob');
  const times = await bob.call('POST multiple-lists/updated-at', { body: { listIds: [home.list.id, bob.inbox.id] } });
  expect(Object.keys(times)).toEqual([String(bob.inbox.id)]);
});

test('a bulk write takes all that match but the named, and none when its filter is not understood', async () => {
  const { ann, home } = await setUp();
  const { params } = home;
  const [, kept] = [await home.add('Tea'), await home.add('Teapot'), await home.add('Milk')];
  const term = { elementId: home.tagged('title').id, modus: 'contains', text: 'tea' };
  const trashAll = (filter: unknown) =>
    ann.outcome('POST lists/:listAllId/entries/delete/filter', {
      params,
      body: { shouldDeleteAll: true, listEntryUuids: [kept.uuid], filter },
    });
  for (const filter of [{ ALL: { TERMS: [term] } }, { AND: { TERMS: [{ ...term, elementId: 999 }] } }, 'tea'])
    expect(await trashAll(filter)).toBe('C1');
  expect(await trashAll({ AND: { TERMS: [term] } })).toBe('ok');
  await ann.call('POST lists/:listAllId/entries/copy/filter', { params, body: { listEntryUuids: [kept.uuid] } });
  expect(await home.titles()).toEqual(['Teapot', 'Teapot', 'Milk']);

  await home.move(kept, await openList(ann));
  await ann.call('POST lists/:listAllId/deprecated-entries/restore/filter', {
    params,
    body: { shouldRestoreAll: true },
  });
  await ann.call('POST lists/:listAllId/deprecated-entries/delete/filter', { params, body: { shouldDeleteAll: true } });
  expect(await home.titles({ allowDeprecated: true })).toEqual(['Tea', 'Teapot', 'Milk']);
});

test('entries show the present names of their people', async () => {
  const { ann, home } = await setUp();
  const people = home.tagged('assignments');
  const milk = await home.add('Milk', { [valueKey(people, 'persons')]: [ann.id] });
  await ann.call('PUT users/me/changeProfile', { body: { fullname: 'Ann Lee' } });
  expect(await home.get(milk)).toMatchObject({
    created_by_displayname: 'Ann Lee',
    [valueKey(people, 'persons_sort')]: [{ displayname: 'Ann Lee' }],
  });
});

test("an invited person's tasks go to their replacement, and a deleted account leaves its tasks", async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  const { params } = home;
  const people = home.tagged('assignments');
  const guest = await ann.call('POST lists/:listAllId/invites', { params, body: { email: 'guest@example.com' } });
  const task = await home.add('Cook', { [valueKey(people, 'persons')]: [guest.id, ann.id] });
  const assigned = async () => namesOfValue(await home.get(task), people);

  await ann.call('PUT lists/:listAllId/users/:userAllId/replace', {
    params: { ...params, userAllId: guest.id },
    body: { replacementUserId: bob.id, replacementUserUuid: bob.user.uuid },
  });
  expect(await assigned()).toEqual(['Bob', 'Ann']);
  await bob.call('DELETE users/me', { body: { password: testPassword } });
  expect(await assigned()).toEqual(['Ann']);
});
