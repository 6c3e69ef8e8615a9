import { TOTP } from 'otpauth';
import { beforeEach, expect, test, vi } from 'vitest';
import { activityTypes } from '@/shared/constants/activityTypes';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { isError } from '@/shared/constants/errorCodes';
import { userViewModi, viewTypes } from '@/shared/constants/viewTypes';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { valueKey, valueOf } from '@/shared/records/entry';
import type { NewElement } from '@/shared/requests/listRequests';
import { rooms } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import { openList } from '../../server/entries/testing/openList';
import { testPassword } from '../../server/testing/startTestServer';
import { openAccount, pictureOf } from './actions/testing/openAccount';
import { build } from './core/objects/builders';
import type { ActionAnswer, ActionName, ActionObjectOf } from './core/protocol/actions';

const [MONDAY, FRIDAY] = ['2099-03-02T09:00:00.000Z', '2099-03-06T09:00:00.000Z'];

async function openScene() {
  const account = await openAccount();
  const { voxnik, context, ada, work, data } = account;
  const { listId } = work;
  await voxnik.requestSocketRoom(rooms.user(ada.id));

  /** Ends when it is saved. A refusal fails the test, at once or through the changed state. */
  async function save<A extends ActionName>(action: ActionObjectOf<A>): Promise<ActionAnswer<A>> {
    const answer = await voxnik.dispatch(action, { failSilently: true });
    await context.flush();
    return answer;
  }

  return {
    ...account,
    listId,
    save,
    me: voxnik.currentUser(),
    /** The same list, behind the device's back. */
    remote: await openList(ada, data.lists.get(listId)!),
    savedUser: () => ada.call('GET users/me'),
    addField: (type: keyof typeof elementCategoryIds, more: Partial<NewElement> = {}) =>
      save(voxnik.elements({ listId }).create({ name: type, elementcategory: elementCategoryIds[type], ...more })),
  };
}

type Story = (scene: Awaited<ReturnType<typeof openScene>>) => Promise<void>;

