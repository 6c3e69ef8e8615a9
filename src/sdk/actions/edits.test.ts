import { expect, test } from 'vitest';
import type { Category } from '@/shared/records/element';
import { valueKey, valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { largestSettings } from '../../../server/core/withinSize';
import { openList } from '../../../server/entries/testing/openList';
import { lists } from '../../../server/lists/tables';
import { expectSameOnceSaved, openAccount } from './testing/openAccount';

/** Ada's list, on her device and through the server's own requests, which stand for a colleague. */
async function openScene() {
  const account = await openAccount();
  const { voxnik, data, work, ada } = account;
  const list = () => data.lists.get(work.listId)!;
  const view = () => data.views(work.listId).all()[0]!;
  return { ...account, list, view, save: voxnik.dispatch, other: await openList(ada, list()) };
}

const renamed = <Label extends Pick<Category, 'name'>>(labels: Label[], index: number, name: string) =>
  labels.with(index, { ...labels[index]!, name });

test('edits from a copy that has gone stale keep what was saved since, on the screen as on the server', async () => {
  const scene = await openScene();
  const { voxnik, save, work, view, list, data, other, shown, ada, bob } = scene;
  await ada.share(list(), bob, 'listUser');
  const [files, people, stage] = [work.field('files'), work.field('assignments'), work.field('stage')];
  const link = (fileName: string) => ({ fileUrl: 'https://example.com/', fileName });
  const [a, b, c] = await ada.call('POST lists/:listAllId/elements/:elementAllId/fileLinks', {
    params: other.atField(files),
    body: { files: ['a', 'b', 'c'].map(link) },
  });
  const [filesKey, peopleKey] = [valueKey(files, 'files'), valueKey(people, 'persons')];
  const task = await other.add('Trip', { [filesKey]: [a!.id, b!.id] });
  const stale = { view: view(), list: list(), user: data.currentUser.get()!.settings };
  const labels = stage.elementData.predefinedCategories!;
  const subtask = (text: string) => [{ uuid: 'first', name: 'Checklist', items: [{ text, checked: false }] }];
  const edits = (mark: string, index: number) => [
    voxnik.listView(view()).update({ name: stale.view.name, settings: { [mark]: 1 } }, { from: stale.view }),
    voxnik.list(list()).update({ settings: { ...stale.list.settings, [mark]: {} } }, { from: stale.list }),
    voxnik
      .element(stage)
      .update({ elementData: { predefinedCategories: renamed(labels, index, mark) } }, { from: stage }),
    voxnik.entry(task).updateChecklists(subtask(mark), { from: task }),
    voxnik
      .currentUser()
      .updateSettings(
        { smartListsVisibility: { ...stale.user.smartListsVisibility, [mark]: 'hidden' } },
        { from: stale.user },
      ),
  ];
  await other.update(task, { [filesKey]: [c!.id], [peopleKey]: [bob.id], updateAction: 'append' });
  for (const edit of edits('first', 0)) await save(edit as never);
  await save(voxnik.listView(view()).update({ name: 'Ours' }));
  await scene.synchronize();

  await expectSameOnceSaved(scene, async () => {
    for (const edit of edits('second', 1)) await save(edit as never);
    await save(voxnik.entry(task).update({ [filesKey]: [b!.id, a!.id], [peopleKey]: [ada.id] }, { from: task }));
  });
  expect(view()).toMatchObject({ name: 'Ours', settings: { first: 1, second: 1 } });
  expect(Object.keys(list().settings)).toEqual(['tasks', 'first', 'second']);
  expect(data.elements(work.listId).get(stage.uuid)!.elementData).toMatchObject({
    multiple: false,
    predefinedCategories: [{ name: 'first' }, { name: 'second' }],
  });
  expect(shown(task).checklists[0]!.items.map(item => item.text)).toEqual(['first', 'second']);
  expect(valueOf(shown(task), files, 'filesData')!.map(file => file.fileName)).toEqual(['b', 'a', 'c']);
  expect(shown(task)[peopleKey]).toEqual([bob.id, ada.id]);
  expect(data.currentUser.get()!.settings.smartListsVisibility).toMatchObject({ first: 'hidden', second: 'hidden' });
});

test('waiting edits of a view do not claim a colleague’s change that was shown between them', async () => {
  const scene = await openScene();
  const { voxnik, save, view, ada, other } = scene;
  const params = { ...other.params, viewAllId: view().id };
  const place = (at: object, from = view()) => save(voxnik.listView(from).update({ settings: { at } }, { from }));
  await scene.goOffline();
  await place({ a: 1 });
  await place({ a: 1, b: 1 });
  await save(voxnik.listView(view()).update({ name: 'Map' }));
  await place({ a: 1, b: 2, theirs: 1 }, { ...view(), settings: { at: { a: 1, b: 1, theirs: 1 } } });
  await ada.call('PUT lists/:listAllId/views/:viewAllId', { params, body: { settings: { at: { theirs: 2 } } } });
  await scene.goOnline();
  expect(view()).toMatchObject({ name: 'Map', settings: { at: { a: 1, b: 2, theirs: 2 } } });
});

test('a page that is written on a device which has not heard of a colleague’s text keeps both', async () => {
  const scene = await openScene();
  const { voxnik, save, other, shown, view, ada } = scene;
  const home = (text: string) => ({ settings: { mainTextData: { text, textType: 'plain' } } });
  await save(voxnik.listView(view()).update(home('Hello'), { from: view() }));
  const field = await other.addField('Textfield', 'Notes', {});
  const key = valueKey(field, 'text');
  const task = await other.add('Trip', { [key]: 'Pack', [valueKey(field, 'textType')]: 'plain' });
  await scene.synchronize();
  await scene.goOffline();
  const write = (text: string, from: string) =>
    save(voxnik.entry(task).updateText(field, { text, textType: 'plain' }, from));
  await write('Pack the tent', 'Pack');
  await write('Pack a tent', 'Pack the tent');
  await save(voxnik.listView(view()).update(home('Hello all'), { from: view() }));
  await other.update(task, { [key]: 'Book a train' });
  const params = { ...other.params, viewAllId: view().id };
  await ada.call('PUT lists/:listAllId/views/:viewAllId', { params, body: home('Welcome') });
  await scene.goOnline();
  expect(view()).toMatchObject(home('Welcome\nHello all'));
  expect([(await other.get(task))[key], shown(task)[key]]).toEqual(Array(2).fill('Book a train\nPack a tent'));
});

test('a home text that waits while its writer loses the right is refused, and the question names it', async () => {
  const { voxnik, save, data, bob, ada, ...scene } = await openScene();
  const list = await bob.createList('Handbook');
  const { access } = await bob.share(list, ada, 'listUser');
  await scene.synchronize();
  const view = () => data.views(list.id).all()[0]!;
  await scene.goOffline();
  const mainTextData = { text: 'Hello', textType: 'plain' };
  await save(voxnik.listView(view()).update({ settings: { mainTextData } }, { from: view() }));
  expect(view().settings).toEqual({ mainTextData });
  const params = { listAllId: list.id, accessAllId: access.id };
  await bob.call('PUT lists/:listAllId/accesses/:accessAllId', { params, body: { roleId: 'readOnlyListUser' } });
  await scene.goOnline();
  const [question] = scene.questions();
  expect(question!.error.translateValues).toEqual({ displayString: view().name, value: 'Hello' });
});

test('of two people who change one title, one of them offline, both titles stay; other texts are replaced', async () => {
  const scene = await openScene();
  const { voxnik, save, work, other, shown } = scene;
  const [title, notes] = [work.field('title'), work.field('notes')].map(field => valueKey(field, 'text'));
  const [task, beside] = [await other.add('Trip'), await other.add('Walk')];
  await scene.synchronize();
  await scene.goOffline();
  const retitle = (text: string) =>
    save(voxnik.entry(task).update({ [title!]: text, [notes!]: text }, { from: shown(task) }));
  await retitle('Trip to Rome');
  await retitle('Trip to Lyon');
  await save(voxnik.entry(beside).updateText(work.field('title'), { text: 'Run', textType: 'plain' }, 'Walk'));
  for (const entry of [task, beside]) await other.update(entry, { [title!]: 'Theirs', [notes!]: 'Theirs' });
  await scene.goOnline();
  expect(shown(task)).toMatchObject({ displayString: 'Theirs / Trip to Lyon', [notes!]: 'Trip to Lyon' });
  expect(shown(beside).displayString).toBe('Theirs / Run');
  await other.update(task, { [title!]: 'Replaced' });
  expect((await other.get(task)).displayString).toBe('Replaced');
});

test('a save whose answer is still on its way does not hide what a colleague has added to the text', async () => {
  const scene = await openScene();
  const { voxnik, save, other, shown, context, work } = scene;
  const field = await other.addField('Textfield', 'Notes', {});
  const key = valueKey(field, 'text');
  const task = await other.add('Trip', { [key]: 'Pack' });
  await scene.synchronize();
  await scene.goOffline();
  await save(voxnik.entry(task).updateText(field, { text: 'Pack a tent', textType: 'plain' }, 'Pack'));
  await other.update(task, { [key]: 'Pack a tent and a stove' });
  await context.merges.onListEntriesArrived({ listId: work.listId, listEntries: [await other.get(task)] });
  expect(shown(task)[key]).toBe('Pack a tent and a stove');
});

test('a single choice is not merged into two', async () => {
  const { voxnik, save, work, other, context } = await openScene();
  const stage = work.field('stage');
  const key = valueKey(stage, 'categories');
  const later = { uuid: newUuid(), name: 'Later' };
  const saved = await save(
    voxnik.element(stage).update({ elementData: { predefinedCategories: [later] } }, { from: stage }),
  );
  expect(saved.elementData.predefinedCategories!.map(label => label.name)).toEqual(['To-Do', 'Done', 'Later']);
  const task = await other.add('Trip');
  await other.update(task, { [key]: [saved.elementData.predefinedCategories![2]!.id] });
  await save(voxnik.entry(task).update(work.ticked, { from: task }));
  await context.flush();
  expect(await other.get(task)).toMatchObject(work.ticked);
});

test('tags that are edited from a stale copy keep the other device’s names and tags', async () => {
  const { voxnik, save } = await openScene();
  const tags = voxnik.userTags();
  await save(tags.create({ name: 'Soon', colorHex: '#112233' }));
  const from = await tags.load();
  await save(tags.update([...renamed(from, 0, 'Best'), { name: 'New', colorHex: '#000000' }], { from }));
  const saved = await save(tags.update(renamed(from, 1, 'Later').reverse(), { from }));
  expect(saved.map(tag => `${tag.sortOrder} ${tag.name}`)).toEqual(['1 Later', '2 Best', '3 New']);
});

test('a person’s null is stored, since it switches off what is on by default', async () => {
  const { voxnik, save, data, context, ada } = await openScene();
  await save(
    voxnik.currentUser().updateSettings({ recentListsSettings: null }, { from: data.currentUser.get()!.settings }),
  );
  await context.flush();
  const { settings } = await ada.call('GET users/me');
  expect(settings.recentListsSettings).toBeNull();
  expect(settings).not.toHaveProperty('mergeBase');
});

test('without a base, settings and checklists are replaced, but for the calendar’s connection and a mind map', async () => {
  const { server, ada, other, list, context } = await openScene();
  const { params } = other;
  const calendarSync = { calendarId: 'ours' };
  const putList = async (body: object) => (await ada.call('PUT lists/:listAllId', { params, body })).settings;
  expect(await putList({ settings: { calendarSync } })).toEqual({});
  lists(server.context).update(list().id, { settings: { calendarSync, old: 1 } });
  expect(await putList({ settings: { new: 1 } })).toEqual({ calendarSync, new: 1 });
  expect(await putList({ settings: { calendarSync: null }, mergeBase: {} })).toEqual({ calendarSync, new: 1 });

  const outline = other.atField(await other.addField('Subentries', 'Steps', { elementData: { showPath: true } }));
  const mindmapData = { mindmapDocument: null };
  await ada.call('PUT lists/:listAllId/mind-maps/:elementAllId', { params: outline, body: { mindmapData } });
  const body = { elementData: { mindmapData: 'stale' } };
  const [field] = await ada.call('PUT lists/:listAllId/elements/:elementAllId', { params: outline, body });
  expect(field!.elementData).toEqual({ mindmapData });

  const task = await other.add('Trip', { checklists: [{ name: 'Old' }] });
  const payload = [{ uuid: 'new', name: 'New', items: [] }];
  const identifiers = { listId: task.listId, uuid: task.uuid };
  await context.dispatch({ action: 'UPDATE_CHECKLISTS_OF_LIST_ENTRY', identifiers, payload, uuid: newUuid() });
  await context.flush();
  expect((await other.get(task)).checklists).toEqual(payload);
});

test('settings cannot grow without end by merging', async () => {
  const { ada, other } = await openScene();
  const add = (key: string) =>
    ada.call('PUT lists/:listAllId', {
      params: other.params,
      body: { settings: { [key]: 'x'.repeat(largestSettings * 0.6) }, mergeBase: {} },
    });
  await add('first');
  await expect(add('second')).rejects.toMatchObject({ code: 'C1' });
});

test('a base that makes no sense is refused', async () => {
  const { ada, other, work } = await openScene();
  const params = { ...other.atField(work.field('stage')), ...other.at(await other.add('Trip')) };
  for (const [request, body] of [
    ['PUT lists/:listAllId', { settings: { a: 1 }, mergeBase: { settings: null } }],
    ['PUT lists/:listAllId/elements/:elementAllId', { elementData: { predefinedCategories: [null] }, mergeBase: {} }],
    [
      'PUT lists/:listAllId/elements/:elementAllId',
      { elementData: { predefinedCategories: [] }, mergeBase: { elementData: { predefinedCategories: 1 } } },
    ],
    ['PUT lists/:listAllId/entries/:entryAllId/checklists', { checklists: [], mergeBase: { checklists: [1] } }],
    ['PUT users/me/settings', { a: 1, mergeBase: null }],
    ['PUT users/me/tags', { tags: [], mergeBase: { tags: 'x' } }],
  ] as const)
    await expect(ada.call(request, { params, body } as never), request).rejects.toMatchObject({ code: 'C1' });
});

test('what a colleague has deleted meanwhile is still called by its name', async () => {
  const { voxnik, save, view, work, ada, other, synchronize, questions } = await openScene();
  const [gone, notes] = [view(), work.field('notes')];
  const { params } = other;
  await ada.call('DELETE lists/:listAllId/views/:viewAllId', { params: { ...params, viewAllId: gone.id } });
  await ada.call('DELETE lists/:listAllId/elements/:elementAllId', { params: { ...params, elementAllId: notes.id } });
  await synchronize();
  for (const edit of [
    voxnik.listView(gone).update({ isPublic: !gone.isPublic }, { from: gone }),
    voxnik.element(notes).update({ description: 'Anything' }, { from: notes }),
  ]) {
    const refused = expect(save(edit as never)).rejects.toBeTruthy();
    await expect.poll(() => questions().at(-1)?.action.action).toBe(edit.action);
    await voxnik.dropAction();
    await refused;
  }
  expect(questions().map(({ error }) => error.translateValues?.name)).toEqual([gone.name, notes.name]);
});
