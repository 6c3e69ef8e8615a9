import { setImmediate as othersTurn } from 'node:timers/promises';
import { type Context, perServer } from './Context';

const turns = perServer(() => ({ last: Promise.resolve(), hearing: Promise.resolve() }));

/** Long work waits here between its portions, so that others are served, also when there is more than one such work. */
export function nextTurn(server: Context): Promise<void> {
  const state = turns(server);
  return (state.last = state.last.then(async () => {
    await othersTurn();
    await state.hearing;
  }));
}

/** Node lets in one connection a turn. Empty ones last microseconds. */
const turnsToHear = 100;
/** In milliseconds. */
const longestHearing = 10;

async function hear(): Promise<void> {
  const endsAt = performance.now() + longestHearing;
  for (let turn = 0; turn < turnsToHear && performance.now() < endsAt; turn++) await othersTurn();
}

/** Takes in the requests that have come while the server was busy. Long works wait for it, and it for none of them. */
export const hearWhoHasCome = (server: Context): Promise<void> => (turns(server).hearing = hear());

const works = perServer(() => ({ begin: null as number | null }));

/** For how many milliseconds the running work has kept everybody else waiting, since it first asked. */
export function heldUpFor(server: Context): number {
  const work = works(server);
  if (work.begin === null) {
    work.begin = server.clock.now();
    setImmediate(() => (work.begin = null));
  }
  return server.clock.now() - work.begin;
}
