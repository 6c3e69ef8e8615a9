/*
 * Connects the state to the screens. For each step it first calls the listeners registered through
 * the returned function, then publishes the events that `eventsOf` makes of the changes the step's
 * `publish` option lets through.
 */
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { Change } from './Data';
import { eventsOf, type Publication } from './eventsOf';
import type { PublishOptions, State, StateChange } from './State';
import { rulesOf } from './tables';

/**
 * `known` drops records that had no old value, and `eager` those of tables marked `isLazy`.
 */
const isTold: Record<Required<PublishOptions>['publish'], (change: Change) => boolean> = {
  all: () => true,
  known: change => change.old !== undefined,
  eager: change => !rulesOf(change.table).isLazy,
  nothing: () => false,
};

/** Tells the screens of every step. Returns how to listen to the steps ahead of them. */
export function publishChanges(state: State, publish: (publication: Publication) => void) {
  const steps = ChangeCallbackMixin<StateChange>();
  const { accessToken, currentUser } = state.shown;
  let former = { token: accessToken.get(), userId: currentUser.get()?.id };

  state.onChange(step => {
    const { cause, changes, publish: wanted = 'all', user } = step;
    const [token, signedIn] = [accessToken.get(), currentUser.get()];
    // Without a signed-in user this is never true, so a reset while signed out publishes token and
    // user again even if neither changed.
    const isSameSession = signedIn && signedIn.id === former.userId && token === former.token;
    // Stored before anyone is told, so a step started by a listener is compared with this session
    // and not the one before.
    former = { token, userId: signedIn?.id };
    steps.triggerChange(step);

    if (cause === 'reset' && !isSameSession) {
      publish({ resource: 'ACCESS_TOKEN', identifiers: {}, token });
      publish({ resource: 'CURRENT_USER', identifiers: {}, user: signedIn });
    }
    for (const publication of eventsOf(state.shown, changes.filter(isTold[wanted]), user)) publish(publication);
  });
  return steps.onChange;
}
