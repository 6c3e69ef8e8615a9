import { type Context, perServer } from './Context';

const turns = perServer(() => ({ last: Promise.resolve() }));

/** Long work waits here between its portions, so that others are served, also when there is more than one such work. */
export const nextTurn = (server: Context): Promise<void> =>
  (turns(server).last = turns(server).last.then(() => new Promise(resolve => setImmediate(resolve))));
