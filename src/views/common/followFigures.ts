import { debounce } from 'es-toolkit';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';

/** In ms after the last change. */
const DELAY = 150;

/**
 * Calls `ask` soon after the list's entries have changed, to load counts and sums again, and on each new day, since a
 * filter may go by it. For a list without an offline copy these come from the server, so `ask` is called again once the
 * change is saved or the connection returns.
 */
export function followFigures(scope: Scope, listId: number, ask: () => unknown): void {
  const voxnik = VoxnikStore();
  const askSoon = debounce(ask, DELAY);
  let awaitsSave = false;
  scope.add(askSoon.cancel);
  scope.add(
    voxnik.entries({ listId }).subscribe(() => {
      awaitsSave = true;
      askSoon();
    }),
  );
  scope.add(
    voxnik.onQueueChange(async () => {
      if (!awaitsSave || !(await voxnik.isQueueEmpty())) return;
      awaitsSave = false;
      askSoon();
    }),
  );
  scope.add(voxnik.entries({ listId }).onReloadNeeded(() => askSoon()));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && askSoon()));
  scope.add(today$.onChange(() => askSoon()));
}
