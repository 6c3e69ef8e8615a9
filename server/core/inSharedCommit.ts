import { AsyncLocalStorage } from 'node:async_hooks';
import { partition } from 'es-toolkit';
import { type Context, perServer } from './Context';
import { nextTurn } from './turns';

interface Waiting {
  userId: number | undefined;
  /** Does the work, and returns how to tell its outcome. */
  run(): () => void;
  fail(error: unknown): void;
}

const waiting = perServer(() => ({ queue: [] as Waiting[], isCommitDue: false }));

/** In milliseconds. */
const longestCommit = 50;
/** Node lets in one connection a turn, so it takes some to hear who else has come. Empty ones last microseconds. */
const turnsBetweenCommits = 100;

/** Does the work at the head of the queue, as much as one commit has time for. Returns what it has done. */
function commitTogether(server: Context, queue: Waiting[]): Waiting[] {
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
  return group;
}

/** After a long commit, those who had no part in it come first. */
async function commitNext(server: Context): Promise<void> {
  const line = waiting(server);
  while (line.queue.length) {
    const startedAt = server.clock.now();
    const served = new Set(commitTogether(server, line.queue).map(({ userId }) => userId));
    if (server.clock.now() - startedAt < longestCommit) continue;
    await nextTurn(server, turnsBetweenCommits);
    line.queue = partition(line.queue, ({ userId }) => !served.has(userId)).flat();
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
