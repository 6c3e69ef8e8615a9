import type { ActionAnswer, ActionName, ActionObjectOf } from '@/sdk/core/protocol/actions';
import { VoxnikStore } from '@/shell/services';
import { DialogClosed } from './DialogClosed';

let underWay = 0;

/** A change is published before its dispatch completes, so whatever a screen hears meanwhile may be the person's doing. */
export const isOwnChangeUnderWay = (): boolean => underWay > 0;

/** A refused save is put to the person. When they give up, that is their answer and no second error to report. */
export async function dispatchAndExplain<A extends ActionName>(action: ActionObjectOf<A>): Promise<ActionAnswer<A>> {
  let wasGivenUp = false;
  const stopListening = VoxnikStore().onActionDropped(() => (wasGivenUp = true));
  underWay++;
  try {
    return await VoxnikStore().dispatch(action);
  } catch (error) {
    throw wasGivenUp ? new DialogClosed('actionDropped') : error;
  } finally {
    underWay--;
    stopListening();
  }
}
