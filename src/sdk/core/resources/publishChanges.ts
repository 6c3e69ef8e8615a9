import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventsOf, type Publication } from './eventsOf';
import type { State, StateChange } from './State';

/** Tells the screens of every step. Returns how to listen to the steps ahead of them. */
export function publishChanges(state: State, publish: (publication: Publication) => void) {
  const steps = ChangeCallbackMixin<StateChange>();
  const { accessToken, currentUser } = state.shown;
  let former = { token: accessToken.get(), userId: currentUser.get()?.id };

  state.onChange(step => {
    const { cause, changes, publish: wanted = 'all', user } = step;
    const [token, signedIn] = [accessToken.get(), currentUser.get()];
    const isSameSession = signedIn && signedIn.id === former.userId && token === former.token;
    former = { token, userId: signedIn?.id };
    steps.triggerChange(step);

    if (cause === 'reset' && !isSameSession) {
      publish({ resource: 'ACCESS_TOKEN', identifiers: {}, token });
      publish({ resource: 'CURRENT_USER', identifiers: {}, user: signedIn });
    }
    if (wanted === 'nothing') return;
    const told = wanted === 'known' ? changes.filter(change => change.old !== undefined) : changes;
    for (const publication of eventsOf(state.shown, told, user)) publish(publication);
  });
  return steps.onChange;
}
