/*
 * Runs the list, folder and tag routes against a test server and checks answers, pushes and stored
 * rows. Each test asks for a server of its own, registers its people and acts through their
 * clients: `call` gives the answer, `outcome` gives 'ok' or the code of a refusal. The steps of a
 * test build on each other, so their order matters. Listeners are started before the changes whose
 * pushes they should catch. Some checks read the tables directly through the server's context.
 */
import { expect, test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { getTaskData } from '@/shared/entries/getTaskData';
import { taskTagsOf } from '@/shared/entries/taskTagsOf';
import type { Element } from '@/shared/records/element';
import { newUuid } from '@/shared/uuid';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';
import { elements } from './tables';

test('a list goes to the trash, comes back even when its folder is gone, and is deleted only from there', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const folder = await ann.call('POST workspaces', { body: { name: 'Work' } });
  const list = await ann.createList('Plans', folder.id);
  // One set of parameters serves routes with different paths. The list goes by its uuid here and
  // the folder by its short id, while other tests pass numeric ids.
  const params = { listAllId: list.uuid, workspaceAllId: folder.shortId };
  const listener = ann.listen();
  // The list is not in the trash yet, so deleting it for good is refused with C1, the code for a
  // bad request.
  expect(await ann.outcome('DELETE deprecated-lists/:listAllId', { params })).toBe('C1');

  await ann.call('DELETE lists/:listAllId', { params });
  // A list in the trash answers with C10, one deleted for good with C2 further down, so a caller
  // can tell the two apart.
  expect(await ann.outcome('GET lists/:listAllId', { params })).toBe('C10');
  expect(await ann.call('GET workspaces/:workspaceAllId/deprecated-lists', { params })).toMatchObject([
    { id: list.id },
  ]);
  await ann.call('PUT deprecated-lists/:listAllId/restore', { params });
  // Deleting the folder takes its list to the trash as well, which is why the list can be restored
  // a second time. The folder is no longer live then, so the list comes back in Ann's default
  // folder.
  expect((await ann.call('DELETE workspaces/:workspaceAllId', { params })).deprecated_at).not.toBeNull();
  expect(await ann.call('PUT deprecated-lists/:listAllId/restore', { params })).toMatchObject({
    workspaceId: ann.folder.id,
  });
  // For a device, trashing is a 'delete' and restoring a 'create'. The four are the first
  // trashing, the first restoring, the deletion of the folder and the return to the default
  // folder.
  expect(listener.takePushes('lists').map(push => push.action)).toEqual(['delete', 'create', 'delete', 'create']);

  await ann.call('DELETE lists/:listAllId', { params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params });
  expect(await ann.outcome('GET lists/:listAllId', { params })).toBe('C2');
  // The fields must go with the list, or rows that belong to no list would stay behind.
  expect(elements(server.context).count({ listId: list.id })).toBe(0);
});

test('the Inbox and the default folder stay where and whose they are', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { id: targetWorkspaceAllId } = await ann.call('POST workspaces', { body: { name: 'Work' } });
  // The requests below share these parameters and the body. Bob and the folder 'Work' exist, so no
  // refusal can be due to a missing target.
  const params = { listAllId: ann.inbox.id, workspaceAllId: ann.folder.id, userAllId: bob.id, targetWorkspaceAllId };
  // Taking this tag off is refused as soon as it is read, before any right to the list is asked
  // for.
  const body = { resourceTags: [{ resourceType: 'List', listId: ann.inbox.id, tag: 'inbox' }] };

  for (const name of [
    'DELETE lists/:listAllId',
    'PUT lists/:listAllId/move/:targetWorkspaceAllId',
    'PUT lists/:listAllId/owner/:userAllId',
    'DELETE workspaces/:workspaceAllId',
    'PUT workspaces/:workspaceAllId/owner/:userAllId',
    'DELETE users/me/resource-tags',
  ] as const)
    expect(await ann.outcome(name, { params, body }), name).toBe('C1');
});

