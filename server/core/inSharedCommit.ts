import { AsyncLocalStorage } from 'node:async_hooks';
import { type Context, perServer } from './Context';

interface Waiting {
  /** Does the work, and returns how to tell its outcome. */
  run(): () => void;
  fail(error: unknown): void;
}

const waiting = perServer((): Waiting[] => []);

function commitTogether(server: Context, group: Waiting[]): void {
  try {
    for (const tell of server.db.transaction(() => group.map(each => each.run()))) tell();
  } catch (error) {
    // Nothing of it has happened. On a full disk those that only read succeed alone.
    if (group.length > 1) for (const each of group) commitTogether(server, [each]);
    else group[0]!.fail(error);
  }
}

/** Does all the waiting work now, in one commit. */
export function commitWaiting(server: Context): void {
  const group = waiting(server).splice(0);
  if (group.length) commitTogether(server, group);
}

/**
 * Waiting for the disk is a third of a write's cost, so the requests that have arrived together share one commit. Each
 * change within `work` still succeeds or fails alone, and no outcome is told before all is on the disk.
 */
export function inSharedCommit<Result>(server: Context, work: () => Result): Promise<Result> {
  return new Promise((resolve, fail) => {
    // Bound, or it would speak the language of the request that came first.
    const run = AsyncLocalStorage.bind(() => {
      try {
        const result = work();
        return () => resolve(result);
      } catch (error) {
        return () => fail(error);
      }
    });
    if (waiting(server).push({ run, fail }) === 1) setImmediate(commitWaiting, server);
  });
}
