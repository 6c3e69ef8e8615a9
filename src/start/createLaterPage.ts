import { loadLaterTexts } from '@/localization/textTables';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

const loadCode = loader(async () => (await Promise.all([import('./startLater'), loadLaterTexts.quietly()]))[0]);

/** The second half of the page, which waits for a user or for a published list. */
export function createLaterPage(scope: Scope) {
  const isStarted$ = new ObservableValue(false);
  return {
    isStarted$: isStarted$.readOnly(),
    prefetch: () => void loadCode.quietly().catch(() => {}),

    /** Gives the behaviour of the states that came with it. */
    async start() {
      const { startLater, laterStates } = await loadCode();
      if (!isStarted$.getValue()) {
        startLater(scope);
        isStarted$.setValue(true);
      }
      return laterStates;
    },
  };
}

export type LaterPage = ReturnType<typeof createLaterPage>;