test('lists are sorted below their anchor, and moved only into folders where one may make lists', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const { id: workspaceAllId } = await ann.call('POST workspaces', { body: { name: 'Work' } });
  const [a, b] = [await ann.createList('A', workspaceAllId), await ann.createList('B', workspaceAllId)];
  const c = await ann.createList('C');
  const params = { workspaceAllId };
  // Joins each list's number and name, so '1B,2A' checks order and numbering in one go.
  const order = async () =>
    (await ann.call('GET workspaces/:workspaceAllId/lists', { params })).map(list => list.sortOrder + list.name).join();
  const move = (targetWorkspaceAllId: number, body?: object) =>
    ann.outcome('PUT lists/:listAllId/move/:targetWorkspaceAllId', {
      params: { listAllId: c.id, targetWorkspaceAllId },
      body,
    });
  const listener = ann.listen();

  // -1 means that no list is above, so B goes first and A is renumbered from 1 to 2.
  await ann.call('PUT workspaces/:workspaceAllId/lists/sort', { params, body: { toSortId: b.id, beforeAnchorId: -1 } });
  expect(await order()).toBe('1B,2A');
  // The sort push comes last, after those for lists that were merely renumbered. It has the anchor
  // twice, at the top and in `sortData`.
  expect(listener.takePushes('lists').at(-1)).toMatchObject({
    action: 'sort',
    beforeAnchorId: -1,
    sortData: { beforeAnchorId: -1 },
  });
  // Ann has no role in Bob's folder and gets C2, as for a list that was deleted.
  expect(await move(bob.folder.id)).toBe('C2');
  // Without an anchor C takes the next number in the folder, 3.
  await move(workspaceAllId);
  expect(await order()).toBe('1B,2A,3C');
  // A move within the same folder works as well: C goes below B, and A slides from 2 to 3.
  await move(workspaceAllId, { beforeAnchorId: b.id });
  expect(await order()).toBe('1B,2C,3A');
  // Bob's Inbox is not in this folder, so as an anchor it counts as gone: A goes first, and
  // nothing is refused.
  const belowGone = { toSortId: a.id, beforeAnchorId: bob.inbox.id };
  await ann.call('PUT workspaces/:workspaceAllId/lists/sort', { params, body: belowGone });
  expect(await order()).toBe('1A,2B,3C');
  // As the list to be sorted, the same foreign id is refused instead.
  const foreign = { toSortId: bob.inbox.id, beforeAnchorId: a.id };
  expect(await ann.outcome('PUT workspaces/:workspaceAllId/lists/sort', { params, body: foreign })).toBe('C2');
});

test('visitors see a published list without its secret addresses, and nothing of what surrounds it', async () => {
  const server = await useTestServer();
  const [ann, eve] = [await server.register('Ann'), await server.register('Eve')];
  const params = { listAllId: (await ann.createList('Plans')).shortId, workspaceAllId: ann.folder.id };
  // Of the three settings saved below, this is the one that a visitor gets to see.
  const colorfulEntries = { categoriesElementUuid: newUuid() };
  await ann.call('PUT lists/:listAllId', {
    params,
    body: {
      settings: { iCalLink: { hash: newUuid() }, unknown: { token: 'secret' }, colorfulEntries },
    },
  });
  await ann.call('PUT lists/:listAllId/publish', { params });

  const list = await server.guest.call('GET lists/:listAllId', { params });
  expect(list.settings).toEqual({ colorfulEntries });
  // Compared as a whole: the folder gives the guest just the published list, in the same reduced
  // form as when it is read alone.
  expect(await server.guest.call('GET workspaces/:workspaceAllId/lists', { params })).toEqual([list]);

  await ann.call('PUT workspaces/:workspaceAllId', { params, body: { description: 'For the board' } });
  // Having an account makes no difference. Eve has no role here and sees as little of the
  // description as a guest does.
  for (const [reader, description] of [
    [server.guest, null],
    [eve, null],
    [ann, 'For the board'],
  ] as const)
    expect(await reader.call('GET workspaces/:workspaceAllId', { params })).toMatchObject({ description });
});

test('an add-on is stored only as its feature can trust it', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const params = { listAllId: ann.inbox.id };
  // With 26 characters this is long enough to be accepted. The refused cases that use it must
  // therefore fail by their other value.
  const hash = '0123456789abcdefghijklmnop';
  const save = (settings: object) => ann.outcome('PUT lists/:listAllId', { params, body: { settings } });
  for (const refused of [
    { iCalLink: { hash: '1' } },
    { iCalLink: true },
    { emailToList: { hash: 'short' } },
    { emailToList: { hash, position: 'middle' } },
    { emailToList: { hash, elementIds: { subject: 'x' } } },
    { colorfulEntries: { categoriesElementUuid: 4 } },
  ])
    expect(await save(refused), JSON.stringify(refused)).toBe('C1');
  // In `elementIds` a number or null is accepted, where the text 'x' was refused above.
  const emailToList = { hash, position: 'top', elementIds: { subject: 4, sender: null } };
  // An add-on of null is stored as null, and the unknown `calendarSync` is dropped without a
  // refusal.
  expect(await save({ emailToList, iCalLink: null, calendarSync: { provider: 'mine' } })).toBe('ok');
  expect((await ann.call('GET lists/:listAllId', { params })).settings).toEqual({ emailToList, iCalLink: null });
});

