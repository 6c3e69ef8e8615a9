import { describe, expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { type Entry, type EntryValues, valueKey, valueOf } from '@/shared/records/entry';
import type { RecurrencePattern } from '@/shared/records/schedule';
import { newUuid } from '@/shared/uuid';
import { openList } from '../../../../server/entries/testing/openList';
import { startHost } from '../../testing/startHost';
import { expectSameOnceSaved, openAccount, pictureOf, type Account } from '../testing/openAccount';

const DUE = '2099-03-01T09:00:00.000Z';
const checklist = { uuid: newUuid(), name: 'Steps', items: [{ text: 'One', checked: true }] };
const weekly = { frequency: 'WEEKLY', interval: 1, dateTimeStart: DUE, type: 'task', timezone: 'UTC' } as const;

/** What a person does to a task, through the facade. */
function deeds({ voxnik, ada, inbox, work, star }: Account) {
  const { dispatch } = voxnik;
  const listOf = (task: Entry) => (task.listId === inbox.listId ? inbox : work);
  const tagOn = (task: Entry) => ({ listId: task.listId, listEntryId: entryIdOf(task), tagId: star.id });
  return {
    rename: (task: Entry, title = 'Renamed') => dispatch(voxnik.entry(task).update(listOf(task).titled(title))),
    tick: (task: Entry) => dispatch(voxnik.entry(task).reorder(listOf(task).doneColumn)),
    trash: (task: Entry) => dispatch(voxnik.entry(task).deprecate()),
    star: (task: Entry) => dispatch(voxnik.userTagAssignments().assign(tagOn(task))),
    unstar: (task: Entry) => dispatch(voxnik.userTagAssignments().remove(tagOn(task))),
    comment: ({ listId, uuid: listEntryUuid }: Entry, uuid = newUuid()) =>
      dispatch({
        action: 'CREATE_LIST_ENTRY_COMMENT',
        identifiers: { listId, listEntryUuid, uuid },
        payload: { uuid, message: 'Soon' },
      }),
    remind: (task: Entry, timing: object = { elementId: listOf(task).field('dueDate').id, offset: '1 day' }) =>
      dispatch(
        voxnik.reminder({ uuid: newUuid() }).create({ listId: task.listId, entryId: entryIdOf(task), ...timing }),
      ),
    repeat: (task: Entry, rule: RecurrencePattern = weekly) =>
      dispatch(
        voxnik
          .recurrenceRules(task)
          .create({ entryId: entryIdOf(task), elementId: listOf(task).field('dueDate').id, rule }),
      ),
    /** Uploading needs the server, attaching does not. */
    async upload(fileName: string) {
      const files = await ada.call('POST lists/:listAllId/elements/:elementAllId/fileLinks', {
        params: { listAllId: inbox.listId, elementAllId: inbox.field('files').id },
        body: { files: [{ fileUrl: `https://example.com/${fileName}`, fileName }] },
      });
      return { elementUuid: inbox.field('files').uuid, files };
    },
  };
}

type Scene = Account & { does: ReturnType<typeof deeds>; tasks: [Entry, Entry, Entry] };

async function addTasks({ inbox }: Account): Promise<Scene['tasks']> {
  return [await inbox.add('A', inbox.due(DUE)), await inbox.add('B'), await inbox.add('C', { sortOrder: 'highest' })];
}

const stories: Record<string, (scene: Scene) => Promise<unknown>> = {
  'values and checklists': async ({ voxnik, inbox, does, tasks: [a, b] }) => {
    await does.rename(a);
    await voxnik.dispatch(voxnik.entry(a).update(inbox.ticked));
    await voxnik.dispatch(voxnik.entry(b).updateChecklists([checklist], { from: b }));
  },
  'reordering below an anchor, and by a tick': async ({ voxnik, does, tasks: [a, b, c] }) => {
    await voxnik.dispatch(voxnik.entry(c).reorder({ beforeAnchorUuid: b.uuid }));
    await does.tick(a);
  },
  'storing the order of a view': ({ voxnik, inbox }) =>
    voxnik.dispatch(
      voxnik
        .entries(inbox)
        .saveVolatileSortOrder({ orderBy: { elementId: inbox.field('title').id, direction: 'desc' } }),
    ),
  'trashing, restoring and deleting for good': async ({ voxnik, does, tasks: [a, b, c] }) => {
    for (const task of [a, b, c]) await does.trash(task);
    await voxnik.dispatch(voxnik.entry(b).restore());
    await voxnik.dispatch(voxnik.entry(b).delete());
    await voxnik.dispatch(voxnik.entry(c).delete());
  },
  'changing a selection': async ({ voxnik, inbox, tasks: [a, b, c] }) => {
    const entries = voxnik.entries(inbox);
    await voxnik.dispatch(entries.deprecate({ listEntryUuids: [a.uuid, b.uuid] }));
    await voxnik.dispatch(entries.restore({ listEntryUuids: [b.uuid] }));
    const { elementIdX: listElementId, valuesX: value } = inbox.doneColumn;
    const selection = { listEntryUuids: [b.uuid, c.uuid], selectAll: false, filter: {}, returnLimit: 100 };
    await voxnik.dispatch(entries.bulkAction({ ...selection, listElementId, bulkAction: 'set', value }));
  },
  files: async ({ voxnik, does, tasks: [a] }) => {
    const [first, second] = [await does.upload('one.pdf'), await does.upload('two.pdf')];
    const { elementUuid } = first;
    for (const upload of [first, second, first]) await voxnik.dispatch(voxnik.entry(a).addFiles(upload));
    await voxnik.dispatch(voxnik.entry(a).deprecateFile({ elementUuid, fileId: first.files[0]!.id }));
    const updateParams = { fileName: 'new.pdf' };
    await voxnik.dispatch(voxnik.entry(a).updateFile({ elementUuid, fileId: second.files[0]!.id, updateParams }));
  },
  comments: async ({ voxnik, does, tasks: [a] }) => {
    const [first, second] = [newUuid(), newUuid()];
    for (const uuid of [first, second]) await does.comment(a, uuid);
    await voxnik.dispatch(voxnik.activity({ listId: a.listId, uuid: first }).deprecate());
    await voxnik.dispatch(voxnik.activity({ listId: a.listId, uuid: second }).update({ message: 'Later' }));
  },
  stars: async ({ does, tasks: [a, b] }) => {
    for (const task of [a, b, a]) await does.star(task);
    await does.unstar(b);
  },
  reminders: async ({ voxnik, does, tasks: [a, b, c] }) => {
    const relative = await does.remind(a);
    await does.remind(b, { alarmDate: DUE });
    await voxnik.dispatch(voxnik.reminder(relative).update({ reminder: { offset: '2 hour' } }));
    await voxnik.dispatch(voxnik.reminder(await does.remind(c, { alarmDate: DUE })).deprecate());
  },
  'a repetition that is ended, begun again and replaced': async ({ voxnik, does, tasks: [a] }) => {
    await voxnik.dispatch(voxnik.recurrenceRule(await does.repeat(a)).deprecate());
    await does.repeat(a);
    await does.repeat(a, { ...weekly, frequency: 'DAILY' });
  },
  'a move with all that hangs on the task': async ({ voxnik, does, move, work, tasks: [a] }) => {
    await voxnik.dispatch(voxnik.entry(a).updateChecklists([checklist], { from: a }));
    for (const deed of [does.star, does.remind, does.repeat, does.comment]) await deed(a);
    await move(a, work);
  },
  'a repetition ended after a move': async ({ voxnik, does, move, work, tasks: [a] }) => {
    await does.repeat(a);
    const { listId, occurrence } = await move(a, work);
    await voxnik.dispatch(voxnik.recurrenceRule({ listId, id: occurrence!.ruleId }).deprecate());
  },
  'working on after a move, and moving back': async ({ does, move, inbox, work, tasks: [a] }) => {
    const moved = await move(a, work);
    for (const deed of [does.tick, does.star, does.remind, does.comment, does.rename]) await deed(moved);
    await move(moved, inbox);
  },
  'a copy, which takes no star along': async ({ does, move, work, tasks: [a] }) => {
    await does.star(a);
    await move(a, work, false);
  },
};

describe.each(['saved', 'unsaved'])('offline, on %s tasks, the device shows what the server will do', state => {
  test.each(Object.entries(stories))('%s', async (_, story) => {
    const account = await openAccount();
    const saved = state === 'saved' ? await addTasks(account) : undefined;
    await expectSameOnceSaved(account, async () => {
      const tasks = saved ? (saved.map(account.shown) as Scene['tasks']) : await addTasks(account);
      await story({ ...account, does: deeds(account), tasks });
    });
  });
});

test('offline, an outline of new tasks is built, rearranged and ticked as the server will do it', async () => {
  const account = await openAccount();
  const { voxnik, inbox } = account;
  const { listId } = inbox;
  const { uuid: listElementUuid } = await voxnik.dispatch({
    action: 'CREATE_LIST_ELEMENT',
    identifiers: { listId, uuid: newUuid() },
    payload: { name: 'Subtasks', elementcategory: elementCategoryIds.Subentries },
  });
  const [a, b, c] = await addTasks(account);
  await expectSameOnceSaved(account, async () => {
    const values = { listId, uuid: newUuid(), ...inbox.titled('Child') };
    const { subentry } = await voxnik.dispatch(voxnik.entry(a).createSubentry({ subentry: values, listElementUuid }));
    const place = { beforeAnchorAllId: subentry.uuid, elementAllId: listElementUuid, targetDepth: 2, connected: true };
    await voxnik.dispatch(voxnik.entry(b).updatePath(place));
    await voxnik.dispatch(
      voxnik.entry(a).update({ [`${listElementUuid}_references`]: [c.uuid], updateAction: 'append' }),
    );
    await voxnik.dispatch(voxnik.entry(a).update(inbox.ticked));
    expect(account.shown(b)).toMatchObject({
      ...inbox.ticked,
      [`${listElementUuid}_parents`]: [a.uuid, subentry.uuid],
    });
  });
});

test('offline, a formula follows the fields of its own entry; one that reads other entries waits for the server', async () => {
  const account = await openAccount();
  const { ada, voxnik } = account;
  const shop = await openList(ada, 'Shop');
  const amount = await shop.addField('Number', 'Amount');
  const parts = await shop.addField('Subentries', 'Parts');
  const formulas: string[] = [];
  for (const [name, formula] of Object.entries({
    Price: '2 * {Amount}',
    Gross: '{Price} + 1',
    Share: '6 / {Amount}',
    InParts: 'sum({Parts:Amount})',
    Whole: '{InParts} + {Amount}',
  }))
    formulas.push(valueKey(await shop.addField('Formula', name, { elementData: { formula } }), 'value'));
  const key = valueKey(amount, 'number');
  const part = await shop.add('Part', { [key]: 1 });
  const whole = await shop.add('Whole', { [key]: 1, [valueKey(parts, 'references')]: [part.uuid] });
  const valuesOf = (entry: EntryValues) => formulas.map(formula => entry[formula]);
  await account.synchronize();
  await account.goOffline();
  await voxnik.dispatch(voxnik.entry(whole).update({ [key]: 3 }));
  expect(valuesOf(account.shown(whole))).toEqual([6, 7, 2, 1, 2]);
  await voxnik.dispatch(voxnik.entry(part).update({ [key]: 0 }));
  expect(valuesOf(account.shown(part))).toEqual([0, 1, null, 0, 1]);
  await account.goOnline();
  for (const [entry, values] of [
    [whole, [6, 7, 2, 0, 3]],
    [part, [0, 1, null, 0, 0]],
  ] as const)
    expect([valuesOf(account.shown(entry)), valuesOf(await shop.get(entry))]).toEqual([values, values]);
});

test('offline, links to a list without a copy can be removed and moved', async () => {
  const account = await openAccount();
  const { ada, context, voxnik, shown } = account;
  const people = await openList(ada, 'People');
  const [ann, bo, cy] = [await people.add('Ann'), await people.add('Bo'), await people.add('Cy')];
  const team = await openList(ada, 'Team');
  const field = await team.addField('References', 'Links', { elementData: { childListUUID: people.list.uuid } });
  const key = valueKey(field, 'references');
  const entry = await team.add('House', { [key]: [ann.uuid, bo.uuid, cy.uuid] });
  await account.synchronize();
  await context.dropOfflineCopy(people.list.id);
  await account.goOffline();
  await voxnik.dispatch(voxnik.entry(entry).update({ [key]: [bo.uuid], updateAction: 'remove' }));
  await voxnik.dispatch(voxnik.entry(entry).update({ [key]: [cy.uuid, ann.uuid] }, { from: shown(entry) }));
  const namesIn = (held: Entry) => valueOf(held, field, 'references_sort')!.map(({ displayString }) => displayString);
  expect(namesIn(shown(entry))).toEqual(['Cy', 'Ann']);
  await account.goOnline();
  expect([shown(entry), await team.get(entry)].map(namesIn)).toEqual([
    ['Cy', 'Ann'],
    ['Cy', 'Ann'],
  ]);
});

test('offline, a copy takes no links along into a list that is closed to its maker', async () => {
  const account = await openAccount();
  const { ada, bob } = account;
  const [plans, team, crew] = [await openList(bob, 'Plans'), await openList(bob, 'Team'), await openList(bob, 'Crew')];
  const elementData = { childListUUID: plans.list.uuid };
  const field = await team.addField('References', 'Plan', { elementData });
  await crew.addField('References', 'Plan', { elementData });
  const entry = await team.add('House', { [valueKey(field, 'references')]: [(await plans.add('Secret')).uuid] });
  await bob.share(team.list, ada, 'readOnlyListUser');
  await bob.share(crew.list, ada, 'listUser');
  await account.synchronize();
  await expectSameOnceSaved(account, () => account.move(entry, { listId: crew.list.id }, false));
});

test('changes to a task that was moved meanwhile reach it in its new list, and files of both devices add up', async () => {
  const account = await openAccount();
  const { voxnik, ada, inbox, work, data } = account;
  const does = deeds(account);
  const [task] = await addTasks(account);
  const [mine, theirs] = [await does.upload('mine.pdf'), await does.upload('theirs.pdf')];
  await account.goOffline();
  for (const deed of [does.rename, does.tick, does.star, does.comment]) await deed(task);
  await voxnik.dispatch(voxnik.entry(task).addFiles(mine));

  const params = { listAllId: inbox.listId, entryAllId: task.uuid, targetListAllId: work.listId };
  const body = { [`${theirs.elementUuid}_files`]: [theirs.files[0]!.id] };
  const source = await ada.call('PUT lists/:listAllId/entries/:entryAllId', { params, body });
  const [moved] = await ada.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
    params,
    body: { listEntryUuids: [task.uuid] },
  });
  await account.context.write(draft => {
    draft.entries(inbox.listId).set({ ...source, deprecated_at: source.updated_at });
    draft.entries(work.listId).set(moved!);
  });

  const expectAllThere = () => {
    expect(account.shown(moved!)).toMatchObject({
      ...work.ticked,
      displayString: 'Renamed',
      comment_count: 1,
      [`${work.field('files').uuid}_filesData`]: [{ fileName: 'theirs.pdf' }, { fileName: 'mine.pdf' }],
    });
    expect(account.shown(task).displayString).toBe('A');
    expect(data.userTagAssignments.all()).toMatchObject([{ listId: work.listId, listEntryId: moved!.id }]);
  };
  expectAllThere();
  await account.goOnline();
  expect(account.questions()).toEqual([]);
  expectAllThere();
});

