import { expect, onTestFinished, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import {
  NavigationBarParameterService,
  RouterService,
  UiVisibilityService,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import type { Router } from '@/start/routes/createRouter';
import { useTestServer } from '../../../server/testing/useTestServer';
import { NavigationBarController } from './NavigationBarController';
import { provideNavigation } from './provideNavigation';

async function openBar() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const list = await ann.createList('Groceries');
  const work = await ann.call('POST workspaces', { body: { name: 'Work' } });
  const { scope, voxnik } = await provideTodosServices(server, ann);
  const route$ = new ObservableValue({ name: 'list', params: {} });
  RouterService.provide(() => ({ route$: route$.readOnly() }) as Router);
  provideNavigation(scope);
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  return { ann, list, work, voxnik, route$, bar: NavigationBarController(scope), ...NavigationBarParameterService() };
}

test('the open list is followed through a new name and a move, until it is gone', async () => {
  const { ann, list, work, voxnik, setParams, getParams } = await openBar();
  setParams({ title: 'Open', selectedList: list, workspace: ann.folder });

  await voxnik.dispatch(voxnik.list(list).update({ name: 'Food' }));
  await voxnik.dispatch(voxnik.list(list).moveToWorkspace({ workspaceId: work.id }));
  expect(getParams()).toMatchObject({ title: 'Open', selectedList: { name: 'Food' }, workspace: { id: work.id } });

  await voxnik.dispatch(voxnik.list(list).deprecate());
  expect(getParams()).toEqual({ title: 'Open' });
});

test("somebody else's published list stays open when the own lists change, and goes with the next screen", async () => {
  const { list, voxnik, setParams, getParams } = await openBar();
  const published = { ...list, id: 9999 };
  setParams({ selectedList: published });
  await voxnik.dispatch(voxnik.list(list).update({ name: 'Food' }));
  expect(getParams().selectedList).toBe(published);
  expect(setParams({ title: 'Admin' })).toEqual({ title: 'Admin' });
});

test('screens that stand alone have no bar, nor have their sub-states', async () => {
  const { route$, bar } = await openBar();
  const states = { '': false, 'list.entry': true, globalAddEntry: false, 'msTeams.loginEnd': false, msTeamsX: true };
  for (const [name, isShown] of Object.entries(states)) {
    route$.setValue({ name, params: {} });
    expect(bar.showNavigationBarContainer$.getValue(), name).toBe(isShown);
  }
});

test('a sub-header stands over lists and personal views, unless all that a list shows there is hidden', async () => {
  const { route$, showNavigationBarSubHeader$ } = await openBar();
  const all = ['filters', 'views', 'listName', 'workspaceLists'] as const;
  const cases = [
    ['list.entry', all.slice(1), true],
    ['list', all, false],
    ['userTags', all, true],
    ['index', [], false],
  ] as const;
  for (const [name, hidden, isShown] of cases) {
    route$.setValue({ name, params: {} });
    UiVisibilityService().setHiddenUiElements(hidden);
    expect(showNavigationBarSubHeader$.getValue(), name).toBe(isShown);
  }
});

test.each([
  { wasOpen: false, steps: ['drag', 'dragend', 299], isOpen: true },
  { wasOpen: false, steps: ['drag', 'dragend', 300], isOpen: false },
  { wasOpen: true, steps: ['drag', 'dragend', 300], isOpen: true },
  { wasOpen: false, steps: ['drag', 'dragend', 100, 'drag', 1000], isOpen: true },
  { wasOpen: false, steps: ['drag', 'dragend', 100, 'drag', 'dragend', 300], isOpen: false },
] as const)('the lists menu (open: $wasOpen) after $steps is open: $isOpen', async ({ wasOpen, steps, isOpen }) => {
  const { isListsMenuVisible$ } = (await openBar()).bar;
  isListsMenuVisible$.setValue(wasOpen);
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  for (const step of steps) {
    if (typeof step === 'number') vi.advanceTimersByTime(step);
    else eventBus.emit(`voxnik-move-entry-to-list:${step}`);
  }
  expect(isListsMenuVisible$.getValue()).toBe(isOpen);
});
