/*
 * Starts a host on a watched device against a test server and checks what its loaders give online,
 * offline, after a restart and while changes still wait. The tests share one setup, which
 * registers Ada, opens her list Trip with the entry Pack and empties the request log. Calls
 * through `ada` and `trip` change the server behind the device's back, whereas `voxnik` and
 * `loaders` act as the device itself. Many tests therefore first let the device read something,
 * then change the server or cut the network, and read again. The log of requests shows whether an
 * answer came from the device or the server.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import { rooms } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import { openList } from '../../../server/entries/testing/openList';
import { found } from '../../../server/organizations/testing/found';
import { useTestServer } from '../../../server/testing/useTestServer';
import { build } from '../core/objects/builders';
import type { Loaders } from '../core/protocol/loads';
import { settle } from '../testing/ManualClock';
import { startHost } from '../testing/startHost';
import { watchedDevice } from '../testing/watchedDevice';

/**
 * `keptOffline` decides whether the device gets its own copy of Trip. Without it, the list's
 * records reach the device only as a test reads them.
 */
async function start({ keptOffline = false } = {}) {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const trip = await openList(ada, 'Trip');
  const listId = trip.list.id;
  const pack = await trip.add('Pack');
  // Requests that nobody waits for end before the server does.
  onTestFinished(async () => void (await settle(), await settle()));
  const watched = watchedDevice(server);
  const started = await startHost(watched.device, ada);
  await started.voxnik.syncAllUserResources();
  if (keptOffline) {
    await started.voxnik.createListSynchronization({ listId });
    // Creating the synchronization does not yet mean that the copy is complete, so the setup polls
    // until the list counts as available offline. A test that cut the network earlier could find
    // half a copy.
    await expect.poll(() => started.context.isListAvailableOffline(listId)).toBe(true);
  }
  await watched.clock.advance(0);
  // Drops the requests of the start itself, so that a test which counts lines sees just what it
  // caused.
  watched.takeLines();
  return { server, ...watched, ...started, loaders: started.host.loaders as Loaders, ada, trip, listId, pack };
}

const listView = { viewType: viewTypes.LIST, autoCreatePreferredViewType: true };

/**
 * The results come in the order of the calls, whichever finishes first, so two rounds can be
 * compared as a whole. Pages of entries are left out because they fail offline for a list without
 * a copy, which would reject the whole round.
 */
const readsOfList = (loaders: Loaders, listId: number) =>
  Promise.all([
    loaders.LIST.load({ id: listId }),
    loaders.LIST_ELEMENTS.load({ listId }),
    loaders.VIEWS.load({ listId }),
    loaders.VIEWS.loadPreferred({ listId }, listView),
    loaders.LIST_FILTERS.load({ listId }),
    loaders.RECURRENCE_RULES.load({ listId }),
    loaders.ACCESSES_PER_LIST.load({ listId }),
  ]);

test('a list that is kept offline opens after a restart without a network', async () => {
  const { loaders, listId, pack, device, kill } = await start({ keptOffline: true });
  const before = await readsOfList(loaders, listId);
  kill();
  // The network goes before the second host starts, so nothing it answers can have been fetched.
  // That host gets no user either: it has to find the session on the device.
  device.setOnline(false);
  const next = (await startHost(device)).host.loaders as Loaders;
  expect(await readsOfList(next, listId)).toEqual(before);
  expect(await next.CURRENT_USER.load({})).toMatchObject({ fullname: 'Ada' });
  expect(await next.LIST_ENTRY.loadActivities(pack)).toEqual({ total: 0, activities: [] });
  // An entry can be named by its id, its short id or its uuid, and the copy has to resolve all
  // three forms to the same record.
  for (const listEntryAllId of [pack.id, pack.shortId, pack.uuid]) {
    expect(await next.LIST_ENTRIES.loadEntryUsingAllId({ listId }, { listEntryAllId })).toEqual(pack);
  }
});

test('any other list comes from the server; without it each record is as last seen, but a page of entries fails', async () => {
  const { loaders, listId, pack, device } = await start();
  device.setOnline(false);
  // The list's views have not been read yet. The loader rejects instead of giving an empty array,
  // which would look like a list without views.
  await expect(loaders.VIEWS.load({ listId })).rejects.toEqual(VoxnikErrorCodes.NOT_FOUND);
  device.setOnline(true);
  const before = await readsOfList(loaders, listId);
  expect(await loaders.LIST_ENTRIES.load({ listId })).toMatchObject([{ displayString: 'Pack' }]);
  device.setOnline(false);
  expect(await readsOfList(loaders, listId)).toEqual(before);
  // Single entries seen earlier can be found by uuid. The page further down fails nevertheless,
  // since entries that happen to be held do not prove that they are all the list has.
  expect(await loaders.LIST_ENTRY.load(pack)).toEqual(pack);
  expect(await loaders.LIST_ENTRIES.loadViaUUID({ listId }, { uuids: [pack.uuid] })).toEqual([pack]);
  await expect(loaders.LIST_ENTRIES.load({ listId })).rejects.toThrow('Failed to fetch');
});

