/*
 * Calls the routes for a list's views and filters on a test server as several people would, and
 * checks answers, refusal codes, stored rows and live pushes. `setUp` gives each test the same
 * ground: a list of Ann's that Bob may read, with helpers to add views and read their names. The
 * steps of a test build on one another, because the server remembers which view a person used last
 * and a listener hands out a push only once, so moving a call changes what later ones expect.
 */
import { expect, test } from 'vitest';
import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey, valueOf } from '@/shared/records/entry';
import { rooms } from '@/shared/requests/socketMessages';
import { openList } from '../entries/testing/openList';
import type { TestPerson } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';

const { TABLE, KANBAN, LIST, CALENDAR, MINDMAP, WIKI } = viewTypes;

async function setUp() {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const home = await openList(ann, 'Home');
  await ann.share(home.list, bob, 'readOnlyListUser');
  const { params } = home;
  const add = (name: string, type: number, isPublic = true) =>
    ann.call('POST users/me/lists/:listAllId/views', { params, body: { name, type, isPublic } });
  const names = async (person: TestPerson) =>
    (await person.call('GET users/me/lists/:listAllId/views', { params })).map(view => view.name);
  return { server, ann, bob, home, params, add, names };
}

test('a personal view or filter is its maker’s alone, and comes and goes for the team with its flag', async () => {
  const { ann, bob, params, add, names } = await setUp();
  // Bob listens before the view exists, so a push about its private creation would show up in the
  // comparison at the end.
  const listener = bob.listen();
  const view = await add('Mine', TABLE, false);
  const filter = await ann.call('POST users/me/lists/:listAllId/filters', { params, body: { name: 'Mine' } });
  const change = (person: TestPerson, body: object) =>
    person.outcome('PUT lists/:listAllId/views/:viewAllId', { params: { ...params, viewAllId: view.uuid }, body });
  expect(await names(bob)).toEqual(['List']);
  // `C2` comes from the `NOT_FOUND` of `oneSeen`, so Bob does not learn that the view exists.
  expect(await change(bob, { name: 'Taken' })).toBe('C2');
  expect(await bob.call('GET users/me/lists/:listAllId/filters', { params })).toEqual([]);
  expect(
    await bob.outcome('GET lists/:listAllId/filters/:filterAllId', { params: { ...params, filterAllId: filter.id } }),
  ).toBe('C2');

  await change(ann, { isPublic: true });
  expect(await change(bob, { settings: { width: 3 } })).toBe('ok');
  // Bob may edit a team view, but `makerAfter` asks for `deprecateListViews` as soon as the flag
  // changes.
  expect(await change(bob, { isPublic: false })).toBe('A7');
  // Closes and renames in one change. Bob's push has to carry the former name, since `announce`
  // fills a `delete` from the row as it was before. The `update` in the middle is Bob's own change
  // of the width; his refused change pushes nothing.
  await change(ann, { isPublic: false, name: 'Secret' });
  expect(listener.takePushes('views').map(({ action, data }) => [action, data[0]!.name])).toEqual([
    ['create', 'Mine'],
    ['update', 'Mine'],
    ['delete', 'Mine'],
  ]);
});

