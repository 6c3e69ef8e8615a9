import type { ActionAnswer, ActionName, ActionObjectOf } from '@/sdk/core/protocol/actions';
import { VoxnikStore } from '@/shell/services';
import { DialogClosed } from './DialogClosed';

let underWay = 0;

/**
 * True while one of the person's own changes is being dispatched. Changes are published before that ends, so a screen
 * uses this to tell them from other people's.
 */
export const isOwnChangeUnderWay = (): boolean => underWay > 0;

/**
 * Shows the person why a save was refused. If they then give up, the caller gets a cancel and not an error to report
 * again.
 */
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
