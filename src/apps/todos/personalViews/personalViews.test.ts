import { expect, test } from 'vitest';
import { voxnikAssignedToUserId$ } from '@/addons/personalViewChoices';
import { createGroupedEntries } from '@/collection/entries/createGroupedEntries';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { userViewModi } from '@/shared/constants/viewTypes';
import { appConfigProvider } from '@/shell/appConfig';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { addDueTasks } from '../../../../e2e/testing/addDueTasks';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { todosFlags } from '../flavour/todosFlags';
import { createNavigationStatistics } from '../smartLists/createNavigationStatistics';
import { listedSmartLists } from '../smartLists/smartLists';
import { provideTodosServices } from '../testing/provideTodosServices';
import { columnByList } from './columnByList';
import { createAssignmentsView } from './createChoiceViews';
import { createTodayView } from './createDueViews';

const { USER_TODAY, USER_ASSIGNMENTS } = userViewModi;

appConfigProvider.assign(todosFlags);

const longAgo = '2020-01-01T00:00Z';

test('the assignee filter narrows a list that is shared through its folder, in the view and in its count', async () => {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const home = await ada.call('POST workspaces', { body: { name: 'Home' } });
  const [garden, diary] = [await ada.createList('Garden', home.id), await ada.createList('Diary')];
  await ada.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: home.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  addDueTasks(server, garden.id, [['Mow', longAgo, bob]]);
  addDueTasks(server, diary.id, [['Write', longAgo]]);

  const { voxnik, scope } = await provideTodosServices(server, ada);
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  await voxnik.ensureListSynchronizations({ listIds: [ada.inbox.id, garden.id, diary.id] });
  await voxnik.startBackgroundSynchronization();
  const statistics = createNavigationStatistics(scope);
  statistics.start();
  const today = createTodayView(scope, new ViewModel(await voxnik.userViews().loadPreferred({ viewType: USER_TODAY })));
  const { rows$ } = createGroupedEntries(scope, today.column);
  const titlesAndCount = () => [
    rows$
      .getValue()
      ?.entries.items.map(entry => entry.displayString)
      .sort(),
    statistics.statistics$.getValue().byViewType[USER_TODAY]?.total,
  ];

  await expect.poll(titlesAndCount).toEqual([['Mow', 'Write'], 2]);
  today.assigneeFilter.toggle();
  await expect.poll(titlesAndCount).toEqual([['Write'], 1]);

  // With nothing left to show, Today must stay within reach.
  await voxnik.dispatch(voxnik.entry(rows$.getValue()!.entries.items[0]!).deprecate());
  await expect.poll(titlesAndCount).toEqual([[], 0]);
  expect(listedSmartLists({}, statistics.statistics$.getValue()).map(({ type }) => type)).toContain(USER_TODAY);
});

test('the lists stand as in the panel, the Inbox first, before anybody has arranged them', async () => {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const attic = await ada.call('POST workspaces', { body: { name: 'Attic' } });
  const [{ id: toSortId }] = [await ada.createList('Zoo'), await ada.createList('Boxes', attic.id)];
  await bob.share(await bob.createList('Trip'), ada);
  const { voxnik, scope } = await provideTodosServices(server, ada);
  await voxnik.dispatch(voxnik.workspace(ada.folder).reorderLists({ toSortId, beforeAnchorId: -1 }));
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  const { lists$ } = columnByList(scope, () => null);
  await expect.poll(() => lists$.getValue().map(list => list.name)).toEqual(['Inbox', 'Zoo', 'Trip', 'Boxes']);
});

test('of two Inboxes with tasks for today, the other person’s names its owner', async () => {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  await bob.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: bob.folder.id },
    body: { userId: ada.id, userUuid: ada.user.uuid },
  });
  for (const { inbox } of [ada, bob]) addDueTasks(server, inbox.id, [['Write', longAgo]]);
  const { voxnik, scope } = await provideTodosServices(server, ada);
  const today = createTodayView(scope, new ViewModel(await voxnik.userViews().loadPreferred({ viewType: USER_TODAY })));
  const { rows$ } = createGroupedEntries(scope, today.column);
  const groups = () => rows$.getValue()?.groups.map(({ title }) => title);
  await expect.poll(groups).toEqual(['Inbox', 'Inbox - Bob']);
});

test('the add line remembers the last five lists, for each person apart', async () => {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const lists = [];
  for (const name of 'ABCDEF') lists.push(await ada.createList(name));
  const { voxnik, scope } = await provideTodosServices(server, ada);
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  const view = new ViewModel(await voxnik.userViews().loadPreferred({ viewType: USER_ASSIGNMENTS }));
  const { adding } = createAssignmentsView(scope, view);
  const recent = () => adding.getRecentLists().map(list => list.name);

  for (const list of [...lists, lists[3]!]) adding.onListSelected(list);
  voxnikAssignedToUserId$.setValue(ada.id + 1);
  adding.onListSelected(lists[0]!);
  expect(recent()).toEqual(['A']);
  voxnikAssignedToUserId$.setValue(undefined);
  expect(recent()).toEqual([...'DFECB']);
});
