import { DAY, MINUTE } from '@/shared/dates/zonedTime';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { entriesChanged } from '../entries/entryEvents';
import { connections, showInterruption, steps, SyncEnded } from './connections';
import { syncCalendar } from './syncCalendar';

const PAUSE = 5 * MINUTE;
/** Between the connections when the server starts. */
const STEP = 200;

interface Job {
  isRunning: boolean;
  /** Something changed here while a round ran. */
  isAsked: boolean;
  /** Since when every round has failed. */
  failingSince: number | null;
  callOff(): void;
}

const state = perServer(server => ({ server, jobs: new Map<number, Job>() }));

async function run(server: Context, id: number, job: Job): Promise<void> {
  Object.assign(job, { isRunning: true, isAsked: false });
  try {
    await syncCalendar(server, id);
    job.failingSince = null;
  } catch (error) {
    if (steps(server).isStopped) return;
    if (job.failingSince === null && !(error instanceof SyncEnded))
      console.warn(`Calendar connection ${id} is interrupted: ${error instanceof Error ? error.message : error}`);
    job.failingSince ??= server.clock.now();
  }
  job.isRunning = false;
  if (steps(server).isStopped) return;
  if (!connections(server).find(id)) return void state(server).jobs.delete(id);
  const failing = job.failingSince === null ? 0 : server.clock.now() - job.failingSince;
  // The list's members are told of an interruption only when it lasts.
  try {
    if (job.failingSince === null || failing >= PAUSE) showInterruption(server, id, job.failingSince !== null);
  } catch (error) {
    console.error(error);
  }
  syncSoon(server, id, job.isAsked ? 0 : Math.min(Math.max(PAUSE, failing), DAY));
}

/** One round at a time for each connection. */
export function syncSoon(c: Context, id: number, wait = 0): void {
  const { server, jobs } = state(c);
  const job = jobs.get(id) ?? { isRunning: false, isAsked: false, failingSince: null, callOff: () => {} };
  jobs.set(id, job);
  if (job.isRunning) return void (job.isAsked = true);
  job.callOff();
  job.callOff = server.clock.after(wait, () => void run(server, id, job));
}

export const calendarSync = [
  onStart(server =>
    connections(server)
      .all()
      .forEach(({ id }, index) => syncSoon(server, id, index * STEP)),
  ),
  onStop(server => {
    steps(server).isStopped = true;
    for (const job of state(server).jobs.values()) job.callOff();
  }),
  entriesChanged.on((c, { list }) => {
    const connection = connections(c).first({ listId: list.id });
    // A round also sends what it has written itself, so that needs no further round.
    if (connection && steps(c).running !== connection.id) c.afterCommit(() => syncSoon(c, connection.id));
  }),
];
