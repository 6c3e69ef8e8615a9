/*
 * Copies lists and folders through the clone routes of a test server and checks that the copies
 * stand on their own: references, files, filters, views, links and recurrence must lead into the
 * copy and not back to its source. Small cases wait for the answer and then read the copy through
 * the API. The cases with large or long content leave the request running, poll the tables through
 * server.context to catch the copy halfway, and look at it there, kill the server or throw the
 * copy away.
 */
import { expect, test } from 'vitest';
import { getTaskData } from '@/shared/entries/getTaskData';
import { valueKey, valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { change } from '../core/change';
import { stamp } from '../core/stamp';
import { entriesOf } from '../entries/HeldEntries';
import { kill, largeList, taskCount, until } from '../entries/testing/largeList';
import { type OpenList, openList } from '../entries/testing/openList';
import { addWithFile, formWith } from '../files/testing/upload';
import { updateList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { useTestServer } from '../testing/useTestServer';
import { listViews } from '../views/viewChanges';

// Fills the inbox with things that name others by id or uuid, copies it together with Shops, and
// then checks where these names lead in the copy.
test('a copied folder hangs together by itself, without the original’s secrets', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [inbox, shops] = [await openList(ann), await openList(ann, 'Shops')];
  const steps = await inbox.addField('Subentries', 'Steps');
  const where = await inbox.addField('References', 'Where', { elementData: { childListUUID: shops.list.uuid } });
  // Child starts as done, so that the filter on the done category has exactly one entry to find
  // later.
  const [market, child] = [await shops.add('Market'), await inbox.add('Child', inbox.done)];
  // Child is referred to within the list and Market across lists, so both kinds of reference have
  // to be led to copies.
  await inbox.add('Parent', {
    [valueKey(steps, 'references')]: [child.uuid],
    [valueKey(where, 'references')]: [market.uuid],
  });
  await addWithFile(ann, inbox, formWith('words', 'note.txt'));
  // Must not come along: the copy is expected to hold Child, Parent and the entry with the file,
  // and no others.
  await inbox.trash(await inbox.add('Trashed'));
  const { params } = inbox;
  // The hash in iCalLink stands for the secrets. The other settings are sent along with it, and
  // the copy may keep only those on tasks.
  await ann.call('PUT lists/:listAllId', {
    params,
    body: { settings: { ...inbox.list.settings, iCalLink: { hash: newUuid() } } },
  });
  // The term names the stage field and its done category by ids of the inbox. Both have to be
  // replaced in the copy, or the copied filter could not find Child there.
  const term = { elementId: inbox.tagged('stage').id, modus: 'equals', filterCategories: Object.values(inbox.done)[0] };
  const filter = await ann.call('POST users/me/lists/:listAllId/filters', {
    params,
    body: { filterTree: { AND: { TERMS: [term] } } },
  });
  // These settings refer to the filter by id in a value and to the field by uuid in a key, so a
  // translation of values alone would not be enough.
  await ann.call('POST users/me/lists/:listAllId/views', {
    params,
    body: { type: 0, settings: { filterId: filter.id, [where.uuid]: { width: 1 } } },
  });

  // Listening starts before the request, since the first push about the copy is sent while it is
  // still being built.
  const [uuid, listener] = [newUuid(), ann.listen()];
  const lists = [
    { oldListId: inbox.list.id, name: 'Copy', uuid, isBuilding: true },
    { oldListId: shops.list.id, name: 'Shops' },
  ];
  await ann.call('POST clone/workspace/:workspaceAllId', {
    params: { workspaceAllId: ann.folder.id },
    body: { name: 'Twin', lists },
  });
  // Shops is copied by the same request, so the pushes are narrowed down to the list with the
  // chosen uuid.
  const pushed = listener.takePushes('lists').flatMap(({ data }) => (data.uuid === uuid ? data : []));
  // One push shows the list as under construction and the next as finished; a third would fail
  // here too.
  expect(pushed.map(list => list.isBuilding)).toEqual([true, false]);

  const copy = await openList(ann, pushed[1]);
  // Steps and Where were added last, and the copy keeps the order of fields, so they are its last
  // two.
  const [ownSteps, ownWhere] = (await copy.fields()).slice(-2);
  const [ownChild, parent, withFile, ...others] = await copy.entries();
  expect(others).toEqual([]);
  expect(copy.list.resourceTags).toMatchObject([{ tag: 'list' }]);
  // An exact comparison, so that a leftover iCalLink fails. The ids inside must be those of the
  // copy's own stage field and done category.
  expect(copy.list.settings).toEqual({
    tasks: expect.objectContaining({ listElementId: copy.tagged('stage').id, doneId: Object.values(copy.done)[0]![0] }),
  });
  // Only Parent was given the reference; the way back from Child is checked here, and it must name
  // the copied parent.
  expect(valueOf(ownChild!, ownSteps!, 'parents')).toEqual([parent!.uuid]);
  // Shops was copied in the same request, so the field has to point at that copy and no longer at
  // the original.
  expect(ownWhere!.elementData.childList?.id).not.toBe(shops.list.id);
  expect(valueOf(parent!, ownWhere!, 'references_sort')).toMatchObject([
    { displayString: 'Market', listId: ownWhere!.elementData.childList?.id },
  ]);
  expect(valueOf(withFile!, copy.tagged('files'), 'filesData')).toMatchObject([{ listId: copy.list.id }]);
  // The file in the inbox must still belong to the inbox: copying may not move it over.
  expect(valueOf((await inbox.entries()).at(-1)!, inbox.tagged('files'), 'filesData')).toMatchObject([
    { listId: inbox.list.id },
  ]);

  const [ownFilter] = await ann.call('GET users/me/lists/:listAllId/filters', { params: copy.params });
  // The view made above is the second one; the first is skipped.
  const [, view] = await ann.call('GET users/me/lists/:listAllId/views', { params: copy.params });
  expect(await copy.titles({ filter: ownFilter!.filterTree })).toEqual(['Child']);
  expect(view!.settings).toEqual({ filterId: ownFilter!.id, [ownWhere!.uuid]: { width: 1 } });
  // A new entry gets the open state in the copy's own ids, which shows that its defaults were
  // translated as well.
  expect(await copy.add('New')).toMatchObject(copy.open);
});

// Writes one text with many forms of links, puts it into a note and a start page, and compares
// both copies with the text as it should read afterwards.
test('in a copied folder, links in texts and on a wiki’s start page lead to the copies', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [home, shops] = [await openList(ann), await openList(ann, 'Shops')];
  const elsewhere = await openList(ann, 'Elsewhere');
  const [page, trashed, leaving] = [await home.add('Page'), await home.add('Trashed'), await home.add('Market')];
  await home.trash(trashed);
  // Moving gives Market a place in Shops, while links to its old place in Home may still be
  // around. Such a link has to end at the copy in Shops.
  const market = await home.move(leaving, shops);
  const erased = await home.add('Bakery');
  await home.move(erased, shops);
  // Bakery has moved to Shops and is then erased from Home, so a link with Home's short id and the
  // entry's uuid must still find it in Shops.
  await home.erase(erased);

  const place = (list: OpenList, { shortId }: { shortId: string }) => `${list.list.shortId}/${shortId}`;
  // The unknown uuid is drawn once out here, so that the original and the expected text contain
  // the same one.
  const [left, strange] = [place(home, leaving), `${home.list.shortId}/${newUuid()}`];
  // Builds both the original and the expected text, so they differ just in the arguments. The
  // lines that stay take their ids from the originals in either case. Full-width punctuation ends
  // a link, but two links joined by a plain comma stay as they are, although the same link
  // standing alone is led to the copy. Left out, pageByUuid equals page: a link that named the
  // page by uuid comes out with the short id.
  const textWith = (
    page: string,
    shop: string,
    market: string,
    bakery: string,
    movedMarket = market,
    pageByUuid = page,
  ) =>
    [
      `http://localhost:3000/i/${bakery}`,
      `http://localhost:3000/i/${pageByUuid}。见http://localhost:3000/i/${page}，以及http://localhost:3000/i/${market}…`,
      `<a title="x" href="http://localhost:3000/i/${page}/page?v=V&amp;hide=x">http://127.0.0.1:3000/i/${page}.</a>`,
      `[Shops](http://base.localhost:3000/c/${shop}/shops), http://public.localhost:3000/c/${shop}`,
      `http://localhost:3000/calendar/i/${market} ${movedMarket}`,
      `http://localhost:3000/collections/${page.replace('/', '/entries/')}`,
      // These stay.
      `http://localhost:3000/i/${home.list.shortId}/${trashed.shortId} http://localhost:3000/c/${elsewhere.list.shortId}`,
      `http://localhost:3000/i/${strange} http://localhost:3000/i/${left},http://localhost:3000/i/${left}`,
      `/c/${shops.list.shortId} https://example.com/c/${shops.list.shortId}`,
      `https://example.com/?to=http://localhost:3000/c/${shops.list.shortId}`,
      `http://localhost:3000/api/v1/lists/${home.list.shortId}/files/7`,
    ].join('\n');
  const text = textWith(
    place(home, page),
    shops.list.shortId,
    place(shops, market),
    `${home.list.shortId}/${erased.uuid}`,
    `http://localhost:3000/i/${left}`,
    `${home.list.shortId}/${page.uuid}`,
  );
  await home.update(page, { [valueKey(home.tagged('notes'), 'text')]: text });
  const settings = { mainTextData: { text, textType: 'markdown' } };
  await ann.call('POST users/me/lists/:listAllId/views', { params: home.params, body: { type: 13, settings } });

  // Home comes first although its text links into Shops, so links must also come out right when
  // they lead to a list named later. The uuids are chosen here to find the copies again.
  const lists = [home, shops].map(({ list }) => ({ oldListId: list.id, name: list.name, uuid: newUuid() }));
  await ann.call('POST clone/workspace/:workspaceAllId', {
    params: { workspaceAllId: ann.folder.id },
    body: { name: 'Twin', lists },
  });
  const workspaces = await ann.call('GET users/me/workspacesWithLists');
  const copyOf = ({ uuid }: { uuid: string }) =>
    openList(
      ann,
      workspaces.flatMap(folder => folder.lists).find(list => list.uuid === uuid)!,
    );
  const [ownHome, ownShops] = [await copyOf(lists[0]!), await copyOf(lists[1]!)];
  // Home's copy begins with Page, as Trashed is left out and Market and Bakery have moved; those
  // two are found in the copy of Shops.
  const [[ownPage], [ownMarket, ownBakery]] = [await ownHome.entries(), await ownShops.entries()];
  const ownPlace = place(ownShops, ownMarket!);
  const expected = textWith(
    place(ownHome, ownPage!),
    ownShops.list.shortId,
    ownPlace,
    place(ownShops, ownBakery!),
    `http://localhost:3000/i/${ownPlace}`,
  );
  // The whole text is compared, so a changed character around a link or in a line that should stay
  // fails as well.
  expect(valueOf(ownPage!, ownHome.tagged('notes'), 'text')).toBe(expected);
  const views = await ann.call('GET users/me/lists/:listAllId/views', { params: ownHome.params });
  expect(views.at(-1)!.settings).toEqual({ mainTextData: { text: expected, textType: 'markdown' } });
});