test('offline, the counts of a list without a copy follow what is added, archived and changed', async () => {
  const { voxnik, trip, listId, pack, device } = await start();
  await trip.add('Book');
  const entries = voxnik.entries({ listId });
  // The device needs the fields before it can apply a filter by itself, and the entries to know
  // which ones a later change takes out of the count.
  await Promise.all([voxnik.elements({ listId }).load(), entries.load()]);
  const filter = { AND: { TERMS: [{ elementId: trip.tagged('title').id, modus: 'contains', text: 'o' }] } };
  // Of Pack and Book only Book contains an "o", hence 2 in total and 1 that matches. This answer
  // of the server is the base for the offline count.
  expect(await entries.count({ filter })).toEqual({ total: 2, filteredTotal: 1 });
  device.setOnline(false);
  for (const title of ['Tent', 'Stove', 'Lamp'])
    await voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create({ [trip.titleKey]: title }));
  await voxnik.dispatch(voxnik.entry(pack).deprecate());
  // Three entries are added and Pack is archived: 2 + 3 - 1 = 4. Stove joins Book among the
  // matches, while Tent and Lamp have no "o" and Pack never matched, so the filtered total goes
  // from 1 to 2.
  expect(await entries.count({ filter })).toEqual({ total: 4, filteredTotal: 2 });
});

test("the server's answers are shown with the changes that still wait", async () => {
  const { voxnik, loaders, trip, listId, pack, intercept } = await start();
  const book = await trip.add('Book');
  await Promise.all([loaders.LIST_ELEMENTS.load({ listId }), loaders.LIST_ENTRIES.load({ listId })]);
  // Lets reads through, including requests whose line ends in "filter", and leaves the rest
  // without an answer for good. The changes below thus stay waiting while the server goes on
  // telling the old state.
  intercept(({ line }, passOn) => (/^GET|filter$/.test(line) ? passOn() : new Promise(() => {})));
  await voxnik.dispatch(voxnik.entry(pack).update({ [trip.titleKey]: 'Pack light' }));
  await voxnik.dispatch(voxnik.entry(book).deprecate());
  const comment = { listId, listEntryUuid: pack.uuid, uuid: newUuid() };
  const payload = { message: 'Socks!', uuid: comment.uuid, created_at: new Date() };
  await voxnik.dispatch(build('CREATE_LIST_ENTRY_COMMENT', comment, payload));

  // The server still counts Book as live and calls the other entry Pack. The single match shows
  // that the waiting archiving removes an entry from the page and the waiting update renames one.
  expect(await loaders.LIST_ENTRIES.load({ listId })).toMatchObject([{ displayString: 'Pack light' }]);
  expect(await loaders.LIST_ENTRY.load(pack)).toMatchObject({ displayString: 'Pack light' });
  const comments = await loaders.LIST_ENTRY.loadActivities(pack, { filter: 2 });
  expect(comments).toMatchObject({ total: 1, activities: [{ message: 'Socks!' }] });
  // The waiting comment belongs to Pack and must not turn up in the feed of another entry.
  expect(await loaders.LIST_ENTRY.loadActivities(book, { filter: 2 })).toEqual({ total: 0, activities: [] });
});

test('comments in the copy show their authors as they are now', async () => {
  const { server, voxnik, loaders, ada, trip, listId } = await start({ keptOffline: true });
  const bob = await server.register('Bob');
  await ada.share(trip.list, bob, 'listAdmin');
  const params = { listAllId: listId };
  for (const person of [ada, bob])
    await person.call('POST users/me/lists/:listAllId/activities', { params, body: { message: 'Hello' } });
  await voxnik.triggerListSynchronization({ listId });
  // `loadFromCache` makes the feed come from the copy. Ada wrote first and Bob second, so the
  // newest comment leads.
  const authors = async () => {
    const { activities } = await loaders.LIST.loadActivities({ id: listId }, { loadFromCache: true });
    return activities.map(comment => comment.userFullname);
  };
  expect(await authors()).toEqual(['Bob', 'Ada']);

  await bob.call('PUT users/me/changeProfile', { body: { fullname: 'Robert' } });
  await voxnik.triggerListSynchronization({ listId });
  // Bob's new name arrives with a synchronization, Ada's through a change made on this device with
  // no synchronization after it. The comments themselves stay as they were, so both names have to
  // be looked up when the feed is read.
  await voxnik.dispatch(voxnik.currentUser().update({ fullname: 'Adele' }));
  expect(await authors()).toEqual(['Robert', 'Adele']);
});