test('when a refused move is given up, what was done to the task afterwards is saved in its old list', async () => {
  const account = await openAccount();
  const { voxnik, ada, inbox, work, data } = account;
  const does = deeds(account);
  const [task] = await addTasks(account);
  await account.goOffline();
  const moved = await account.move(account.shown(task), work);
  for (const deed of [does.rename, does.tick, does.star, does.remind, does.comment]) await deed(moved);
  await ada.call('DELETE lists/:listAllId', { params: { listAllId: work.listId } });
  await account.goOnline();
  expect(account.questions()[0]!.error).toMatchObject({
    translateId: 'LIST_ENTRIES.ERRORS.MOVING_ONE_ENTRY_FAILED',
    translateValues: { displayString: 'A' },
  });

  await voxnik.dropAction();
  await expect.poll(() => account.context.getQueue()).toEqual([]);
  const { id, ...shown } = account.shown(task);
  expect(shown).toMatchObject({ ...inbox.ticked, displayString: 'Renamed', comment_count: 1, deprecated_at: null });
  expect(data.userTagAssignments.all()).toMatchObject([{ listEntryId: id }]);
  expect(data.reminders.all()).toMatchObject([{ entryId: id, elementId: inbox.field('dueDate').id }]);
});

test.each([
  ['a tick', 'UPDATE_ENTRY_FAILED', (account: Account, task: Entry) => deeds(account).tick(task)],
  [
    'a subtask',
    'UPDATE_ENTRY_FAILED_WITH_VALUE',
    ({ voxnik }: Account, task: Entry) => {
      const items = [{ text: 'Socks', checked: false }];
      const checklists = [{ uuid: newUuid(), name: '', items, shouldCheckedItemsBeHidden: false }];
      return voxnik.dispatch(voxnik.entry(task).updateChecklists(checklists, { from: task }));
    },
  ],
  [
    'a new place',
    'REORDER_ENTRIES_FAILED',
    ({ voxnik }: Account, task: Entry) => voxnik.dispatch(voxnik.entry(task).reorder({ beforeAnchorUuid: null })),
  ],
] as const)('%s that is refused is called by its name', async (_, text, change) => {
  const account = await openAccount();
  const { ada, work } = account;
  const task = await work.add('A');
  await account.goOffline();
  await change(account, task);
  await ada.call('DELETE lists/:listAllId', { params: { listAllId: work.listId } });
  await account.goOnline();
  expect(account.questions()[0]!.error.translateId).toBe(`STORE.ERROR_MESSAGES.${text}`);
});

