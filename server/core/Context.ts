import type { Database } from '../database';
import type { Settings } from '../settings';
import type { Clock } from './Clock';

/** One running server, as far as reading needs it. Every change and every request is one too. */
export interface Context {
  readonly db: Database;
  readonly settings: Settings;
  readonly clock: Clock;
  /** Holds what `perServer` made. */
  readonly instances: Map<unknown, unknown>;
}

/**
 * State that each server has once, made on first use: `const cache = perServer(() => new Map())`, `cache(c).get(…)`.
 */
export function perServer<Instance>(make: (server: Context) => Instance): (c: Context) => Instance {
  return ({ db, settings, clock, instances }) => {
    if (!instances.has(make)) instances.set(make, make({ db, settings, clock, instances }));
    return instances.get(make) as Instance;
  };
}

/** A piece of a feature that is put in place when a server is made: a route, a reaction, a job. */
export type Part = (server: Context) => void;
