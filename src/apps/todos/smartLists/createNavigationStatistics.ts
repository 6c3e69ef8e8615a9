import { debounce, isEqual } from 'es-toolkit';
import { deviceTimezone } from '@/shared/dates/zonedTime';
import { eventBus } from '@/shared/eventBus';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import { lastCounts } from './lastCounts';
import { onTasksChanged } from './onTasksChanged';

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** The assignee filter was switched on or off, or now applies to other lists. */
    'voxnik-assignee-filter-changed': [];
  }
}

const reloadDelay = 500;

export type NavigationStatistics = ReturnType<typeof createNavigationStatistics>;

/** The counts of open and overdue tasks, kept current for as long as any panel shows them. */
export function createNavigationStatistics(scope: Scope) {
  const voxnik = VoxnikStore();
  const statistics$ = new ObservableValue(lastCounts.read());
  const loadedAtLeastOnce$ = new ObservableValue(false);
  const begin = scope.newestOnly();
  let starts = 0;
  let following: Scope | undefined;

  async function reload() {
    const isNewest = begin();
    const day = { today: today$.getValue(), timezone: deviceTimezone() };
    const statistics = await voxnik.globalEntries().loadStatisticsForTodosApp(day).catch(console.warn);
    if (!statistics || !isNewest()) return;
    if (!isEqual(statistics, statistics$.getValue())) {
      statistics$.setValue(statistics);
      lastCounts.write(statistics);
    }
    loadedAtLeastOnce$.setValue(true);
  }

  function follow(scope: Scope) {
    const reloadSoon = debounce(() => void reload(), reloadDelay);
    scope.add(reloadSoon.cancel);
    onTasksChanged(scope, reloadSoon);
    scope.add(voxnik.userViews().subscribe(() => void reload()));
    scope.add(eventBus.on('voxnik-assignee-filter-changed', () => void reload()));
    scope.add(today$.stream(() => void reload()));
  }

  return {
    statistics$: statistics$.readOnly(),
    loadedAtLeastOnce$: loadedAtLeastOnce$.readOnly(),

    /** Call `stop` once for each `start`. */
    start(): void {
      if (starts++ === 0) follow((following = scope.child()));
    },

    stop(): void {
      if (starts > 0 && --starts === 0) following?.destroy();
    },
  };
}
