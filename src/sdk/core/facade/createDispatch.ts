import { newUuid } from '@/shared/uuid';
import type { PostMessageAndAwaitResponse } from '../ports/connectToHost';
import type { ActionAnswer, ActionName, ActionObjectOf } from '../protocol/actions';
import type { ErrorRecord } from '../protocol/messages';

export interface DispatchOptions {
  /** If the server refuses the change later, it is dropped without asking the user. */
  failSilently?: boolean;
}

export function createDispatch(request: PostMessageAndAwaitResponse) {
  /** Completes once the change is shown and queued, or, where it cannot be shown ahead, once it is saved. */
  return async function dispatch<A extends ActionName>(
    actionObject: ActionObjectOf<A>,
    options?: DispatchOptions,
  ): Promise<ActionAnswer<A>> {
    if (!actionObject) {
      const error = new Error('Dispatch: actionObject is required.');
      console.error(error);
      throw error;
    }
    const { action, identifiers, payload, recordName } = actionObject;
    const params = { action, identifiers, payload, recordName, failSilently: options?.failSilently, uuid: newUuid() };
    try {
      return (await request({ type: 'dispatchRequest', params })) as ActionAnswer<A>;
    } catch (error) {
      // Without its payload, which may hold a password or a code.
      console.error('Could not dispatch the following action:', { action, identifiers });
      console.error((error as ErrorRecord).stack);
      throw error;
    }
  };
}
