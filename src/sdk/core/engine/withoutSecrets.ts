/*
 * Makes a reduced copy of a waiting action and keeps it for as long as that action object lives.
 */
import { omit } from 'es-toolkit';
import type { QueuedAction } from '../protocol/actions';
import type { WaitingAction } from './ActionQueue';

const SECRET_NAME = /password|token|secret|api_?key/i;

/**
 * Keyed by object, so an action must be replaced in the queue, not altered, for its changes to
 * show.
 */
const made = new WeakMap<WaitingAction, QueuedAction>();

/** An action as windows and logs may see it. */
export function withoutSecrets(waiting: WaitingAction): QueuedAction {
  let shown = made.get(waiting);
  if (!shown) {
    const action = omit(waiting, ['progress', 'ownCount', 'prepared', 'words', 'listUuids']);
    const text = JSON.stringify(action, (key, value: unknown) => (SECRET_NAME.test(key) ? undefined : value));
    made.set(waiting, (shown = JSON.parse(text) as QueuedAction));
  }
  return shown;
}
