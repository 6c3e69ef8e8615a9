import { setImmediate as othersTurn } from 'node:timers/promises';
import { type Context, perServer } from './Context';

const turns = perServer(() => ({ last: Promise.resolve() }));

async function pass(count: number): Promise<void> {
  for (let turn = 0; turn < count; turn++) await othersTurn();
}

/** Long work waits here between its portions, so that others are served, also when there is more than one such work. */
export const nextTurn = (server: Context, count = 1): Promise<void> =>
  (turns(server).last = turns(server).last.then(() => pass(count)));
