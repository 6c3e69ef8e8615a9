import { globals } from '@/shell/globals';

/** The phone shell opens the page as a file, and so keeps its addresses behind "#". */
export const addressPrefix = globals.isMobileApp ? '#' : '';

/** The address and the browser's history. Steps are numbered: a page cannot refuse Back or Forward, only undo it. */
export function createAddressBar() {
  const numberOfStep = (): number | undefined => history.state?.step;
  const read = () => (addressPrefix ? location.hash.slice(1) : location.href.slice(location.origin.length));
  let step = numberOfStep() ?? 0;
  let accepted = step;
  let onUndone: (() => void) | undefined;
  history.replaceState({ step }, '');

  return {
    read,

    show(address: string, replaces: boolean): void {
      if (address === read()) return;
      if (!replaces) step++;
      accepted = step;
      history[replaces ? 'replaceState' : 'pushState']({ step }, '', addressPrefix + address);
    },

    /** For every `popstate`. False when it is only the end of `undo`. */
    noteStep(): boolean {
      // A step without a number is new: somebody has typed another fragment.
      step = numberOfStep() ?? step + 1;
      history.replaceState({ step }, '');
      const isUndone = !!onUndone && step === accepted;
      onUndone?.();
      onUndone = undefined;
      return !isUndone;
    },

    accept: () => void (accepted = step),

    /** Returns to the step that was accepted last. */
    undo: () =>
      new Promise<void>(resolve => {
        if (step === accepted) return resolve();
        onUndone = resolve;
        history.go(accepted - step);
      }),
  };
}
