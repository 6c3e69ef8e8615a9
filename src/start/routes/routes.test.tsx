import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { User } from '@/shared/records/user';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import { voxnikAssignedToUserId$ } from '@/addons/personalViewChoices';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { Dock } from '@/ui/dialogs/docks/Dock';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { createPageTitle } from '../createPageTitle';
import { screens } from '../screens';
import { createRouteHistory } from './createRouteHistory';
import { createRouter } from './createRouter';
import * as listStates from './listStates';
import * as personalViewStates from './personalViewStates';
import { reportRouteErrors } from './reportRouteErrors';
import { routeAddresses } from './routeAddresses';
import { routeTable } from './routeTable';

const testAddress = location.href;
afterEach(() => history.replaceState(null, '', testAddress));

const given = <T,>(value: T) => loader(async () => value);
const address = () => location.pathname + location.search;

/** The real table and states over a data layer that knows every list but "secret", and every entry. */
async function startAt(url: string, { user = { id: 1 } as User | null, isOnline = true } = {}) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  await mountWithDialogs(<Dock dockMode="outerRight" />);
  const seen = { errors: [] as unknown[], rooms: [] as string[], selected: [] as string[], saved: [] as unknown[] };
  const clear = vi.fn();
  const isSlow$ = new ObservableValue(true);

  const fake = (service: { provide(make: () => never): void }, members: object) =>
    service.provide(() => members as never);
  fake(services.AuthenticationService, { isGuest: () => !user });
  fake(services.ErrorDialogService, { openErrorDialog: ({ error }: { error: unknown }) => seen.errors.push(error) });
  fake(services.CollectionService, { list$: new ObservableValue(null), setCollectionLoadingTo() {}, clear });
  fake(services.CollectionServiceSelectedEntries, {
    replaceSelectionGlobally: (all?: { selectedUuids: string[] }[]) => (seen.selected = all?.[0]!.selectedUuids ?? []),
  });
  fake(services.WorkspacesAndListsLiveCache, {
    getWorkspace: async () => undefined,
    getWorkspacesWithLists: async () => [],
    async getList({ shortId }: { shortId: string }) {
      if (shortId === 'secret') throw VoxnikErrorCodes.FORBIDDEN;
      if (shortId === 'slow') await new Promise(resolve => isSlow$.onChange(resolve));
      return { id: shortId, name: `List ${shortId}` };
    },
  });
  fake(services.VoxnikStore, {
    isOnline: () => isOnline,
    checkConnection: async () => isOnline,
    isListAvailableOffline: async ({ listId }: { listId: string }) => listId === 'stored',
    userViews: () => ({ loadPreferred: async () => ({ settings: { recentUserIds: [3, 7, 5, 9, 11, 13] } }) }),
    userView: () => ({ update: (changes: unknown) => changes, subscribe: () => () => {} }),
    dispatch: async (changes: unknown) => seen.saved.push(changes),
    onActionDropped: () => () => {},
    elements: () => ({ load: async () => [] }),
    entries: () => ({ loadEntryUsingAllId: async (id: { listEntryAllId: string }) => ({ uuid: id.listEntryAllId }) }),
    requestSocketRoom: async (room: string) => seen.rooms.push(room),
    releaseSocketRoom: async (room: string) => seen.rooms.splice(seen.rooms.indexOf(room), 1),
  });
  services.VoxnikTitleService.provide(createPageTitle);

  const Blank = given(() => null);
  Object.assign(screens, { home: Blank, list: Blank, userToday: Blank, userTags: Blank, userAssignments: Blank });
  screens.login = screens.register = given(() => createDialog({ body: () => null }));
  screens.entryDetails = given(({ listEntry }) =>
    createDialog({
      body: ({ dialog }) => (
        <button class="details" onClick={() => dialog.cancel()}>
          {listEntry.uuid}
        </button>
      ),
    }),
  );

  history.replaceState(null, '', url);
  const laterPage = { start: async () => ({ ...listStates, ...personalViewStates }) };
  const router = createRouter(scope, routeTable(laterPage as never), async () => ({ user }));
  services.RouterService.provide(() => router);
  const routeHistory = createRouteHistory(scope);
  services.VoxnikHistoryService.provide(() => routeHistory);
  reportRouteErrors(scope);
  router.start();
  await expect.poll(() => router.stateName() || seen.errors[0]).toBeTruthy();
  return { router, routeHistory, seen, clear, isSlow$ };
}