test('a creation that is given up takes its star, reminder and comment along, without further questions', async () => {
  const account = await openAccount();
  const does = deeds(account);
  await account.goOffline();
  const before = pictureOf(account);
  const task = await account.inbox.add('Refused', { [`${account.inbox.field('dueDate').uuid}_date`]: 'no date' });
  for (const deed of [does.star, does.comment, does.repeat]) await deed(task);
  const reminder = await does.remind(task, { alarmDate: DUE });
  await account.voxnik.dispatch(account.voxnik.reminder(reminder).update({ timeToPostpone: '1 day' }));
  await account.goOnline();
  expect(account.questions()[0]!.error).toMatchObject({
    translateId: 'STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED',
    translateValues: { displayString: 'Refused' },
  });

  await account.voxnik.dropAction();
  await expect.poll(() => account.context.getQueue()).toEqual([]);
  expect(pictureOf(account)).toEqual(before);
});

test('a rule is found by its provisional id also when it has just been saved', async () => {
  const account = await openAccount();
  const [task] = await addTasks(account);
  await account.goOffline();
  const { listId, id } = await deeds(account).repeat(task);
  const load = () => account.voxnik.recurrenceRule({ listId, id }).load();
  expect(await load()).toMatchObject({ id, ...weekly });
  await account.goOnline();
  expect(await load()).toMatchObject({ id: account.shown(task).occurrence!.ruleId, ...weekly });
  expect(id).toBeLessThan(0);
});