// Bob watches a shared folder while Ann copies her own folder into it.
test('whoever shares a folder hears once of each list that is copied into it', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await ann.createList('Shops');
  const team = await ann.call('POST workspaces', { body: { name: 'Team' } });
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: team.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  const heard = bob.listen();
  // What has come in up to now is dropped, so that the pushes taken later stem from the copying.
  heard.take();
  await ann.call('POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId', {
    params: { sourceWorkspaceAllId: ann.folder.id, workspaceAllId: team.id },
    body: {},
  });
  const created = heard.takePushes('lists').filter(({ action }) => action === 'create');
  const names = (await ann.call('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId: team.id } })).map(
    ({ name }) => name,
  );
  // Ann's folder held the list she began with and Shops, which makes two.
  expect(names).toHaveLength(2);
  // Comparing the full arrays catches a list that is announced twice or not at all, and one out of
  // order.
  expect(created.map(({ data }) => data!.name)).toEqual(names);
});

// Copies a list whose task has already been repeated once, then goes on in the copy and checks
// that the original does not move with it.
test('a copied list repeats by itself from where its original stood, and keeps its columns', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  // 23:00 UTC on 1 March is midnight on 2 March in Berlin, the day on which the rule below starts.
  const first = await home.add('Water', { [valueKey(home.tagged('dueDate'), 'date')]: '2026-03-01T23:00:00.000Z' });
  await ann.call('POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules', {
    params: { ...home.at(first), ...home.atField(home.tagged('dueDate')) },
    body: { type: 'task', frequency: 'DAILY', interval: 1, dateTimeStart: '2026-03-02', timezone: 'Europe/Berlin' },
  });
  // Finishing the first occurrence brings forth the second, so the copy is taken with 1 and 2 in
  // it.
  await home.update(first, home.done);
  // Moves the done category to the front, an order of columns the copy has to take over with its
  // own ids.
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/kanbanSort', {
    params: home.atField(home.tagged('stage')),
    body: { toSortId: Object.values(home.done)[0]!, beforeAnchorId: -1 },
  });

  const params = { ...home.params, targetWorkspaceAllId: ann.folder.id };
  const body = { name: 'Copy' };
  const copy = await openList(
    ann,
    await ann.call('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', { params, body }),
  );
  // Opening each entry first makes finishing it a real change, also for the one that was done
  // already. The entries are read once, so the occurrence that arises on the way stays open.
  // Finishing 1 again adds nothing, as 2 exists; finishing 2 adds 3. Home must stay at 1 and 2.
  for (const entry of await copy.entries()) for (const state of [copy.open, copy.done]) await copy.update(entry, state);
  const positions = async (list: OpenList) => (await list.entries()).map(entry => entry.occurrence?.sequence).sort();
  expect([await positions(home), await positions(copy)]).toEqual([
    [1, 2],
    [1, 2, 3],
  ]);
  const [order] = await ann.call('POST lists/:listAllId/category-sort-orders', { params: copy.params });
  expect(order!.sortedCategoryIds[0]).toEqual(Object.values(copy.done)[0]);
});

