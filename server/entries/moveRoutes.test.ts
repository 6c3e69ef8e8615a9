/*
 * Moves and copies entries between lists through a test server, with requests sent as several
 * people. The cases cover a large move that is refused halfway, what an open feed is told, what a
 * mere reader may take along, and how older references to a moved entry are followed. Each test
 * asks for a server and sets up its own lists, so none builds on the entries of another. Where
 * answers do not show enough, held entries and recorded moves are reached through the server's
 * context.
 */
import { expect, test } from 'vitest';
import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { useTestServer } from '../testing/useTestServer';
import { entriesOf } from './HeldEntries';
import { entryMoves } from './presentEntry';
import { largeList, taskCount, until } from './testing/largeList';
import { openList } from './testing/openList';

test('a large move that was refused midway can be tried again, and takes the rest along', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const [home, work] = [await largeList(server, ann), await openList(ann, 'Work')];
  await ann.share(home.list, bob, 'listAdmin');
  const { access } = await ann.share(work.list, bob, 'listAdmin');
  const held = () => entriesOf(server.context, work.list.id).all();
  const uuids = entriesOf(server.context, home.list.id)
    .all()
    .map(entry => entry.uuid);
  // Both tries send this same map. An entry that arrived in the first try already has the uuid
  // that the second one asks for, which is how the route knows not to move it again.
  const body = { listEntryUuids: uuids, listEntryUuidMap: Object.fromEntries(uuids.map(uuid => [uuid, newUuid()])) };
  const params = { ...home.params, targetListAllId: work.list.id };
  const move = () => bob.outcome('PUT lists/:listAllId/moveToList/:targetListAllId', { params, body });
  const allow = (roleId: 'listAdmin' | 'readOnlyListUser') =>
    ann.call('PUT lists/:listAllId/accesses/:accessAllId', {
      params: { ...work.params, accessAllId: access.id },
      body: { roleId },
    });

  // Not awaited yet, so that Bob's role can change while portions are still to come.
  const refused = move();
  await until(() => held().length > 0);
  await allow('readOnlyListUser');
  expect(await refused).toBe('A7');
  // What arrived before the refusal stays there: some tasks, but not all.
  expect(held().length).toBeLessThan(taskCount);
  await allow('listAdmin');
  expect(await move()).toBe('ok');
  // Distinct titles show that no task was lost between the two tries, and the plain count below
  // that none arrived twice.
  expect(new Set(held().map(entry => entry.displayString)).size).toBe(taskCount);
  expect(held()).toHaveLength(taskCount);
});

test('an open feed hears of many tasks that have moved at once, and that none of them lies in the trash', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [home, work] = [await largeList(server, ann), await openList(ann, 'Work')];
  const moved = entriesOf(server.context, home.list.id).all().slice(0, 50);
  const feed = ann.listen();
  await ann.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params: { ...home.params, targetListAllId: work.list.id },
    body: { listEntryUuids: moved.map(entry => entry.uuid) },
  });
  const told = feed.takePushes('activities').flatMap(({ data }) => data ?? []);
  // Every move is recorded twice, as a removal in the old list and as a creation in the new one,
  // so 50 tasks make 100 activities.
  expect(told.map(activity => activity.listEntryDeprecated_at)).toEqual(Array(2 * moved.length).fill(null));
});