/** The writes that no other story needs on its way. */
const writes: Record<string, Story> = {
  async 'an app is installed, and removed only with the password'({ save, me, savedUser }) {
    expect((await save(me.installApp({ appType: 'base' }))).appInstances).toHaveLength(2);
    await expect(save(me.uninstallApp({ appType: 'base', password: 'wrong' }))).rejects.toHaveProperty('code');
    await save(me.uninstallApp({ appType: 'base', password: testPassword }));
    for (const user of [await savedUser(), await me.load()])
      expect(user!.appInstances).toMatchObject([{ appType: 'todos' }]);
  },
  async 'the second factor is set up and ended'({ save, me, ada }) {
    const { secret } = await ada.call('GET users/me/twofactor/setup');
    const code = (step: number) => new TOTP({ secret }).generate({ timestamp: Date.now() + step * 30_000 });
    expect((await save(me.finish2FASetup({ token: code(0) }))).isTwoFactorAuthenticationEnabled).toBe(true);
    await save(me.disable2FA({ token: code(1) }));
    expect((await me.load())!.isTwoFactorAuthenticationEnabled).toBe(false);
  },
  async 'a new API key opens the account'({ save, me, server, ada }) {
    const { api_key } = await save(me.changeApiKey());
    const response = await server.fetch('/api/v1/users/me', { headers: { 'voxnik-api-key': api_key! } });
    expect(await response.json()).toMatchObject({ id: ada.id });
  },
  async 'an address is removed and the privacy policy accepted'({ save, me, savedUser }) {
    await save(me.createEmail({ email: 'second@example.com' }));
    await save(me.deprecateEmail({ emailId: (await me.load())!.emails.find(email => !email.isPrimary)!.id }));
    const before = (await savedUser()).privacy_policy_accepted_at;
    await save(me.acceptPrivacyPolicy({ privacy_policy_accepted_at: new Date() }));
    const after = await savedUser();
    expect([after.emails.length, after.privacy_policy_accepted_at === before]).toEqual([1, false]);
  },
  async 'a folder is shared and handed over'({ save, voxnik, ada, bob }) {
    const { id: workspaceId } = await save(build('CREATE_WORKSPACE', {}, { name: 'Home' }));
    const accesses = voxnik.workspaceAccesses({ workspaceId });
    const roles = async () => Object.fromEntries((await accesses.load()).map(each => [each.userId, each.roleId]));
    const uuid = newUuid();
    await roles();
    await save(accesses.create({ uuid, userId: bob.id, userUuid: bob.user.uuid, roleId: 'workspaceUser' }));
    expect(await roles()).toEqual({ [ada.id]: 'workspaceOwner', [bob.id]: 'workspaceUser' });
    await save(accesses.update({ uuid, roleId: 'workspaceAdmin' }));
    expect(await roles()).toMatchObject({ [bob.id]: 'workspaceAdmin' });
    await save(accesses.delete({ uuid }));
    expect(await roles()).toEqual({ [ada.id]: 'workspaceOwner' });
    await ada.share(ada.inbox, bob);
    await save(voxnik.workspace({ id: workspaceId }).transferOwnership({ userId: bob.id }));
    await expect.poll(roles).toEqual({ [ada.id]: 'workspaceAdmin', [bob.id]: 'workspaceOwner' });
  },
  async 'a list gets a background, is unpublished and handed over'({ save, voxnik, listId, ada, bob }) {
    const list = voxnik.list({ id: listId });
    const { id: backgroundId } = (await list.loadBackgrounds())[0]!;
    for (const action of [list.publish(), list.unpublish()]) await save<ActionName>(action);
    await save(list.updateBackground({ backgroundId }));
    await ada.share(ada.inbox, bob);
    await save(list.transferOwnership({ userId: bob.id }));
    expect(await list.load()).toMatchObject({ backgroundId, isPublic: false, created_by: bob.id });
    const roles = async () =>
      (await voxnik.listUsers({ listId }).load()).map(({ id, access }) => [id, access.roleId]).sort();
    await expect.poll(roles).toEqual([
      [ada.id, 'listAdmin'],
      [bob.id, 'listOwner'],
    ]);
  },
  async 'a guest is invited again, another replaced'({ save, voxnik, listId, ada, bob, remote, server, synchronize }) {
    const placeholder = async (name: string) => {
      const body = { name, email: `${name}@example.com` };
      return (await ada.call('POST lists/:listAllId/invites', { params: remote.params, body })).id;
    };
    const [eve, max] = [await placeholder('eve'), await placeholder('max')];
    await synchronize();
    await save(voxnik.user({ id: eve }).invite({ email: 'eve@example.com', name: 'eve' }));
    expect(server.mails().at(-1)!.to).toContain('eve@example.com');
    await save(
      voxnik
        .listUsers({ listId })
        .replace({ userId: max, replacementUserId: bob.id, replacementUserUuid: bob.user.uuid }),
    );
    const names = async () => (await voxnik.listUsers({ listId }).load()).map(member => member.fullname).sort();
    await expect.poll(names).toEqual(['Ada', 'Bob', 'eve']);
  },
  async 'a mind map is drawn and becomes an outline'({ save, voxnik, listId, addField, work, data, synchronize }) {
    const [field, task] = [await addField('Hierarchy'), await work.add('Root')];
    const mindmapData = { mindmapDocument: { mindmap: { root: { id: 1 } } }, nodeIdToEntryUuidMap: { 1: task.uuid } };
    await save(voxnik.element(field).updateMindmap({ mindmapData }));
    const view = voxnik.listView({ listId, uuid: newUuid() });
    await save(view.create({ name: 'Map', type: viewTypes.MINDMAP }));
    expect((await save(view.migrateMindmap())).type).toBe(viewTypes.MINDMAP_V2);
    await synchronize();
    const outline = data.elements(listId).all().at(-1)!;
    expect(valueOf(await voxnik.entry(task).load(), outline, 'connected')).toBe(true);
  },
  async 'a field is converted'({ save, voxnik, addField, work, synchronize }) {
    const field = await addField('Textfield');
    const task = await work.add('Count', { [valueKey(field, 'text')]: '42' });
    await save(voxnik.element(field).migrate({ newElementcategory: elementCategoryIds.Number }));
    await synchronize();
    const converted = (await voxnik.elements(work).load()).find(each => each.name === field.name)!;
    expect(valueOf(await voxnik.entry(task).load(), converted, 'number')).toBe(42);
  },
  async 'a column of the board goes first'({ save, voxnik, listId, work }) {
    const { elementIdX, valuesX } = work.doneColumn;
    await save(
      voxnik.categorySortOrder({ listId, elementId: elementIdX }).sort({ toSortId: valuesX, beforeAnchorId: -1 }),
    );
    expect((await voxnik.entries(work).loadForKanbanView({ elementIdX })).kanbanSortedCategoryIdsX[0]).toEqual(valuesX);
  },
  async 'a column of the board is deleted and does not return'({ save, voxnik, addField, work, listId, synchronize }) {
    const predefinedCategories = ['Home', 'Urgent'].map(name => ({ name }));
    const field = await addField('Categories', { elementData: { predefinedCategories } });
    const [home, urgent] = field.elementData.predefinedCategories!.map(({ id }) => id!) as [number, number];
    const key = valueKey(field, 'categories');
    const [both, single] = [
      await work.add('Both', { [key]: [urgent, home] }),
      await work.add('Single', { [key]: [urgent] }),
    ];
    const columns = async () =>
      (await voxnik.entries(work).loadForKanbanView({ elementIdX: field.id })).kanbanSortedCategoryIdsX;
    const remove = (combination: number[]) =>
      save(voxnik.categorySortOrder({ listId, elementId: field.id }).deleteCombination({ combination }));
    await remove([home, urgent]);
    await remove([urgent]);
    await synchronize();
    expect(await columns()).toEqual([[], [home]]);
    for (const task of [both, single]) expect((await voxnik.entry(task).load())[key]).toEqual([]);
  },
  async 'a date moves behind the one that it depends on'({ save, voxnik, addField, work, listId }) {
    const [field, dates] = [await addField('Dependencies'), work.field('dueDate')];
    const first = await work.add('First', work.due(FRIDAY));
    const second = await work.add('Second', { ...work.due(MONDAY), [valueKey(field, 'references')]: [first.uuid] });
    const fields = { dependencyElementAllId: field.id, dateElementAllId: dates.id };
    await save(voxnik.entries(work).adjustDatesForDependencies({ ...fields, strategy: 'forwards' }));
    expect(valueOf(await voxnik.entry(second).load(), dates, 'date')! >= FRIDAY).toBe(true);
    expect(await voxnik.list({ id: listId }).loadCriticalPaths(fields)).toEqual([
      { entryUuids: [first.uuid, second.uuid] },
    ]);
  },
  async 'a checklist becomes subtasks'({ save, voxnik, addField, work }) {
    const [field, task, checklistUuid] = [await addField('Subentries'), await work.add('Trip'), newUuid()];
    const items = [{ uuid: newUuid(), text: 'Pack', checked: false }];
    await save(voxnik.entry(task).updateChecklists([{ uuid: checklistUuid, name: 'Steps', items }], { from: task }));
    await save(voxnik.entry(task).convertChecklistToSubentries({ checklistUuid, listElementUuid: field.uuid }));
    expect((await voxnik.entries(work).load()).map(entry => entry.displayString).sort()).toEqual(['Pack', 'Trip']);
  },
  async 'a tag is made, renamed, given and taken off a whole list'({ save, voxnik, work, listId }) {
    const [tags, assignments] = [voxnik.userTags(), voxnik.userTagAssignments()];
    const { id: tagId } = await save(tags.create({ name: 'Soon', colorHex: '#112233' }));
    const from = await tags.load();
    await save(
      tags.update(
        from.map(tag => (tag.id === tagId ? { ...tag, name: 'Later' } : tag)),
        { from },
      ),
    );
    expect((await tags.load()).at(-1)).toMatchObject({ id: tagId, name: 'Later' });
    await save(assignments.assign({ listId, listEntryId: entryIdOf(await work.add('A')), tagId }));
    expect(await assignments.load()).toMatchObject([{ tagIds: [tagId] }]);
    expect((await save(assignments.removeAllFromList({ listId }))).flatMap(each => each.tagIds)).toEqual([]);
  },
  async 'a comment on a list is written and removed'({ save, voxnik, listId }) {
    const identifiers = { listId, uuid: newUuid() };
    const feed = () => voxnik.list({ id: listId }).loadActivities({ filter: activityTypes.FILTER.COMMENTS });
    await save(
      build('CREATE_LIST_COMMENT', identifiers, { uuid: identifiers.uuid, message: 'Hello', created_at: new Date() }),
    );
    expect(await feed()).toMatchObject({ total: 1, activities: [{ id: expect.any(Number), message: 'Hello' }] });
    await save(voxnik.activity(identifiers).deprecate());
    expect(await feed()).toEqual({ total: 0, activities: [] });
  },
  async 'a personal view keeps its settings'({ save, voxnik }) {
    const load = () => voxnik.userViews().loadPreferred({ viewType: userViewModi.USER_TODAY });
    const from = await load();
    await save(voxnik.userView(from).update({ settings: { wide: true } }, { from }));
    expect((await load()).settings).toMatchObject({ wide: true });
  },
};