test('a restart without a network shows the star of a task whose move still waits', async () => {
  const account = await openAccount();
  const [task] = await addTasks(account);
  await deeds(account).star(task);
  await account.goOffline();
  const moved = await account.move(task, account.work);
  account.kill();

  let readEntries!: () => void;
  const gate = new Promise<void>(resolve => (readEntries = resolve));
  account.device.beforeRead = which => 'shelf' in which && which.shelf > 0 && gate;
  const { voxnik } = await startHost(account.device);
  let stars = await voxnik.userTagAssignments().load();
  voxnik.userTagAssignments().subscribe(published => (stars = published));
  readEntries();
  await voxnik.entries(moved).load();
  expect(stars).toMatchObject([{ listId: moved.listId, listEntryId: entryIdOf(moved) }]);
});

test('deleting in a list that was taken away is not counted as done, and the task comes back with the list', async () => {
  const { ada, bob, voxnik, context, data, synchronize, questions } = await openAccount();
  const list = await bob.createList('Trip');
  const params = { listAllId: list.id };
  const { access } = await bob.share(list, ada, 'listAdmin');
  const { uuid } = await bob.call('POST lists/:listAllId/entries', { params, body: {} });
  await bob.call('DELETE lists/:listAllId/entries/:entryAllId', { params: { ...params, entryAllId: uuid } });
  await synchronize();
  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.id } });
  await voxnik.dispatch(voxnik.entry({ listId: list.id, uuid }).delete());
  await context.flush();
  expect(questions()).not.toEqual([]);

  await voxnik.dropAction();
  await bob.share(list, ada);
  await synchronize();
  expect(data.entries(list.id).get(uuid)).toBeDefined();
});

