import { type Context, perServer } from '../core/Context';

const minute = 60_000;

const counters = perServer(() => ({ ends: 0, counts: new Map<string, number>() }));

/** Counts one more use of `key` in the running minute. `remaining` is negative once the limit is passed. */
export function countUse(c: Context, key: string, limit: number) {
  const counter = counters(c);
  const now = c.clock.now();
  if (now >= counter.ends || now < counter.ends - minute) {
    counter.ends = now + minute;
    counter.counts.clear();
  }
  const used = (counter.counts.get(key) ?? 0) + 1;
  counter.counts.set(key, used);
  return { limit, remaining: limit - used, resetsAt: counter.ends };
}