const reads: Record<string, Story> = {
  async 'people are found by their address, and then by name without a network'({ voxnik, bob, goOffline }) {
    const search = async (query: string) =>
      (await voxnik.users().search({ query, includeSelf: false })).map(user => user.id);
    expect(await Promise.all([search('Bob'), search(bob.email)])).toEqual([[], [bob.id]]);
    await goOffline();
    expect(await search('bo')).toEqual([bob.id]);
  },
  async 'the feeds of user and folder hold all activities, and without a network the comments'(scene) {
    const { voxnik, me, ada, save, listId, work, goOffline } = scene;
    const [task, uuid] = [await work.add('A'), newUuid()];
    await save(build('CREATE_LIST_ENTRY_COMMENT', { listId, uuid, listEntryUuid: task.uuid }, { uuid, message: 'Hi' }));
    const feeds = () => Promise.all([me.loadActivities(), voxnik.workspace(ada.folder).loadActivities()]);
    for (const { activities } of await feeds())
      expect(new Set(activities.map(each => each.message))).toEqual(new Set([null, 'Hi']));
    await goOffline();
    for (const feed of await feeds()) expect(feed).toMatchObject({ total: 1, activities: [{ message: 'Hi' }] });
  },
  async 'entries are picked by uuid and by filter, with a copy and without'({ voxnik, listId, ada, remote }) {
    const elsewhere = await openList(ada, 'Elsewhere');
    for (const list of [remote, elsewhere]) {
      const [milk, tea, old] = [await list.add('Milk'), await list.add('Tea'), await list.add('Old')];
      await list.trash(old);
      await voxnik.triggerListSynchronization({ listId });
      const entries = voxnik.entries({ listId: list.list.id });
      const uuids = [milk.uuid, old.uuid];
      expect(await entries.loadViaUUID({ uuids })).toMatchObject([{ displayString: 'Milk' }]);
      expect(await entries.loadViaUUID({ uuids, allowDeprecated: true })).toHaveLength(2);
      const filter = {
        AND: { TERMS: [{ elementId: list.tagged('title').id, modus: 'contains', text: 'te', negated: false }] },
      };
      expect(await entries.applyFilter({ listEntries: [milk, tea], filter })).toEqual([tea]);
    }
  },
  async 'the calendar holds the entries of its range'({ voxnik, context, work, listId }) {
    await work.add('Monday', work.due(MONDAY));
    await work.add('Friday', work.due(FRIDAY));
    await context.flush();
    const range = { start: new Date('2099-03-01T00:00:00Z'), end: new Date('2099-03-04T00:00:00Z') };
    const params = { range, sources: [{ listId, dateElementId: work.field('dueDate').id }] };
    const { listEntries, listEntriesTotalPerDay } = await voxnik.globalEntries().loadForCalendarView(params);
    expect(listEntries).toMatchObject([{ displayString: 'Monday' }]);
    expect(await voxnik.globalEntries().loadAggregationsForCalendarView(params)).toMatchObject({
      listEntriesTotalPerDay,
    });
  },
};

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));

test.each(Object.entries(writes))('through facade, host and server, %s', async (_, story) => {
  const scene = await openScene();
  await story(scene);
  await scene.synchronize();
  expect(pictureOf(scene)).toEqual(pictureOf(await scene.openDevice()));
});

test.each(Object.entries(reads))('through facade, host and server, %s', async (_, story) => story(await openScene()));

test('an account is deleted only with its password, which is never stored', async () => {
  const { save, me, savedUser, device } = await openScene();
  await expect(save(me.delete({ password: 'wrong' }))).rejects.toHaveProperty('code');
  await save(me.delete({ password: testPassword }));
  await expect(savedUser()).rejects.toSatisfy(error => isError(error, 'NO_SESSION'));
  expect(JSON.stringify(await device.store.read({ afterRevision: 0 }))).not.toContain(testPassword);
});