test('one question names all that was typed in a list that was taken away, and what follows from it', async () => {
  const account = await openAccount();
  const { ada, bob, voxnik, data, inbox, synchronize } = account;
  const trip = await openList(bob, 'Trip');
  const { access } = await bob.share(trip.list, ada);
  const [hotel, tickets] = [await trip.add('Hotel'), await trip.add('Tickets')];
  await synchronize();
  await account.goOffline();
  const boat = { listId: trip.list.id, uuid: newUuid() };
  await voxnik.dispatch(voxnik.entry(boat).create({ [trip.titleKey]: 'Boat' }));
  for (const [entry, title] of [
    [boat, 'Large boat'],
    [hotel, 'Hotel by the sea'],
    [hotel, 'Hostel by the sea'],
  ] as const)
    await voxnik.dispatch(voxnik.entry(entry).update({ [trip.titleKey]: title }));
  await voxnik.dispatch(voxnik.entry(tickets).update(trip.done));
  const tent = voxnik.entry({ listId: trip.list.id, uuid: newUuid() }).create({ [trip.titleKey]: 'Tent' });
  await account.move(await voxnik.dispatch(tent), inbox);
  const own = await inbox.add('Own');
  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...trip.params, accessAllId: access.id },
  });
  await account.goOnline();

  const question = account.questions().at(-1)!;
  const named = [question, ...question.alike!].map(({ listName, isListLost, error }) => {
    expect([listName, isListLost]).toEqual(['Trip', true]);
    return Object.values(error.translateValues!).join(': ');
  });
  expect(named).toEqual([
    'Boat',
    'Boat: Large boat',
    'Hotel: Hotel by the sea',
    'Hotel by the sea: Hostel by the sea',
    'Tickets',
    'Tent',
    expect.stringContaining('ENTRY_NAME'),
  ]);
  expect(account.shown(own).id).toBeDefined();
  await voxnik.dropAction();
  await account.context.flush();
  expect([account.context.getQueue(), account.context.getOpenQuestion(), data.lists.get(boat.listId)]).toEqual([
    [],
    undefined,
    undefined,
  ]);
});