test('whoever may only read a list can copy its tasks elsewhere, without links into lists that are closed to them', async () => {
  const server = await useTestServer();
  const [ann, bob, eve] = [await server.register('Ann'), await server.register('Bob'), await server.register('Eve')];
  const [home, team, plans] = [await openList(ann, 'Home'), await openList(ann, 'Team'), await openList(ann, 'Plans')];
  // Both lists get a link field of the same name and type, so that a missing link comes from the
  // reader's rights and not from the lack of a field.
  const [link, linkThere] = await Promise.all(
    [home, team].map(list => list.addField('References', 'Plan', { elementData: { childListUUID: plans.list.uuid } })),
  );
  const plan = await plans.add('Secret');
  const milk = await home.add('Milk', { [valueKey(link!, 'references')]: [plan.uuid] });
  await ann.share(home.list, bob, 'readOnlyListUser');
  await ann.share(team.list, bob, 'listUser');
  const copy = { deprecateSourceEntries: false };
  const from = (person: typeof ann) => openList(person, home.list);
  const linksOf = async (entry: SavedEntry) => valueOf(await team.get(entry), linkThere!, 'references');

  const copied = await (await from(bob)).move(milk, team, copy);
  expect(copied).toMatchObject({ listId: team.list.id, displayString: 'Milk' });
  // Bob cannot read Plans, so his copy arrives without the link. Ann can, and the same copy made
  // by her keeps it.
  expect(await linksOf(copied)).toEqual([]);
  expect(await linksOf(await home.move(milk, team, copy))).toEqual([plan.uuid]);

  const refused = async (person: typeof ann, target: typeof team, body = copy) =>
    person.outcome('PUT lists/:listAllId/moveToList/:targetListAllId', {
      params: { ...home.params, targetListAllId: target.list.id },
      body: { listEntryUuids: [milk.uuid], ...body },
    });
  // To move is to put the originals in the trash, which a reader of Home may not do. Nor may he
  // create entries there, as the next line checks.
  expect(await refused(bob, team, { deprecateSourceEntries: true })).toBe('A7');
  expect(await refused(bob, home)).toBe('A7');
  await ann.call('PUT lists/:listAllId/publish', { params: home.params });
  expect(await refused(eve, await openList(eve))).toBe('C2');
  // Neither the copies nor the refused requests have changed the source list.
  expect(await home.titles()).toEqual(['Milk']);
});

test('no task takes the uuid of one that has moved away, and where earlier ones did, their ring of moves stops nobody', async () => {
  const { context, register } = await useTestServer();
  const ann = await register('Ann');
  const [gone, home] = [await openList(ann, 'Gone'), await openList(ann, 'Home')];
  const [work, last] = [await openList(ann, 'Work'), await openList(ann, 'Last')];
  const first = await gone.add('Milk');
  const second = await gone.move(first, home);
  await ann.call('DELETE lists/:listAllId', { params: gone.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: gone.params });
  const params = { ...home.params, targetListAllId: work.list.id };
  // Asks for the uuid that the task had in its very first list. That list is deleted for good, but
  // the uuid still counts as used.
  const body = { listEntryUuids: [second.uuid], listEntryUuidMap: { [second.uuid]: first.uuid } };
  expect(await ann.outcome('PUT lists/:listAllId/moveToList/:targetListAllId', { params, body })).toBe('C14');

  const third = await home.move(second, work);
  // Turns the first recorded move, which led to the second entry, into one that starts from the
  // third. The moves now run from second to third and back to second. Only later moves are
  // followed, so the search ends at the third.
  entryMoves(context).update(1, { fromUuid: third.uuid });
  const late = { checklists: [{ uuid: newUuid(), name: 'Late', items: [], shouldCheckedItemsBeHidden: false }] };
  expect(await home.update(second, late)).toMatchObject({ ...late, uuid: third.uuid });
  const comment = await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params: home.at(second),
    body: { message: 'Fresh' },
  });
  const edit = ({ params: { listAllId } }: typeof last) =>
    ann.outcome('PUT lists/:listAllId/activities/:activityAllId', {
      params: { listAllId, activityAllId: comment.uuid },
      body: { message: 'Skimmed' },
    });
  // The comment was written by way of Home and can still be edited by that way, though its task
  // now lies in Work. Last has no part in it.
  expect([await edit(home), await edit(last)]).toEqual(['ok', 'C2']);
  // This link names the task by its former place in Home. Cloning Work must still see that it
  // means a task of Work, and point it at the clone's own entry.
  const link = `http://localhost:3000/i/${home.list.shortId}/${second.shortId}`;
  await work.update(third, { [valueKey(work.tagged('notes'), 'text')]: link });
  const copy = await ann.call('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    params: { ...work.params, targetWorkspaceAllId: ann.folder.id },
    body: { name: 'Copy' },
  });
  const [copied] = await (await openList(ann, copy)).entries();
  expect(Object.values(copied!)).toContain(`http://localhost:3000/i/${copy.shortId}/${copied!.shortId}`);

  // A further move after the ring is followed too, since it was recorded later than the others.
  const fourth = await work.move(third, last);
  expect(await home.update(second, { checklists: [] })).toMatchObject({ checklists: [], uuid: fourth.uuid });
});
