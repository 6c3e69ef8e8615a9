import { debounce } from 'es-toolkit';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

/** In ms after the last change. */
const DELAY = 150;

/**
 * Calls `ask` soon after the list's entries have changed, for counts and sums that are asked for again and never added
 * up from events. Without an offline copy the server answers, which knows of a change only once that is saved.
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
}