test('after a lowered role, one question lists what is forbidden, and the rest is saved', async () => {
  const account = await openAccount();
  const { ada, bob, voxnik, shown } = account;
  const trip = await openList(bob, 'Trip');
  const { access } = await bob.share(trip.list, ada);
  const tasks = [await trip.add('Hotel'), await trip.add('Tickets')];
  await account.synchronize();
  await account.goOffline();
  for (const task of tasks) await voxnik.dispatch(voxnik.entry(task).update(trip.done));
  const uuid = newUuid();
  const comment = { action: 'CREATE_LIST_ENTRY_COMMENT', payload: { uuid, message: 'By train' } } as const;
  const identifiers = { listId: trip.list.id, uuid, listEntryUuid: tasks[0]!.uuid };
  await account.context.dispatch({ ...comment, identifiers, uuid: newUuid() });
  await bob.call('PUT lists/:listAllId/accesses/:accessAllId', {
    params: { ...trip.params, accessAllId: access.id },
    body: { roleId: 'commentOnlyListUser' },
  });
  await account.goOnline();
  expect(account.questions()).toMatchObject([{ listName: 'Trip', isListLost: false, alike: [{ listName: 'Trip' }] }]);
  expect((await trip.get(tasks[0]!)).comment_count).toBe(1);

  await bob.call('PUT lists/:listAllId/accesses/:accessAllId', {
    params: { ...trip.params, accessAllId: access.id },
    body: { roleId: 'listUser' },
  });
  await voxnik.retryAction();
  await account.context.flush();
  expect(account.context.getQueue()).toEqual([]);
  for (const task of tasks) expect(await trip.get(task)).toMatchObject(trip.done);
  expect(shown(tasks[0]!)).toMatchObject(trip.done);
});

