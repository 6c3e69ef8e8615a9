import { expect, onTestFinished, test, vi } from 'vitest';
import { userViewModi } from '@/shared/constants/viewTypes';
import { eventBus } from '@/shared/eventBus';
import { newUuid } from '@/shared/uuid';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { startClock } from '@/shell/timing/clock';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { createNavigationStatistics } from './createNavigationStatistics';
import { listedSmartLists } from './smartLists';

async function openPage() {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const page = await provideTodosServices(server, ada);
  await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  return { ...page, ada, statistics: createNavigationStatistics(page.scope) };
}

test('a new task is counted, and brings the smart lists that count it into the navigation, also at the next start', async () => {
  const { voxnik, scope, ada, statistics } = await openPage();
  const listId = ada.inbox.id;
  const counts = () => statistics.statistics$.getValue();
  statistics.start();
  await voxnik.ensureListSynchronizations({ listIds: [listId] });
  await voxnik.startBackgroundSynchronization();
  await expect.poll(() => counts().byListId[listId]).toEqual({ total: 0, overdue: 0 });

  const dueDate = (await voxnik.elements({ listId }).load()).find(({ name }) => name === 'Due Date')!;
  await voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create({ [`${dueDate.uuid}_date`]: '2020-01-01' }));
  await expect.poll(() => counts().byListId[listId]).toEqual({ total: 1, overdue: 1 });

  const listed = (smartListsVisibility = ada.user.settings.smartListsVisibility) =>
    listedSmartLists({ smartListsVisibility }, counts()).map(({ stateName }) => stateName);
  const { USER_TODAY, USER_AGENDA, USER_DONE } = userViewModi;
  expect(listed()).toEqual(['userToday', 'userAgenda']);
  expect(listed({ [USER_TODAY]: 'hidden', [USER_AGENDA]: 'odd', [USER_DONE]: 'visible' })).toEqual([
    'userAgenda',
    'userAll',
    'userDone',
  ]);

  const nextStart = createNavigationStatistics(scope);
  expect(nextStart.statistics$.getValue()).toEqual(counts());
});

test('a burst of changes and a new day each cost one count, until the last panel has stopped', async () => {
  const { voxnik, scope, statistics } = await openPage();
  const loadStatisticsForTodosApp = vi.fn(async () => ({ byListId: {}, byViewType: {} }));
  vi.spyOn(voxnik, 'globalEntries').mockReturnValue({ ...voxnik.globalEntries(), loadStatisticsForTodosApp });
  vi.useFakeTimers({ now: new Date('2026-03-25T12:00') });
  vi.stubGlobal('document', new EventTarget());
  onTestFinished(() => void vi.useRealTimers().unstubAllGlobals());
  startClock(scope);
  function change(times: number) {
    for (let done = 0; done < times; done++) {
      eventBus.emit('voxnik-collection-listentries-changed', []);
      vi.advanceTimersByTime(400);
    }
    vi.advanceTimersByTime(100);
  }

  statistics.start();
  statistics.start();
  statistics.stop();
  change(10);
  expect(loadStatisticsForTodosApp).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(24 * 3600_000);
  expect(loadStatisticsForTodosApp).toHaveBeenCalledTimes(3);

  statistics.stop();
  change(1);
  expect(loadStatisticsForTodosApp).toHaveBeenCalledTimes(3);
});
