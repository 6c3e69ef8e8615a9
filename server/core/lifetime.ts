import { type Context, type Part, perServer } from './Context';

type Step = (server: Context) => unknown;

export const lifetime = perServer(() => ({ starts: [] as Step[], stops: [] as Step[], hasEnded: false }));

/** Runs, and is waited for, when all features are in place and before the first request. */
export const onStart =
  (step: Step): Part =>
  server =>
    void lifetime(server).starts.push(step);

/** Runs after the last request and before the database closes: the place to call timers off. */
export const onStop =
  (step: Step): Part =>
  server =>
    void lifetime(server).stops.push(step);