test('only who may change entries writes the home text of a team view; guests change all else, and their own views', async () => {
  const { ann, bob, params, add } = await setUp();
  const [hello, other] = ['Hello', 'Other'].map(text => ({ text, textType: 'plain' }));
  const put = async (person: TestPerson, viewAllId: string, body: object) => {
    const named = { params: { ...params, viewAllId }, body };
    const outcome = await person.outcome('PUT lists/:listAllId/views/:viewAllId', named);
    const stored = await bob.call('GET users/me/lists/:listAllId/views', { params });
    return [outcome, stored.find(view => view.uuid === viewAllId)!.settings];
  };
  const shared = await add('Wiki', WIKI);
  // Each case holds what Bob sends, what he is told and what is then stored. A text left out is
  // kept, and another text or null is refused. With a `mergeBase` only what differs from it counts
  // as Bob's change: against an empty base his text is one, against a base with the same text it
  // is not, and the stored `hello` stays.
  const changes: [body: object, outcome: string, settings: object][] = [
    [{ settings: { width: 1 } }, 'ok', { width: 1, mainTextData: hello }],
    [{ settings: { width: 2, mainTextData: hello } }, 'ok', { width: 2, mainTextData: hello }],
    [{ settings: { width: 3, mainTextData: other } }, 'A7', { mainTextData: hello }],
    [{ settings: { mainTextData: other }, mergeBase: { settings: {} } }, 'A7', { mainTextData: hello }],
    [{ settings: { mainTextData: null }, mergeBase: { settings: {} } }, 'A7', { mainTextData: hello }],
    // A program that sends all settings may not have heard of the newest text.
    [
      { settings: { width: 4, mainTextData: other }, mergeBase: { settings: { mainTextData: other } } },
      'ok',
      { width: 4, mainTextData: hello },
    ],
  ];
  for (const [body, outcome, settings] of changes) {
    // Puts the settings back before each case. Without a `mergeBase` they are replaced as a whole,
    // so no width is left from an earlier case.
    await put(ann, shared.uuid, { settings: { mainTextData: hello } });
    expect(await put(bob, shared.uuid, body), JSON.stringify(body)).toEqual([outcome, settings]);
  }
  expect(await put(ann, shared.uuid, { settings: {} })).toEqual(['ok', {}]);

  const query = { viewType: WIKI, autoCreatePreferredViewType: true };
  // The team's wiki has to go first, or it would match the type and nothing would be made for Bob.
  // His own is private because he may not create views for the team, and in that one he may write
  // the home text.
  await ann.call('DELETE lists/:listAllId/views/:viewAllId', { params: { ...params, viewAllId: shared.uuid } });
  const own = await bob.call('GET users/me/lists/:listAllId/views/preferred', { params, query });
  expect(own.isPublic).toBe(false);
  expect(await put(bob, own.uuid, { settings: { mainTextData: other } })).toEqual(['ok', { mainTextData: other }]);
});

test('a filter is pushed to those members who see it, and never to visitors', async () => {
  const { server, ann, bob, home, params } = await setUp();
  const eve = await server.register('Eve');
  await ann.call('PUT lists/:listAllId/publish', { params });
  const room = rooms.listEntries(home.list.id);
  // The results below keep this order: Ann, Bob, Eve as a visitor with an account, and a guest
  // without one. An empty string means that nothing was heard.
  const listeners = [ann.listen(room), bob.listen(room), eve.listen(room), server.guest.listen(room)];
  const heard = () =>
    listeners.map(each =>
      each
        .takePushes('filters')
        .map(({ action, data }) => `${action} ${data[0]!.name}`)
        .join(),
    );

  const filter = await ann.call('POST users/me/lists/:listAllId/filters', {
    params,
    body: { name: 'Mine', isPublic: false },
  });
  const named = { params: { ...params, filterAllId: filter.id } };
  const change = (body: object) => ann.call('PUT lists/:listAllId/filters/:filterAllId', { ...named, body });
  expect(heard()).toEqual(['create Mine', '', '', '']);
  await change({ isPublic: true, name: 'Ours' });
  expect(heard()).toEqual(['update Ours', 'create Ours', '', '']);
  // Bob loses the filter under the name he knew and does not hear the new one. The deletion after
  // it concerns Ann alone.
  await change({ isPublic: false, name: 'Secret' });
  expect(heard()).toEqual(['update Secret', 'delete Ours', '', '']);
  await ann.call('DELETE lists/:listAllId/filters/:filterAllId', named);
  expect(heard()).toEqual(['delete Secret', '', '', '']);
});