// Covers who may use what as a template: a guest may look, Ann may copy, and a stranger's list is
// refused even when it is published.
test('anybody may look at a template and use it, but not copy a stranger’s list as one', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { templates } = await server.guest.call('GET templates');
  expect((await ann.call('GET templates')).templates).toEqual(templates);
  const source = templates.find(template => template.listToClone)!.listToClone!;
  const preview = await server.guest.call('POST lists/:listAllId/entries/filter', {
    params: { listAllId: source.shortId },
    body: {},
  });

  const use = (sourceListAllId: number) =>
    ann.call('POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId', {
      params: { sourceListAllId, workspaceAllId: ann.folder.id },
      body: { name: 'Mine' },
    });
  const mine = await openList(ann, await use(source.id));
  // The source can be seen by everybody, but its copy is private and belongs to the one who used
  // it.
  expect(mine.list).toMatchObject({ isPublic: false, created_by: ann.id });
  expect(await mine.titles()).toEqual(preview.map(entry => entry.displayString));
  // Being published lets others see the list, yet it must not be enough to copy it through the
  // template route.
  await bob.call('PUT lists/:listAllId/publish', { params: { listAllId: bob.inbox.id } });
  await expect(use(bob.inbox.id)).rejects.toMatchObject({ code: 'C2' });

  const sourceWorkspaceAllId = templates.find(template => template.workspaceToClone)!.workspaceToClone!.id;
  const useAll = () =>
    ann.call('POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId', {
      params,
      body,
    });
  // Declared after useAll, which reads them only when it is called below. Both calls share one
  // uuid and so count as the same request repeated.
  const [params, body] = [{ sourceWorkspaceAllId, workspaceAllId: ann.folder.id }, { uuid: newUuid() }];
  await useAll();
  await useAll();
  // The list Ann began with and Mine make two, so the template folder adds three. Had the repeated
  // request copied again, there would be eight.
  expect((await ann.call('GET users/me/workspacesWithLists'))[0]!.lists).toHaveLength(5);
});

