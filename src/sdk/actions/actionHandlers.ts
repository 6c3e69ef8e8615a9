import type { ActionHandlers } from '../core/engine/ActionHandler';

/** Every write, by its name. */
export const actionHandlers: ActionHandlers = {};