test('visitors of a published list read in its filters neither unpublished fields nor whose records were stored', async () => {
  const { server, ann, bob, home, params } = await setUp();
  const eve = await server.register('Eve');
  const [title, notes] = [home.tagged('title'), home.tagged('notes')];
  const kept = { elementId: title.id, modus: 'contains', text: 'tea' };
  const secret = { elementId: notes.id, modus: 'contains', text: 'salary' };
  const people = { ...kept, negated: true, filterPersonsObjects: [{ id: bob.id, displayname: 'Bob' }] };
  const filterTree = { AND: { OR: { TERMS: [secret] }, TERMS: [kept, secret, people] } };
  await ann.call('PUT lists/:listAllId/elements/:elementAllId', {
    params: home.atField(notes),
    body: { visibleInPublicList: false },
  });
  const filter = await ann.call('POST users/me/lists/:listAllId/filters', {
    params,
    body: { name: 'Hot', isPublic: true, filterTree },
  });
  await ann.call('PUT lists/:listAllId/publish', { params });

  const read = async (reader: Pick<TestPerson, 'call'>) => {
    const [listed] = await reader.call('GET users/me/lists/:listAllId/filters', { params });
    const named = { params: { ...params, filterAllId: filter.id } };
    expect(await reader.call('GET lists/:listAllId/filters/:filterAllId', named)).toEqual(listed);
    return listed!.filterTree;
  };
  // The inner `OR` held nothing but the secret term and vanishes with it. The term with people
  // stays, without its `filterPersonsObjects`.
  const published = { AND: { TERMS: [kept, { ...kept, negated: true }] } };
  for (const visitor of [eve, server.guest]) expect(await read(visitor)).toEqual(published);
  expect(await read(bob)).toEqual(filterTree);
});

test('the preferred view goes by type, then similarity, then last use, and is made once when asked', async () => {
  const { server, ann, bob, params, add, names } = await setUp();
  const [, second, board] = [await add('First', TABLE), await add('Second', TABLE), await add('Board', KANBAN)];
  const preferred = (query: object, person = ann) =>
    person.call('GET users/me/lists/:listAllId/views/preferred', { params, query });
  // Each answer is remembered as Ann's last used view, so the order of the cases counts. In the
  // third, Second ranks 8 for its type + 4 for similarity = 12, and First 8 + 2 for last use = 10.
  // In the fourth, Second leads with 2 against 1 for List, which has the default type. The fifth
  // finds no calendar, and makes none without the flag.
  const cases: [object, string][] = [
    [{ viewType: 'any' }, 'List'],
    [{ viewType: TABLE, similarViewAllId: board.id }, 'First'],
    [{ viewType: TABLE, similarViewAllId: second.shortId }, 'Second'],
    [{ viewType: 'any' }, 'Second'],
    [{ viewType: CALENDAR }, 'Second'],
    [{ viewType: LIST, autoCreatePreferredViewType: true }, 'List'],
  ];
  for (const [query, name] of cases) expect((await preferred(query)).name, JSON.stringify(query)).toBe(name);

  // The second round has to find the calendar of the first: Bob's names below hold just one.
  for (let round = 0; round < 2; round++)
    await preferred({ viewType: CALENDAR, autoCreatePreferredViewType: true }, bob);
  // A view is put behind its anchor. The first round leaves Board at the end, where it was; the
  // second finds no anchor and brings it to the front.
  for (const beforeAnchorAllId of [second.uuid, 'deleted meanwhile']) {
    await ann.call('PUT lists/:listAllId/views/sort', { params, body: { toSortAllId: board.uuid, beforeAnchorAllId } });
  }
  expect(await names(ann)).toEqual(['Board', 'List', 'First', 'Second']);
  expect(await names(bob)).toEqual(['Board', 'List', 'First', 'Second', 'Calendar']);

  await ann.call('PUT lists/:listAllId/publish', { params });
  // Bob's private calendar remains, but a visitor does not see it. Nor is a view made for a
  // visitor, so the answer is a refusal.
  for (const { id } of await ann.call('GET users/me/lists/:listAllId/views', { params }))
    await ann.call('DELETE lists/:listAllId/views/:viewAllId', { params: { ...params, viewAllId: id } });
  expect(await server.guest.outcome('GET users/me/lists/:listAllId/views/preferred', { params })).toBe('C3');
});

