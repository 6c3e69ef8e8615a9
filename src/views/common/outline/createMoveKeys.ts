import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/**
 * Runs the moves that keys ask for one after another, since each depends on where the one before has put its entry. A
 * key that is held down repeats faster than entries move: what it asks for in the meantime is left out.
 */
export function createMoveKeys() {
  let waiting = 0;
  let turn = Promise.resolve();

  return (event: KeyboardEvent, move: () => Promise<void>) => {
    event.preventDefault();
    if (waiting > 0 && event.repeat) return;
    waiting++;
    turn = turn
      .then(move)
      .catch(reportDialogFailure)
      .finally(() => waiting--);
  };
}
