import { listen } from '../dom/listen';
import type { Scope } from '../Scope';
import {
  hasKeyListenerAccess,
  nearestKeyLayer,
  releaseExclusiveKeyListenerAccess,
  requestExclusiveKeyListenerAccess,
  type AcceptsKey,
} from './keyListenerStack';

export interface KeyListenerOptions {
  /** Only needed when others ask the stack about this participant. */
  identifier?: string;
  /** Which keys are claimed; all by default. */
  accepts?: AcceptsKey;
  /** Gets the key presses that this participant owns. */
  onKey?: (event: KeyboardEvent) => void;
}

/** One participant's place on the key-listener stack. */
export interface KeyAccess {
  /** Goes to the top of the stack. */
  requestExclusiveKeyAccess(): void;
  releaseExclusiveKeyAccess(): void;
  /** Whether it owns the event; without an event, whether nobody above it has taken the keyboard. */
  hasKeyListenerAccess(event?: KeyboardEvent): boolean;
}

let participants = 0;

/** A participant that is not on the stack until it asks, and leaves it with the scope. */
export function createKeyAccess(scope: Scope, options: KeyListenerOptions = {}): KeyAccess {
  const { identifier = `keys-${++participants}`, accepts, onKey } = options;
  const layer = nearestKeyLayer();
  const access: KeyAccess = {
    requestExclusiveKeyAccess() {
      if (!scope.isDestroyed) requestExclusiveKeyListenerAccess(identifier, accepts, layer);
    },
    releaseExclusiveKeyAccess: () => releaseExclusiveKeyListenerAccess(identifier),
    hasKeyListenerAccess: event => hasKeyListenerAccess(identifier, event),
  };
  if (onKey && typeof window !== 'undefined')
    scope.add(listen(window, 'keydown', event => access.hasKeyListenerAccess(event) && onKey(event)));
  scope.add(access.releaseExclusiveKeyAccess);
  return access;
}

/** Claims keys from now until the scope ends. */
export function listenForKeys(scope: Scope, options?: KeyListenerOptions): KeyAccess {
  const access = createKeyAccess(scope, options);
  access.requestExclusiveKeyAccess();
  return access;
}