test('all that is told of a task says whether it is archived now, by the server and by the copy', async () => {
  const { voxnik, loaders, ada, trip, listId, pack } = await start({ keptOffline: true });
  const comment = { params: trip.at(pack), body: { message: 'Socks!' } };
  await ada.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', comment);
  // Gives two rows of flags for Pack, first from the server's feed and then from the copy's. It
  // synchronizes beforehand, as the copy would otherwise still show the state before the last
  // change.
  async function archived() {
    await voxnik.triggerListSynchronization({ listId });
    const load = (loadFromCache: boolean) => loaders.LIST.loadActivities({ id: listId }, { loadFromCache });
    const feeds = await Promise.all([load(false), load(true)]);
    const ofTask = feeds.map(({ activities }) => activities.filter(each => each.listEntryUUID === pack.uuid));
    return ofTask.map(told => told.map(each => Boolean(each.listEntryDeprecated_at)));
  }
  await trip.trash(pack);
  // The server tells three things of Pack and the copy just the comment. What was told before the
  // trashing carries the flag too, because it describes the entry as it is now and not as it was
  // then.
  expect(await archived()).toEqual([[true, true, true], [true]]);
  await trip.restore(pack);
  expect(await archived()).toEqual([[false, false, false, false], [false]]);
  await trip.move(pack, await openList(ada, 'Home'));
  // The server's feed of Trip keeps its four items after the move, but the copy has nothing left
  // to tell: the comment is gone from it along with the entry.
  expect(await archived()).toEqual([[false, false, false, false], []]);
});

test('long changes come in several answers, and none is missing', async () => {
  const { loaders, trip, pack, takeLines } = await start();
  const letters = 'abcdef'.split('');
  // Six texts of a million letters make about six million characters of new values. The changes
  // are awaited one by one, so that their order in the feed is certain.
  for (const letter of letters)
    await trip.update(pack, { [valueKey(trip.tagged('notes'), 'text')]: letter.repeat(1_000_000) });
  const { activities } = await loaders.LIST_ENTRY.loadActivities(pack, { limit: letters.length });
  // The first letter is enough to recognize a change. The feed runs from the newest to the oldest,
  // so f comes first and a last; a gap or a repeat between two answers would break the sequence.
  expect(activities.map(({ changedData }) => String(changedData?.text?.valueTo)[0])).toEqual(letters.toReversed());
  expect(takeLines().length).toBeGreaterThan(1);
});

test('what was trashed before the copy was made comes from the server, and the rest of the trash without it', async () => {
  const { voxnik, context, trip, listId, pack, device } = await start({ keptOffline: true });
  await trip.trash(pack);
  await trip.trash(await trip.add('Book'));
  await voxnik.triggerListSynchronization({ listId });
  // Takes Book out of the copy and leaves Pack, both being trashed. The copy then looks like one
  // made after Book was trashed, while the server still knows both.
  await context.write(draft => draft.entries(listId).replace([draft.entries(listId).get(pack.uuid)!]));
  const entries = voxnik.entries({ listId });
  const counts = async () => [
    (await entries.count({ allowDeprecated: true })).total,
    (await entries.loadAggregationsForTableView({ allowDeprecated: true })).filteredTotal,
  ];
  // While the device is online, questions that include the trash go to the server even for a list
  // with a copy, which gives 2. Offline the copy answers with what it has, which is 1.
  expect(await counts()).toEqual([2, 2]);
  device.setOnline(false);
  // The host has to notice that the network is gone, because its view of the connection decides
  // between server and copy.
  await voxnik.checkConnection();
  expect(await counts()).toEqual([1, 1]);
  expect(await entries.load({ allowDeprecated: true, onlyDeprecated: true })).toMatchObject([{ uuid: pack.uuid }]);
});