test('the secret of the address for mails is for those who may add tasks, also in pushes', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const list = await ann.createList('Plans');
  const params = { listAllId: list.id };
  // Two different hashes, one set before Bob joins and one while he may only read, so that a leak
  // of either can be found.
  const [hash, newHash] = ['0123456789abcdefghijklmnop', 'ponmlkjihgfedcba9876543210'];
  const setHash = (value: string) =>
    ann.call('PUT lists/:listAllId', { params, body: { settings: { emailToList: { hash: value } } } });
  await setHash(hash);
  // Gives the search below an entry to find. An empty result would prove nothing.
  await (await openList(ann, list)).add('Tea');
  // Listens before the list is shared, so that the pushes of the sharing and of the new hash are
  // both caught.
  const device = bob.listen();
  const { access } = await ann.share(list, bob, 'readOnlyListUser');
  await setHash(newHash);
  // A reader still sees that the add-on is there. `toMatchObject` would let a hash pass here, so
  // the search through all answers below is what rules it out.
  expect(await bob.call('GET lists/:listAllId', { params })).toMatchObject({ settings: { emailToList: {} } });
  const answers = [
    await bob.call('GET users/me/workspacesWithLists'),
    await bob.call('POST users/me/subscriptions/lists/:listAllId', { params }),
    await bob.call('GET users/me/subscriptions'),
    await bob.call('GET entries/search', { query: { query: '' } }),
  ];
  // Everything is searched as one text, so a hash is found at whatever depth it sits. `take` also
  // empties the listener, so the last check sees only what the new role brings.
  expect(JSON.stringify([device.take(), answers])).not.toMatch(new RegExp(`${hash}|${newHash}`));

  await ann.call('PUT lists/:listAllId/accesses/:accessAllId', {
    params: { ...params, accessAllId: access.id },
    body: { roleId: 'listUser' },
  });
  // The higher role brings exactly one push of the list, now with the current hash.
  expect(device.takePushes('lists')).toMatchObject([{ data: { settings: { emailToList: { hash: newHash } } } }]);
});

test("another app's list is connected and disconnected by tags, all of them or none", async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  // The same account in another app. Tags are kept apart by app type.
  const base = server.callerWith(ann.token, 'base');
  const { id: listId } = await ann.createList('Plans');
  // Reads the table on each call, so that later checks see what the requests in between have
  // changed.
  const stage = () => elements(server.context).all({ listId })[1]!;
  const label = () => stage().elementData.predefinedCategories![0]!;
  const resourceTags = [
    { resourceType: 'List', tag: 'tasks', listId },
    { resourceType: 'ListElement', tag: 'stage', listId, elementId: stage().id },
    { resourceType: 'Category', tag: 'todo', listId, elementId: stage().id, categoryId: label().id },
  ];
  // List, field and label each have one tag from their creation, which `slice(1)` leaves out.
  const addedTags = async () =>
    [await ann.call('GET lists/:listAllId', { params: { listAllId: listId } }), stage(), label()].flatMap(each =>
      each.resourceTags.slice(1),
    );

  // One tag of four points to a list of Bob's. The whole request must fail, and the three good
  // tags must leave no trace.
  const foreign = { resourceType: 'List', tag: 'tasks', listId: bob.inbox.id };
  expect(
    await base.outcome('POST users/me/resource-tags', { body: { resourceTags: [...resourceTags, foreign] } }),
  ).toBe('C2');
  expect(await addedTags()).toEqual([]);
  // Sent twice, because a repeated request must not add the same tag again.
  for (const _ of [1, 2]) await base.call('POST users/me/resource-tags', { body: { resourceTags } });
  expect(await addedTags()).toEqual(
    resourceTags.map(({ tag }) => ({ appType: 'base', tag, isOwner: false, created_by: ann.id })),
  );
  await base.call('DELETE users/me/resource-tags', { body: { resourceTags } });
  expect(await addedTags()).toEqual([]);
});

test("whoever makes another field or label a task's state takes that from the former one, in one app alone", async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const base = server.callerWith(ann.token, 'base');
  const params = { listAllId: (await ann.createList('Plans')).id };
  const elementcategory = elementCategoryByName('Categories').id;
  const elementData = { predefinedCategories: [{ name: 'Now' }, { name: 'Later' }] };
  await ann.call('POST lists/:listAllId/elements', { params, body: [{ name: 'Phase', elementcategory, elementData }] });

  const fields = () => elements(server.context).all({ listId: params.listAllId });
  // The new list already has fields of its own. The second of them is used here, and 'Phase' is
  // the last because it was made last.
  const [, stage, ...others] = fields();
  const phase = others.at(-1)!;
  const use = (field: Element, todo: number, done: number) => {
    const labels = field.elementData.predefinedCategories!;
    return base.call('POST users/me/resource-tags', {
      body: { resourceTags: taskTagsOf(field, labels[todo]!, labels[done]!) },
    });
  };
  const tasksIn = async (appType: string) => {
    const list = await ann.call('GET lists/:listAllId', { params });
    const held = getTaskData({ list, listElements: fields(), appType });
    return [held?.listElement, held?.todo, held?.done].map(each => each?.name);
  };

  // Kept to show at the end that requests from the base app leave the to-do app's tags alone.
  const inTodos = await tasksIn('todos');
  await use(stage!, 0, 1);
  await use(phase, 0, 1);
  await use(phase, 1, 0);
  expect(await tasksIn('base')).toEqual(['Phase', 'Later', 'Now']);
  expect(await tasksIn('todos')).toEqual(inTodos);
});

test('the colour of an icon is a colour: others style their pages with it', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const save = (iconColor: string | null) =>
    ann.outcome('PUT lists/:listAllId', { params: { listAllId: ann.inbox.id }, body: { iconColor } });
  // This text would end the declaration of the colour and open a rule of its own, so it is not
  // enough to check that the value is text.
  expect(await save('red;} * { background: url(//elsewhere)')).toBe('C1');
  for (const iconColor of ['#1670e0', null]) expect(await save(iconColor)).toBe('ok');
});