// Uses a template as a user of the base app, whose copy must be recognized as a task list there
// and keep what the template has beyond that.
test('in the general app a template’s copy is that app’s task list, with its further fields and views', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const { templates } = await ann.call('GET templates');
  const params = {
    sourceListAllId: templates.find(({ name }) => name === 'Renovation budget')!.listToClone!.id,
    workspaceAllId: ann.folder.id,
  };
  const body = { name: 'Flat', uuid: newUuid() };
  const use = () => ann.call('POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId', { params, body });
  const list = await use();
  // The second request carries the same uuid and gets the list already made, not another one.
  expect((await use()).id).toBe(list.id);

  const at = { params: { listAllId: list.id } };
  const listElements = await ann.call('GET lists/:listAllId/elements', at);
  expect(getTaskData({ list, listElements, appType: 'base' })).toMatchObject({ done: { name: 'Done' } });
  const tags = [list, ...listElements].flatMap(({ resourceTags }) => resourceTags);
  // A tag from a different app, or one not marked as owner, would be left in this array, on the
  // list as well as on its fields.
  expect(tags.filter(({ appType, isOwner }) => appType !== 'base' || !isOwner)).toEqual([]);

  const [kitchen] = await ann.call('GET users/me/lists/:listAllId/filters', at);
  const entries = await ann.call('POST lists/:listAllId/entries/filter', {
    ...at,
    body: { filter: kitchen!.filterTree },
  });
  const left = listElements.find(({ name }) => name === 'Left')!;
  // The copied filter has to work with the copy's ids to pick out these two entries.
  expect(entries.map(entry => valueOf(entry, left, 'value'))).toEqual([60, 150]);
});

