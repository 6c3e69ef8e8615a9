import { expect, test, vi } from 'vitest';
import { provideUserTags } from '@/addons/userTags/provideUserTags';
import type { WidgetData } from '@/platform/phone/WidgetData';
import { eventBus } from '@/shared/eventBus';
import { getTaskData } from '@/shared/entries/getTaskData';
import { valueKey, type EntryValues } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import { newUuid } from '@/shared/uuid';
import { GlobalAddEntryService, RouterService, ToastService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { feedWidget } from './feedWidget';
import { runWidgetIntent } from './runWidgetIntent';

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const services = await provideTodosServices(server, ann);
  const { voxnik, scope } = services;
  const listId = ann.inbox.id;
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  await voxnik.ensureListSynchronizations({ listIds: [listId] });
  await voxnik.startBackgroundSynchronization();
  await expect.poll(() => voxnik.isListAvailableOffline({ listId })).toBe(true);
  const elements = await voxnik.elements({ listId }).load();
  const field = (tag: string) => elements.find(element => hasTodoTag(element, tag))!;

  async function add(values: EntryValues) {
    const entry = voxnik.entry({ listId, uuid: newUuid() });
    await voxnik.dispatch(entry.create(values));
    await expect.poll(async () => (await entry.load()).id).toBeDefined();
    return entry.load();
  }
  provideUserTags(scope);
  ToastService.provide(() => new Toasts());
  const go = vi.fn(async () => null);
  RouterService.provide(() => ({ go, params: () => ({}), stateName: () => 'index' }) as never);
  const toasts = () =>
    ToastService()
      .getAll()
      .map(toast => toast.content$.getValue().title);
  return { ...services, ann, listId, field, add, go, toasts };
}

test('the widget gets the open tasks in words, follows them, and nothing more of whoever has signed out', async () => {
  const { voxnik, scope, field, add, listId } = await setUp();
  const { id, uuid } = await add({ [valueKey(field('dueDate'), 'date')]: '2020-03-25T00:00:00.000Z' });
  const setData = vi.fn(async (_data: WidgetData) => {});
  feedWidget(scope, { getWidgetCount: async () => 1, setData });
  await expect.poll(() => setData.mock.calls).toHaveLength(1);

  const shown = () => setData.mock.lastCall![0].lists;
  const words = { displayString: `Task ${id}`, dueDateDisplayString: '03/25/2020', listName: 'Inbox' };
  const task = { uuid, listId, ...words, overdue: true, starred: false };
  expect(shown()[0]).toEqual({ key: `list_${listId}`, name: 'Inbox', tasks: [task] });
  expect(shown().map(({ name }) => name)).toEqual(['Inbox', 'Today', 'Week']);
  await add({ [valueKey(field('title'), 'text')]: 'Milk' });
  await expect.poll(() => shown()[0]!.tasks.map(each => each.displayString)).toContain('Milk');

  const { globalEntries } = voxnik;
  let answer = (_: Awaited<ReturnType<typeof loadDataForTodosAppWidget>>) => {};
  const { loadDataForTodosAppWidget } = globalEntries();
  const read = vi.fn(() => new Promise<Parameters<typeof answer>[0]>(resolve => (answer = resolve)));
  vi.spyOn(voxnik, 'globalEntries').mockReturnValue({ ...globalEntries(), loadDataForTodosAppWidget: read });
  eventBus.emit('voxnik-collection-listentries-changed', []);
  await expect.poll(() => read.mock.calls.length).toBeGreaterThan(0);
  const sent = setData.mock.calls.length;
  await voxnik.logout({ discardUnsentChanges: true });
  answer({ lists: [{ key: 'list_1', name: 'Secret', tasks: [] }] });
  await new Promise(resolve => setImmediate(resolve));
  expect(setData).toHaveBeenCalledTimes(sent);
});

test('a tap in the widget opens its task, then completes it or turns its star', async () => {
  const { voxnik, ann, field, add, go, toasts, listId } = await setUp();
  const { uuid, shortId } = await add({ [valueKey(field('title'), 'text')]: 'Milk' });
  const extras = { VOXNIK_ENTRY_UUID: uuid, VOXNIK_LIST_ID: String(listId) };
  const starred = async () =>
    (await voxnik.userTagAssignments().load()).filter(({ tagIds }) => tagIds.length > 0).length;

  await runWidgetIntent({ action: 'VOXNIK_TOGGLE_ENTRY_USER_TAG', extras });
  expect([await starred(), toasts()]).toEqual([1, ['Starred task']]);
  await runWidgetIntent({ action: 'VOXNIK_TOGGLE_ENTRY_USER_TAG', extras });
  expect([await starred(), toasts()]).toEqual([0, ['Starred task', 'Unstarred task']]);
  const params = expect.objectContaining({ listShortId: ann.inbox.shortId, entryShortId: shortId });
  expect(go).toHaveBeenLastCalledWith('list.entry', params, undefined);

  // The second tap comes from a widget that still shows the task as open.
  for (const _ of [1, 2]) await runWidgetIntent({ action: 'VOXNIK_CHECK_TASK', extras });
  expect(toasts().slice(2)).toEqual(['Marked task as done', 'Marked task as done']);
  const done = getTaskData({ list: ann.inbox, listElements: [field('stage')] })!.done!;
  expect((await voxnik.entry({ uuid, listId }).load())[valueKey(field('stage'), 'categories')]).toEqual([done.id]);

  go.mockClear();
  await runWidgetIntent({ action: 'VOXNIK_OPEN_ENTRY', extras: { VOXNIK_ENTRY_UUID: uuid } });
  expect(go).not.toHaveBeenCalled();
});

test('quick add opens with the list that the widget shows, and a smart list is none', async () => {
  const { ann, listId } = await setUp();
  const openDialog = vi.fn(async () => null);
  GlobalAddEntryService.provide(() => ({ openDialog }) as never);
  for (const key of [`list_${listId}`, 'view_15', undefined])
    await runWidgetIntent({ action: 'VOXNIK_ADD_ENTRY', extras: { VOXNIK_SELECTED_LIST_KEY: key } });
  expect(openDialog.mock.calls).toEqual([
    [{ selectedList: expect.objectContaining({ shortId: ann.inbox.shortId }) }],
    [{}],
    [{}],
  ]);
});
