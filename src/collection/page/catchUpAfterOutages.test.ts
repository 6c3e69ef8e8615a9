/*
 * Plays a series of lost and restored connections against catchUpAfterOutages on a fake clock, and
 * checks the time from which each run asks for changes. The scripted host records these requests
 * in `runs` and leaves them pending, so the test decides when a run succeeds or fails.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { catchUpAfterOutages } from './catchUpAfterOutages';

test('catches up from the first outage that no successful run has covered', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-25T10:00:00Z') });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const scope = new Scope();
  onTestFinished(() => void (scope.destroy(), vi.useRealTimers()));
  const runs: { since: string; end(hasWorked: boolean): void }[] = [];
  const { voxnik, emit } = await scriptedFacade({
    commands: {
      // With false, the catch-up takes the branch that sends `fromDate`, the value under test.
      isListAvailableOffline: () => false,
      updateRecentlyChangedResourcesOfList: ({ fromDate }: { fromDate: string }) =>
        new Promise((resolve, reject) =>
          runs.push({
            since: fromDate.slice(11, 16),
            end: hasWorked => (hasWorked ? resolve(null) : reject(new Error('Down'))),
          }),
        ),
    },
  });
  VoxnikStore.provide(() => voxnik);
  await voxnik.isListAvailableOffline({ listId: 1 });
  catchUpAfterOutages(scope, 1);

  async function tenMinutesAfter(name: 'reconnectFailed' | 'reconnectSucceeded') {
    emit({ name });
    // The host answers in order. After these answers, everything that it has sent before has arrived too.
    for (let trip = 0; trip < 3; trip++) await voxnik.isListAvailableOffline({ listId: 1 });
    // Longer than the throttle's pause of 60 seconds, so a run is never put off by the one before.
    await vi.advanceTimersByTimeAsync(600_000);
  }

  await tenMinutesAfter('reconnectSucceeded');
  await tenMinutesAfter('reconnectFailed');
  await tenMinutesAfter('reconnectFailed');
  await tenMinutesAfter('reconnectSucceeded');
  // This run covered the outages noticed at 10:10 and 10:20. As it fails, both stay pending, and
  // the run at 10:40 starts from the first again.
  runs[0]!.end(false);
  await tenMinutesAfter('reconnectSucceeded');
  await tenMinutesAfter('reconnectFailed');
  runs[1]!.end(true);
  await tenMinutesAfter('reconnectFailed');
  await tenMinutesAfter('reconnectSucceeded');

  // 90 seconds are taken off each notice: 10:10 gives 10:08:30, cut to 10:08. The outage noticed
  // at 10:50 began during the second run, so that run's success does not cover it and the third
  // starts at 10:48.
  expect(runs.map(run => run.since)).toEqual(['10:08', '10:08', '10:48']);
});