// Kills the server between two portions and expects the work to be taken up again without another
// request.
test('the copy of a large list is finished after a kill, and hangs together', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  const steps = await home.addField('Subentries', 'Steps');
  const [first, ...others] = await home.entries({ limit: taskCount });
  const linkTo = ({ list }: OpenList, { shortId }: { shortId: string }) =>
    `http://localhost:3000/i/${list.shortId}/${shortId}`;
  // The first entry refers to the last by reference and by link. They are as far apart as
  // possible, so the two are likely to be copied in different portions.
  await home.update(first!, {
    [valueKey(steps, 'references')]: [others.at(-1)!.uuid],
    [valueKey(home.tagged('notes'), 'text')]: linkTo(home, others.at(-1)!),
  });

  const uuid = newUuid();
  // Looked up anew on each call, as the row is missing at first and changes while the copying goes
  // on.
  const made = () => lists(server.context).find(uuid);
  const copied = () => (made() ? entriesOf(server.context, made()!.id).all().length : 0);
  const clone = ann.outcome('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    params: { ...home.params, targetWorkspaceAllId: ann.folder.id },
    body: { name: 'Twin', uuid },
  });
  // At least one entry has to be there before the kill, so that it strikes a copy already begun.
  await until(() => copied() > 0);
  await kill(server);
  expect(await clone).toBe('S1');
  // The unfinished list survives the kill and is still marked as being built, which the next wait
  // relies on.
  expect(made()).toMatchObject({ isBuilding: true });

  await until(() => !made()!.isBuilding);
  const twin = await openList(ann, made()!);
  const [parent, ...rest] = await twin.entries({ limit: taskCount });
  expect(rest).toHaveLength(taskCount - 1);
  const own = (await twin.fields()).at(-1)!;
  expect(valueOf(parent!, own, 'references')).toEqual([rest.at(-1)!.uuid]);
  expect(valueOf(parent!, twin.tagged('notes'), 'text')).toBe(linkTo(twin, rest.at(-1)!));
  expect(valueOf(rest.at(-1)!, own, 'parents')).toEqual([parent!.uuid]);
  // parseInt takes the leading number of each path. With five tasks the rest would give 2, 3, 4
  // and 1: the last entry now lies below the parent, so its path begins with the parent's 1.
  expect(rest.map(entry => Number.parseInt(valueOf(entry, own, 'path')!))).toEqual([
    ...rest.slice(1).map((_, index) => index + 2),
    1,
  ]);
});

