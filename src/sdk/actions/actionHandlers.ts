import type { ActionHandlers } from '../core/engine/ActionHandler';
import { credentialActions } from './account/credentialActions';
import { profileActions } from './account/profileActions';
import { reminderActions } from './account/reminderActions';
import { tagActions } from './account/tagActions';
import { bulkActions } from './entries/bulkActions';
import { commentActions } from './entries/commentActions';
import { creationActions } from './entries/creationActions';
import { fileActions } from './entries/fileActions';
import { moveAction } from './entries/moveAction';
import { orderActions } from './entries/orderActions';
import { repetitionActions } from './entries/repetitionActions';
import { trashActions } from './entries/trashActions';
import { valueActions } from './entries/valueActions';
import { accessActions } from './lists/accessActions';
import { elementActions } from './lists/elementActions';
import { filterActions } from './lists/filterActions';
import { groupActions } from './lists/groupActions';
import { listActions } from './lists/listActions';
import { viewActions } from './lists/viewActions';
import { workspaceActions } from './lists/workspaceActions';

/** Every write, by its name. An action without a handler does not compile. */
export const actionHandlers: Required<ActionHandlers> = {
  ...credentialActions,
  ...profileActions,
  ...reminderActions,
  ...tagActions,
  ...bulkActions,
  ...commentActions,
  ...creationActions,
  ...fileActions,
  ...moveAction,
  ...orderActions,
  ...repetitionActions,
  ...trashActions,
  ...valueActions,
  ...accessActions,
  ...elementActions,
  ...filterActions,
  ...groupActions,
  ...listActions,
  ...viewActions,
  ...workspaceActions,
};
