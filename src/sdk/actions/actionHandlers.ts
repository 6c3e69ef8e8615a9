import type { ActionHandlers } from '../core/engine/ActionHandler';
import { bulkActions } from './entries/bulkActions';
import { commentActions } from './entries/commentActions';
import { creationActions } from './entries/creationActions';
import { fileActions } from './entries/fileActions';
import { moveAction } from './entries/moveAction';
import { orderActions } from './entries/orderActions';
import { trashActions } from './entries/trashActions';
import { valueActions } from './entries/valueActions';

/** Every write, by its name. */
export const actionHandlers: ActionHandlers = {
  ...creationActions,
  ...valueActions,
  ...trashActions,
  ...orderActions,
  ...fileActions,
  ...commentActions,
  ...bulkActions,
  ...moveAction,
};