// Three entries are few, but with 900,000 characters each they are too much for one portion, so
// size has to limit a portion as well as number.
test('a list with a few long notes is copied bit by bit too, in its order', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const note = { [valueKey(home.tagged('notes'), 'text')]: 'x'.repeat(900_000) };
  const titles = ['Milk', 'Bread', 'Tea'];
  for (const title of titles) await home.add(title, note);

  const uuid = newUuid();
  const clone = ann.call('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    params: { ...home.params, targetWorkspaceAllId: ann.folder.id },
    body: { name: 'Twin', uuid },
  });
  // Yields an empty array as long as the list does not exist, so it can be polled from the start.
  const copied = () =>
    lists(server.context)
      .all({ uuid })
      .flatMap(({ id }) => entriesOf(server.context, id).all());
  await until(() => copied().length > 0);
  // Exactly one entry is in at the first sight of the copy; all three at once would mean that the
  // size was ignored.
  expect(copied()).toHaveLength(1);
  expect(await (await openList(ann, await clone)).titles()).toEqual(titles);
});

// The same limit by size for views: two start pages of 900,000 characters may not be rewritten in
// one go.
test('the links on long start pages of wikis are led to the copy page by page', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const text = `http://localhost:3000/c/${home.list.shortId} ${'x'.repeat(900_000)}`;
  const settings = { mainTextData: { text, textType: 'markdown' } };
  for (const name of ['Rules', 'Recipes'])
    await ann.call('POST users/me/lists/:listAllId/views', {
      params: home.params,
      body: { name, type: 13, settings },
    });

  const uuid = newUuid();
  const clone = ann.call('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    params: { ...home.params, targetWorkspaceAllId: ann.folder.id },
    body: { name: 'Twin', uuid },
  });
  // Counts the copy's views that already link to the copy itself. The space after the short id,
  // which the text has as well, keeps a longer id from matching.
  const led = () =>
    lists(server.context)
      .all({ uuid })
      .flatMap(({ id, shortId }) =>
        listViews(server.context)
          .all({ listId: id })
          .filter(view => JSON.stringify(view.settings).includes(`/c/${shortId} `)),
      );
  await until(() => led().length > 0);
  // One page is done and the other is still waiting; after the answer both must be.
  expect(led()).toHaveLength(1);
  await clone;
  expect(led()).toHaveLength(2);
});

// The number is how many entries must have been copied before the list is thrown away: with 0 it
// is enough that the list exists.
test.each([
  ['before its first portion', 0, false],
  ['before its first portion and a kill', 0, true],
  ['halfway', 1, false],
  ['halfway and before a kill', 1, true],
])('a copy that is thrown away %s leaves nothing behind', async (_, copied, isKilled) => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  const uuid = newUuid();
  const clone = ann.outcome('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
    params: { ...home.params, targetWorkspaceAllId: ann.folder.id },
    body: { name: 'Twin', uuid },
  });
  const made = () => lists(server.context).find(uuid);
  await until(() => !!made() && entriesOf(server.context, made()!.id).all().length >= copied);
  // At once, since a request would come after the next portion.
  change(server.context, { user: null, appType: '' }, c => updateList(c, made()!, { deprecated_at: stamp(c) }));
  if (isKilled) await kill(server);
  // Without a kill the request itself learns that its list is gone and is refused with C10; a
  // killed server ends it with S1.
  expect(await clone).toBe(isKilled ? 'S1' : 'C10');
  // The stored work has to disappear too, also after a kill, or it would be taken up again for a
  // list nobody wants.
  await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
  expect(made()).toBeUndefined();
});