test('hundreds of uuids make no address too long, neither of a search that goes on nor of entries by name', async () => {
  const { voxnik, loaders, listId, trip, ada, takeLines } = await start();
  const titles = Array.from({ length: 120 }, (_, index) => `Sock ${index}`);
  // Adding one after the other fixes the order of the entries, on which the slice of titles below
  // relies.
  for (const title of titles) await trip.add(title);
  const listIds = [listId, ada.inbox.id];
  const search = (limit: number, shown: string[]) =>
    voxnik.globalEntries().search({ query: 'sock', listIds, limit, excludeListEntryUUIDs: shown });
  const first = await search(110, []);
  const uuids = first.listEntries.map(entry => entry.uuid);
  const last = await search(8, uuids);
  // The first search took Sock 0 to 109 and this one takes 110 to 117. Sock 118 and 119 remain, so
  // there are more results.
  expect(last).toMatchObject({ thereAreMoreResults: true });
  expect(last.listEntries.map(entry => entry.displayString)).toEqual(titles.slice(110, 118));
  expect(await loaders.LIST_ENTRIES.loadViaUUID({ listId }, { uuids })).toEqual(first.listEntries);
  // 110 uuids of 36 characters are 3960 characters, and with a separator between them already more
  // than 4000. The bound therefore fails as soon as they are all put into one address.
  expect(Math.max(...takeLines().map(line => line.length))).toBeLessThan(4000);
});

test("an organization's groups are known offline, and read anew by whoever was away", async () => {
  const { server, ada, loaders, device } = await start();
  const params = found(server, ada);
  const count = async () => (await loaders.ACCESSES_PER_ORGANIZATION.load(params)).length;
  expect(await count()).toBe(2);
  device.setOnline(false);
  // Being offline concerns the device alone, so Ada's call still reaches the server. The device
  // misses the news of it, keeps answering 2, and has to read again once it is back.
  await ada.call('POST organizations/:organizationId/groups', { params, body: { name: 'Sales' } });
  expect(await count()).toBe(2);
  device.setOnline(true);
  expect(await count()).toBe(3);
});

test('a reminder that one reader happens upon is told to all', async () => {
  const { voxnik, ada, listId, pack } = await start();
  // The first read gives the device a state to compare with. The second one can then tell the new
  // reminder from those already known and pass it to the subscriber.
  await voxnik.reminders().load();
  const told = vi.fn();
  voxnik.reminders().subscribe(told);
  const reminders = [{ listId, entryId: pack.id, alarmDate: '2099-01-01T00:00:00.000Z' }];
  const added = await ada.call('POST users/me/reminders', { body: { reminders } });
  await voxnik.reminders().load();
  expect(told).toHaveBeenCalledWith({ added });
});

test('fields are asked for once while their room is held, until five minutes after the last read', async () => {
  const { loaders, context, trip, listId, clock, takeLines } = await start();
  const requestsAfter = async (milliseconds: number) => {
    await clock.advance(milliseconds);
    await loaders.LIST_ELEMENTS.load({ listId });
    return takeLines().filter(line => line.endsWith('elements')).length;
  };
  // A read at 299 seconds is still within the five minutes and starts them anew. The third read
  // comes 598 seconds after the only request so far, yet 299 after the read before it, and so
  // needs no request. The fourth waits the full 300 seconds and asks again.
  const waits = [0, 299_000, 299_000, 300_000];
  const counts = [];
  // The reads must run in turn, since each wait counts from the read before it.
  for (const wait of waits) counts.push(await requestsAfter(wait));
  expect(counts).toEqual([1, 0, 0, 1]);
  await clock.advance(300_000);
  expect(context.socket.isRoomActive(rooms.listElements(trip.list.uuid))).toBe(false);
});

test('the view to open is the named one, else the last used; a missing type is left to the server', async () => {
  const { loaders, listId, device, takeRequests } = await start({ keptOffline: true });
  const open = (wish: Parameters<Loaders['VIEWS']['loadPreferred']>[1]) =>
    loaders.VIEWS.loadPreferred({ listId }, wish);
  const board = await open({ ...listView, viewType: viewTypes.KANBAN });
  const list = await open(listView);
  expect([board.type, list.type]).toEqual([viewTypes.KANBAN, viewTypes.LIST]);
  // The server is told which view was opened last. The view is returned without waiting for that
  // request, hence the polling.
  await expect.poll(() => takeRequests().at(-1)?.body).toEqual({ viewId: list.id });

  device.setOnline(false);
  expect(await open({ viewType: 'any' })).toEqual(list);
  // A named view wins over the one last used, and opening it makes it the last used. That is why
  // the empty wish below gives the board and no longer the list.
  expect(await open({ viewType: 'any', similarViewAllId: board.shortId })).toEqual(board);
  expect(await open({})).toEqual(board);
  await expect(open({ ...listView, viewType: viewTypes.TABLE })).rejects.toThrow('Failed to fetch');
});

