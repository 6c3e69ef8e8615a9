/*
 * Keeps the last promise of each named line, per server, so that a work starts once the one before
 * it has settled, even by failing.
 */
import { type Context, perServer } from './Context';

const lines = perServer(() => new Map<string, Promise<void>>());

/** The works of one line run one after the other. */
export function inLine<Result>(server: Context, name: string, work: () => Promise<Result>): Promise<Result> {
  const line = lines(server);
  const ending = (line.get(name) ?? Promise.resolve()).then(work);
  // Only the last in line removes the name; otherwise a newcomer would find no line and start
  // beside a work that still runs.
  const leave = () => void (line.get(name) === left && line.delete(name));
  const left: Promise<void> = ending.then(leave, leave);
  line.set(name, left);
  return ending;
}
