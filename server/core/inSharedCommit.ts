import { AsyncLocalStorage } from 'node:async_hooks';
import { partition } from 'es-toolkit';
import { type Context, perServer } from './Context';
import { hearWhoHasCome } from './turns';

interface Waiting {
  userId: number | undefined;
  /** Does the work, and returns how to tell its outcome. */
  run(): () => void;
  fail(error: unknown): void;
}

const waiting = perServer(() => ({ queue: [] as Waiting[], isCommitDue: false }));

/** In milliseconds. */
const longestCommit = 50;

/** Does the work at the head of the queue, as much as one commit has time for. Returns the last that it has done. */
function commitTogether(server: Context, queue: Waiting[]): Waiting {
  const endsAt = server.clock.now() + longestCommit;
  const group: Waiting[] = [];
  const outcomes: (() => void)[] = [];
  try {
    server.db.transaction(() => {
      do {
        const next = queue.shift()!;
        group.push(next);
        outcomes.push(next.run());
      } while (queue.length && server.clock.now() < endsAt);
    });
    for (const tell of outcomes) tell();
  } catch (error) {
    // Nothing of it has happened. On a full disk those that only read succeed alone.
    if (group.length > 1) for (const each of group) commitTogether(server, [each]);
    else group[0]!.fail(error);
  }
  return group.at(-1)!;
}

/** After a long commit, everybody else comes before whoever has made it long. */
async function commitNext(server: Context): Promise<void> {
  const line = waiting(server);
  while (line.queue.length) {
    const startedAt = server.clock.now();
    const last = commitTogether(server, line.queue);
    if (server.clock.now() - startedAt < longestCommit) continue;
    await hearWhoHasCome(server);
    line.queue = partition(line.queue, ({ userId }) => userId !== last.userId).flat();
  }
  line.isCommitDue = false;
}

/** Does all the waiting work now. */
export function commitWaiting(server: Context): void {
  const { queue } = waiting(server);
  while (queue.length) commitTogether(server, queue);
}

/**
 * Waiting for the disk is a third of a write's cost, so the requests that have arrived together share one commit. Each
 * change within `work` still succeeds or fails alone, and no outcome is told before all is on the disk.
 */
export function inSharedCommit<Result>(
  server: Context,
  userId: number | undefined,
  work: () => Result,
): Promise<Result> {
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
    const line = waiting(server);
    line.queue.push({ userId, run, fail });
    if (line.isCommitDue) return;
    line.isCommitDue = true;
    setImmediate(commitNext, server);
  });
}
