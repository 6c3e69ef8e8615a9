import { validateParameters } from '@/shared/validateParameters';
import type { Scope } from '@/shell/Scope';
import type { Router } from '../routes/createRouter';
import type { GoOptions, RouteParams } from '../routes/State';
import { runBlocks } from '../runBlocks';

interface Listener {
  callback(
    event: Event,
    toState: { name: string },
    toParams: RouteParams,
    fromState: { name: string },
    fromParams: RouteParams,
    options: GoOptions,
  ): unknown;
  preventStateChange?: boolean;
}

/**
 * Lets outside scripts hear of a change of screen before it happens, and cancel it. Every listener hears of it, also
 * when another one has cancelled it or failed.
 */
export function createStateChangeListeners(scope: Scope, router: Router) {
  const listeners = new Set<Listener>();

  scope.add(
    router.guard(({ to, from, location, reload }) => {
      const event = new Event('stateChangeStart', { cancelable: true });
      runBlocks(
        Array.from(listeners, ({ callback, preventStateChange }) => () => {
          if (preventStateChange) event.preventDefault();
          const options = { location, reload };
          return callback(event, { name: to.name }, { ...to.params }, { name: from.name }, { ...from.params }, options);
        }),
      );
      return event.defaultPrevented ? 'stay' : undefined;
    }),
  );

  return (params: Listener): (() => void) => {
    const listener = {
      ...validateParameters(params, {
        callback: { type: 'function' },
        preventStateChange: { type: 'boolean', default: false },
      }),
    };
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };
}