test.each([
  ['/c/abc?v=q7', 'list', '/c/abc/?v=q7'],
  ['/i/abc/xyz', 'list.entry', '/i/abc/xyz/'],
  ['/i/abc/xyz/call-bob?v=q7', 'list.entry', '/i/abc/xyz/call-bob?v=q7'],
  ['/collections/abc/views/q7/entries/xyz', 'list.entry', '/i/abc/xyz/?v=q7'],
  ['/my-favorites/entries/abc/xyz?filterByTagId=4', 'userTags.entry', '/my-favorites/i/abc/xyz?filterByTagId=4'],
  ['/knowledgebase#/lists/abc/sections/s1/entries/xyz?ref=1', 'list.entry', '/i/abc/xyz/'],
  ['/no/such/screen', 'index', '/'],
  ['/c/%E0%A4%A/broken', 'index', '/'],
  ['/debug', 'index', '/'],
  ['/today/', 'userToday', '/today/'],
  ['/today/?from=mail/#/', 'userToday', '/today/?from=mail/'],
  ['/c/a%2Fb?v=1%262&unknown=3', 'list', '/c/a%2Fb/?v=1%262'],
])('%s opens %s at %s', async (url, name, finalAddress) => {
  const { router } = await startAt(url);
  expect([router.stateName(), address()]).toEqual([name, finalAddress]);
});

test.each([
  ['/templates/categories', 'templates.details'],
  ['/templates/categories/4/9', 'templates.categories.template'],
  ['/docs/api/type/errorcode', 'apiDocumentation.type'],
])('%s, which several states would fit, belongs to %s', (url, name) => {
  expect(routeAddresses(routeTable({} as never)).routeAt(url)?.name).toBe(name);
});

test.each([
  ['/c/', VoxnikErrorCodes.NOT_FOUND.name],
  ['/today/i/abc/', 'Invalid link'],
  ['/today/i//xyz', 'Invalid link'],
])('%s, which was cut short, fails as "%s"', async (url, name) => {
  const { seen } = await startAt(url);
  expect([seen.errors, address()]).toMatchObject([[{ name }], url]);
});

test.each(['list', 'index.entry', 'debug'])('going to "%s", which cannot be reached, is rejected', async name => {
  const { router } = await startAt('/today');
  await expect(router.go(name as never)).rejects.toThrow('No route');
  expect(router.stateName()).toBe('userToday');
});

test('a list stays entered under its entries and its changing name, and is cleared when it is left', async () => {
  const { router, clear } = await startAt('/c/abc');
  const view = router.view$.getValue();
  await router.go('list', { listName: 'work', v: 'q7' });
  await router.go('list.entry', { listShortId: 'abc', entryShortId: 'xyz', v: 'q7' });
  expect(address()).toBe('/i/abc/xyz/?v=q7');
  await router.go('list');
  expect(router.view$.getValue()).toBe(view);
  expect(document.title).toBe('List abc | Voxnik');

  await router.reload();
  expect(router.view$.getValue()).not.toBe(view);
  expect(clear).not.toHaveBeenCalled();
  await router.go('list.entry', { listShortId: 'other', entryShortId: 'xyz' });
  expect(clear).toHaveBeenCalledOnce();
});

