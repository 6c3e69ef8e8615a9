import { loadLaterTexts } from '@/localization/textTables';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { Frame } from './Page';
import { screens } from './screens';

const flavours = {
  todos: loader(async () => (await import('@/apps/todos/flavour/configureTodos')).configureTodos),
  base: loader(async () => (await import('@/apps/general/configureGeneral')).configureGeneral),
};

const loadCode = loader(() =>
  Promise.all([import('./startLater'), flavours[globals.appType].quietly(), loadLaterTexts.quietly()]),
);

/** The second half of the page, which waits for a user or for a published list. */
export function createLaterPage(scope: Scope) {
  const frame$ = new ObservableValue<Frame | undefined>(undefined);
  return {
    frame$: frame$.readOnly(),
    /** With the list's page, which is where most visits begin. */
    prefetch: () => void Promise.all([loadCode.quietly(), screens.list?.quietly()]).catch(() => {}),

    /** Gives the states that were loaded with this half of the page. */
    async start() {
      const [{ startLater, laterStates, frame }, configureFlavour] = await loadCode();
      if (!frame$.getValue()) {
        startLater(scope, configureFlavour);
        frame$.setValue(frame);
      }
      return laterStates;
    },
  };
}

export type LaterPage = ReturnType<typeof createLaterPage>;
