import type { ActionAnswer, ActionName, ActionObjectOf } from '@/sdk/core/protocol/actions';
import { VoxnikStore } from '@/shell/services';
import { DialogClosed } from './DialogClosed';

/** A refused save is put to the person. When they give up, that is their answer and no second error to report. */
export async function dispatchAndExplain<A extends ActionName>(action: ActionObjectOf<A>): Promise<ActionAnswer<A>> {
  let wasGivenUp = false;
  const stopListening = VoxnikStore().onActionDropped(() => (wasGivenUp = true));
  try {
    return await VoxnikStore().dispatch(action);
  } catch (error) {
    throw wasGivenUp ? new DialogClosed('actionDropped') : error;
  } finally {
    stopListening();
  }
}