test('an older map becomes an outline with its places and colours, also over an outline that was there', async () => {
  const { ann, home, params, add } = await setUp();
  const [trip, bag, map, loose] = [
    await home.add('Trip'),
    await home.add('Bag'),
    await home.add('Map'),
    await home.add('Loose'),
  ];
  // This outline exists before the map is migrated: Bag points to Trip, the reverse of the map,
  // and Loose is connected without being on the map.
  const former = await home.addField('Subentries', 'Steps');
  await home.update(bag, { [valueKey(former, 'references')]: [trip.uuid] });
  await home.update(loose, { [valueKey(former, 'connected')]: true });
  const field = await home.addField('Hierarchy', 'Map');
  const at = (id: string, x: number, y: number, branchColor: string, ...children: object[]) => ({
    id,
    offset: { x, y },
    branchColor,
    children,
  });
  const [red, blue] = ['#d92c3a', '#1670e0'];
  // The node `gone` stands for no entry, yet Bag hangs below it, so its offset has to count
  // although the node itself is dropped.
  const root = at('a', 0, 0, '#000000', at('gone', -300, 40, red, at('b', -350, 10, red)), at('c', 300, 0, blue));
  const mindmapData = {
    mindmapDocument: { mindmap: { root } },
    nodeIdToEntryUuidMap: { a: trip.uuid, b: bag.uuid, c: map.uuid },
  };
  await ann.call('PUT lists/:listAllId/mind-maps/:elementAllId', {
    params: home.atField(field),
    body: { mindmapData },
  });
  const view = await add('Map', MINDMAP);
  const { mindmapView, subentriesElement } = await ann.call('POST lists/:listAllId/nodewisp/:viewAllId/migrate', {
    params: { ...params, viewAllId: view.uuid },
  });

  expect(mindmapView).toMatchObject({ type: viewTypes.MINDMAP_V2, name: 'Map', sortOrder: view.sortOrder });
  expect(mindmapView.uuid).not.toBe(view.uuid);
  const { nodePositions, innerBranchColors } = mindmapView.settings as MindmapViewSettingsV2;
  // Bag lies at -300 + -350 = -650 and 40 + 10 = 50, the sum of the offsets down to it. Map hangs
  // directly from the root and keeps its own.
  expect(nodePositions).toMatchObject({ [bag.uuid]: { x: -650, y: 50 }, [map.uuid]: { x: 300, y: 0 } });
  expect(innerBranchColors).toEqual({ [bag.uuid]: red, [map.uuid]: blue });
  expect(subentriesElement.uuid).toBe(former.uuid);
  const connected = (await home.entries()).map(entry => valueOf(entry, former, 'connected'));
  expect(connected).toEqual([true, true, true, false]);
  // Bag has moved up to Trip, past the node without an entry.
  expect(valueOf(await home.get(trip), former, 'references')).toEqual([bag.uuid, map.uuid]);
});

test('whoever has used no view of a list gets its default type, made once; the last used one goes before it', async () => {
  const { server, ann, bob, home, params, names } = await setUp();
  const cy = await server.register('Cy');
  await ann.share(home.list, cy);
  const opens = async (person: TestPerson) =>
    (await person.call('GET users/me/lists/:listAllId/views/preferred', { params, query: { viewType: 'any' } })).type;
  expect(await opens(bob)).toBe(LIST);
  await ann.call('PUT lists/:listAllId', { params, body: { defaultViewModus: KANBAN } });
  // These run in turn. Ann has used nothing and there is no Kanban, so one is made; Cy gets that
  // same one as the default type; Bob keeps the List he opened before, with 2 points against 1.
  expect([await opens(ann), await opens(cy), await opens(bob)]).toEqual([KANBAN, KANBAN, LIST]);
  expect(await names(cy)).toEqual(['List', 'Kanban']);
});