test('creating what exists and removing what is gone count as saved', async () => {
  const account = await openAccount();
  const { voxnik, ada, inbox } = account;
  const [gone] = await addTasks(account);
  await account.goOffline();
  const twice = await inbox.add('Twice');
  await deeds(account).trash(gone);
  await voxnik.dispatch(voxnik.entry(gone).delete());

  const params = { listAllId: inbox.listId, entryAllId: gone.uuid };
  const { id } = await ada.call('POST lists/:listAllId/entries', { params, body: { uuid: twice.uuid } });
  await ada.call('DELETE lists/:listAllId/entries/:entryAllId', { params });
  await ada.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
  await account.goOnline();
  expect([account.questions(), account.context.getQueue()]).toEqual([[], []]);
  expect([account.shown(twice).id, account.shown(gone)]).toEqual([id, undefined]);
});

test.each([
  ['a title that looks like a date', (list: Account['inbox']) => list.titled('Task 1'), 'Task 1'],
  ['a date', (list: Account['inbox']) => list.due(DUE), expect.stringMatching(/^03\/01\/2099 10:00/)],
  ['a tick', (list: Account['inbox']) => list.ticked, undefined],
])('a refused update names the lost value: %s', async (_, valuesFor, value) => {
  const account = await openAccount();
  const { voxnik, ada, work } = account;
  const task = await work.add('A');
  await account.goOffline();
  await voxnik.dispatch(voxnik.entry(task).update(valuesFor(work)));
  const params = { listAllId: work.listId, entryAllId: task.uuid };
  await ada.call('DELETE lists/:listAllId/entries/:entryAllId', { params });
  await ada.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
  await account.goOnline();
  expect(account.questions()[0]!.error.translateValues?.value).toEqual(value);
});