test('a route that fails or is overtaken leaves the screen as it was', async () => {
  const { router, seen, clear, isSlow$ } = await startAt('/c/abc');
  const view = router.view$.getValue();
  await expect(router.go('list', { listShortId: 'secret' })).rejects.toBeTruthy();
  expect([seen.errors, address()]).toEqual([[VoxnikErrorCodes.FORBIDDEN], '/c/secret/']);
  expect(router.view$.getValue()).toBe(view);
  expect(clear).not.toHaveBeenCalled();

  const overtaken = router.go('list', { listShortId: 'slow' });
  await new Promise(requestAnimationFrame);
  await router.go('userToday');
  isSlow$.setValue(false);
  await expect(overtaken).rejects.toBeTruthy();
  expect([router.stateName(), address(), seen.errors.length]).toEqual(['userToday', '/today', 1]);
});

test('going back shows the former screen, and a replaced step is gone', async () => {
  const { router } = await startAt('/c/abc/');
  await router.go('userToday');
  await router.go('userTags', {}, { location: 'replace' });
  router.goToUrl('/my-favorites');
  history.back();
  await expect.poll(router.stateName).toBe('list');
  history.forward();
  await expect.poll(router.stateName).toBe('userTags');
});

test('going to the screen that is shown calls off a change that is under way', async () => {
  const { router, isSlow$ } = await startAt('/c/abc/');
  const view = router.view$.getValue();
  router.goToUrl('/c/slow/');
  await new Promise(requestAnimationFrame);
  await router.go('list', { listShortId: 'abc' });
  isSlow$.setValue(false);
  await new Promise(requestAnimationFrame);
  expect([router.view$.getValue(), address()]).toEqual([view, '/c/abc/']);
});

test('offline, only a stored list opens', async () => {
  const { router, seen } = await startAt('/c/stored', { isOnline: false });
  expect(router.stateName()).toBe('list');
  await expect(router.go('list', { listShortId: 'abc' })).rejects.toBeTruthy();
  expect(seen.errors).toMatchObject([
    { code: 'S6', description: expect.stringContaining('This list is not available') },
  ]);
});

test.each([
  ['/today/i/abc/xyz', undefined],
  ['/c/published', '/today/i/abc/xyz'],
])('a guest at %s who wants to go to %s signs in first, and goes on there', async (url, link) => {
  const { router, routeHistory, seen } = await startAt(url, { user: null });
  if (link) router.goToUrl(link);
  await expect.poll(address).toBe('/login');
  expect(seen.errors).toEqual([]);
  for (const name of ['register', 'login'] as const) await router.go(name);
  expect(routeHistory.getLastState()).toBe('userToday.entry');
  expect(routeHistory.getLastStateParams()).toMatchObject({ entryShortId: 'xyz' });
});

test('the chosen person and the address follow each other', async () => {
  const { router, seen } = await startAt('/my-team?assignedToUserId=7');
  expect(seen.saved).toMatchObject([{ settings: { recentUserIds: [7, 3, 5, 9, 11] } }]);
  expect(voxnikAssignedToUserId$.getValue()).toBe(7);
  voxnikAssignedToUserId$.setValue(9);
  await expect.poll(address).toBe('/my-team?assignedToUserId=9');
  await router.go('userToday');
  expect([voxnikAssignedToUserId$.getValue(), address()]).toEqual([undefined, '/today']);
});

test('a personal view holds one entry, one room and one selection at a time', async () => {
  const { router, seen } = await startAt('/today/i/a/first');
  const details = () => [...document.querySelectorAll('.details')].map(element => element.textContent);
  await router.go('userToday.entry', { listShortId: 'b', entryShortId: 'second' });
  await expect.poll(details).toEqual(['second']);
  expect(seen).toMatchObject({ rooms: ['voxnik_room_list_b_activities'], selected: ['second'] });
  expect(address()).toBe('/today/i/b/second');

  document.querySelector<HTMLElement>('.details')!.click();
  await expect.poll(address).toBe('/today');
  expect(seen).toMatchObject({ rooms: [], selected: [] });
});
