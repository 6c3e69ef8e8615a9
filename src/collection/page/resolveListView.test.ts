/*
 * Resolves list views against a test server and the real data layer, while the router and the
 * dialogs are spies. A shared setup registers Ada, creates a view of the wanted type in her Inbox
 * and returns a resolve function, so that each test can first change the connection, the route or
 * the server's data. The tests then follow the resolved view further, since it keeps reacting to
 * changed fields and addresses after the promise has settled.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import { newUuid } from '@/shared/uuid';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import * as services from '@/shell/services';
import { Stayed } from '@/shell/Stayed';
import type { Route } from '@/start/routes/State';
import { listView } from '@/views/list/listView';
import { useTestServer } from '../../../server/testing/useTestServer';
import { provideCollection } from '../provideCollection';
import { viewTypeTable } from '../viewTypes/viewTypeTable';
import { resolveListView } from './resolveListView';

/**
 * Takes the place of the real view's code. It is a different object from listView, so a test can
 * tell which of the two was loaded.
 */
const built = { create: () => ({}), View: () => null };

/** Ada's Inbox with a view of this type, over the real data layer. */
async function prepare(type: keyof typeof viewTypeTable, { isKnown = true } = {}) {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const { voxnik, scope, setOnline } = await provideTodosServices(server, ada);
  const listId = ada.inbox.id;
  const row = viewTypeTable[type];
  // A known type keeps its row's other settings, such as whether it works offline, and only its
  // code is replaced. For an unknown type the row is emptied, as in an app that has never heard of
  // it.
  Object.assign(viewTypeTable, { [type]: isKnown ? { ...row, load: loader(async () => built) } : undefined });
  // The table is shared by the whole module, so the original row is put back for the tests that
  // follow.
  onTestFinished(() => void Object.assign(viewTypeTable, { [type]: row }));

  const route$ = new ObservableValue<Route>({ name: 'list', params: {} });
  const router = { settled: async () => {}, go: vi.fn(), reload: vi.fn(), params: () => route$.getValue().params };
  const alert = vi.fn(async (_: object) => {});
  services.RouterService.provide(() => router as never);
  services.VoxnikConfirmService.provide(() => ({ alert }) as never);
  services.NavigationBarParameterService.provide(() => ({ updateParams() {} }) as never);
  services.VoxnikRecentListsService.provide(() => ({ setMostRecentList() {} }) as never);
  // The resolver passes this type on as the preferred one, which makes it open the view created
  // below. Nothing is to be created automatically.
  appConfigProvider.assign({ preferredViewType: viewTypes[type], autoCreatePreferredViewType: false });
  provideCollection(scope);

  await voxnik.getWorkspacesWithListsForMe();
  await voxnik.dispatch(voxnik.listView({ listId, uuid: newUuid() }).create({ name: 'Plan', type: viewTypes[type] }));
  const resolve = () => resolveListView(scope, { list$: new ObservableValue(ada.inbox), route$, onFailure() {} });
  return { voxnik, ada, listId, setOnline, router, route$, alert, resolve };
}

test('a type that only a newer server knows is shown as the list', async () => {
  const { shown } = await (await prepare('GANTT', { isKnown: false })).resolve();
  // The unknown type falls back to the module of the list view, and asks for no fields.
  expect(shown!.module).toBe(listView);
  expect(shown!.missingFields$.getValue()).toEqual([]);
});

test('a view waits for its required field, and is never given fields without it', async () => {
  const { voxnik, listId, resolve } = await prepare('MINDMAP');
  const { missingFields$, inputs } = (await resolve()).shown!;
  // Looks at the fields handed to the view, which may differ from those the list has at the
  // moment.
  const hasField = () => inputs.listElements$.getValue().some(({ name }) => name === 'Map');
  expect(missingFields$.getValue()).toEqual(['Hierarchy']);

  const field = { uuid: newUuid(), name: 'Map', elementcategory: elementCategoryByName('Hierarchy').id };
  await voxnik.dispatch(voxnik.elements({ listId }).create(field));
  await expect.poll(() => [missingFields$.getValue(), hasField()]).toEqual([[], true]);
  await voxnik.dispatch(voxnik.element({ listId, uuid: field.uuid }).deprecate());
  // Once the field is gone it is reported missing again, yet the view keeps the fields it had,
  // "Map" included. That way it never has to draw without the field it requires.
  await expect.poll(() => [missingFields$.getValue(), hasField()]).toEqual([['Hierarchy'], true]);
});

test('offline, a view that needs the server is refused by its name, and another can still be chosen', async () => {
  const { voxnik, listId, setOnline, router, route$, alert, resolve } = await prepare('CALENDAR');
  await voxnik.activateListSyncForList({ listId });
  // The offline copy must be complete before the connection is cut, because the view and the
  // fields are then read from the device.
  await expect.poll(() => voxnik.isListAvailableOffline({ listId })).toBe(true);
  await setOnline(false);
  const text = 'Sorry, Plan is not supported offline yet.';
  expect(await resolve()).toEqual({ unsupported: text });
  expect(alert).toHaveBeenCalledWith({ title: 'View not supported', text });

  router.reload.mockResolvedValue(undefined);
  // The address is followed for a refused view too, so choosing another view still leads to a
  // reload.
  route$.setValue({ name: 'list', params: { v: 'other' } });
  await expect.poll(() => router.reload).toHaveBeenCalled();
});

test('a view that a guard has kept returns to the address', async () => {
  const { router, route$, resolve } = await prepare('WIKI');
  const { view } = (await resolve()).shown!.inputs;
  // The first navigation comes from opening the view. It is awaited and cleared, so that the last
  // call below can only be the return.
  await expect.poll(() => router.go).toHaveBeenCalled();
  router.go.mockClear();
  // Rejects the way a navigation does when a guard keeps the person where they are.
  router.reload.mockRejectedValue(new Stayed());
  route$.setValue({ name: 'list', params: { v: 'other' } });
  await expect.poll(() => router.go.mock.lastCall?.[1]).toMatchObject({ v: view.shortId });
});

test('a view that was deleted meanwhile opens from what the device holds, and leads on to another', async () => {
  const { voxnik, ada, listId, router, route$, resolve } = await prepare('TABLE');
  appConfigProvider.assign({ preferredViewType: 'any' });
  const views = await voxnik.listViews({ listId }).load();
  // The Inbox has a list view besides the table created in the setup, and that is the one left
  // after the deletion.
  const [table, other] = ['TABLE', 'LIST'].map(type => views.find(view => view.type === viewTypes[type as 'LIST'])!);
  const params = { listAllId: listId, viewAllId: table!.id! };
  // Deleted by a direct call to the server and not through the data layer, so the device still
  // holds the view when it is resolved.
  await ada.call('DELETE lists/:listAllId/views/:viewAllId', { params });
  Object.assign(router, { stateName: () => 'list' });
  route$.setValue({ name: 'list', params: { v: table!.shortId } });

  const { view } = (await resolve()).shown!.inputs;
  expect(view.uuid).toBe(table!.uuid);
  // The deletion becomes known only after the view has opened, and then the address moves to the
  // remaining view.
  await expect.poll(() => router.go.mock.lastCall?.[1]).toMatchObject({ v: other!.shortId });
});