test('a held view that the address names opens at once, and goes when the server says that it was deleted', async () => {
  const { loaders, voxnik, context, ada, listId } = await start();
  const params = { listAllId: listId };
  const board = await ada.call('POST users/me/lists/:listAllId/views', { params, body: { type: viewTypes.KANBAN } });
  // Reads the views before the renaming, so that the device holds the board under its old name.
  // Otherwise there would be nothing outdated to open.
  const [list] = await loaders.VIEWS.load({ listId });
  const open = () => loaders.VIEWS.loadPreferred({ listId }, { viewType: 'any', similarViewAllId: board.shortId });
  await ada.call('PUT lists/:listAllId/views/:viewAllId', {
    params: { ...params, viewAllId: board.id },
    body: { name: 'Plan' },
  });
  const newer = vi.fn();
  voxnik.listView({ listId, uuid: board.uuid }).subscribe(newer);
  expect(await open()).toMatchObject({ uuid: board.uuid, name: board.name });
  // The old name was returned at once. The new one reaches the subscriber afterwards, from a
  // request that the opening did not wait for.
  await expect.poll(() => newer.mock.lastCall?.[0]).toMatchObject({ name: 'Plan' });

  await ada.call('DELETE lists/:listAllId/views/:viewAllId', { params: { ...params, viewAllId: board.id } });
  // The first opening after the deletion still gives the held board. The server's answer then
  // removes it from the data, and the next opening falls back to the remaining list view.
  expect(await open()).toMatchObject({ uuid: board.uuid });
  await expect.poll(() => context.data.views(listId).all()).toMatchObject([{ uuid: list!.uuid }]);
  expect(await open()).toMatchObject({ uuid: list!.uuid });
});

test('a filter that the copy lacks is asked for; one that is gone is asked for once, and offline none', async () => {
  const { voxnik, context, ada, listId, device, takeLines } = await start({ keptOffline: true });
  const params = { listAllId: listId };
  const add = (name: string) => ada.call('POST users/me/lists/:listAllId/filters', { params, body: { name } });
  const [kept, gone] = [await add('Kept'), await add('Gone')];
  await ada.call('DELETE lists/:listAllId/filters/:filterAllId', { params: { ...params, filterAllId: gone.id } });
  const { load, loadById } = voxnik.listFilters({ listId });

  // Both filters were made after the copy and no synchronization followed, so the copy knows
  // neither. Asking for one by its id also stores it, as the next `load` shows.
  expect(await load()).toEqual([]);
  expect(await loadById({ id: kept.id })).toEqual(kept);
  expect(await load()).toEqual([kept]);
  takeLines();
  for (let opening = 0; opening < 2; opening++) expect(await loadById({ id: gone.id })).toBeNull();
  // Two openings cost one request: the device remembers that the server did not know the filter.
  expect(takeLines()).toHaveLength(1);

  await context.write(draft => draft.filters(listId).replace([]));
  device.setOnline(false);
  await voxnik.checkConnection();
  takeLines();
  // Online, a filter that is gone gives null. Offline the device cannot know whether it exists, so
  // it rejects, and does so without trying a request.
  await expect(loadById({ id: kept.id })).rejects.toMatchObject({ code: VoxnikErrorCodes.NOT_FOUND.code });
  expect(takeLines()).toEqual([]);
});

test('the stored user answers at once; an ended session then loses its token and keeps its changes', async () => {
  const { voxnik, loaders, context, ada, trip, pack, intercept } = await start({ keptOffline: true });
  // Holds back everything but reads, so that the update below is still in the queue when the
  // session ends.
  intercept(({ line }, passOn) => (line.startsWith('GET') ? passOn() : new Promise(() => {})));
  await voxnik.dispatch(voxnik.entry(pack).update({ [trip.titleKey]: 'Pack light' }));
  await ada.call('PUT users/me/changeProfile', { body: { fullname: 'Ada L.' } });
  // Compares just the id, because the stored name is outdated at this moment and the new one
  // arrives in the background.
  expect(await loaders.CURRENT_USER.load({})).toMatchObject({ id: ada.id });
  await expect.poll(() => context.data.currentUser.get()?.fullname).toBe('Ada L.');

  await ada.call('POST auth/logout', { body: {} });
  await loaders.CURRENT_USER.load({});
  await expect.poll(() => context.data.accessToken.get()).toBeNull();
  // The update was not sent yet. Clearing the queue together with the token would lose what the
  // user wrote.
  expect(context.getQueue()).toHaveLength(1);
});
