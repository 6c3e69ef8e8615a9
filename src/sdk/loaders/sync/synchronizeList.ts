import { without } from 'es-toolkit';
import { isError } from '@/shared/constants/errorCodes';
import type { ListChangeTimes } from '@/shared/requests/entryAnswers';
import { serverTimeHeader } from '@/shared/requests/savedAnswer';
import type { Engine } from '../../core/engine/Engine';
import { isRefusal } from '../../core/engine/savingOnce';
import type { Clock } from '../../core/HostEnvironment';
import { listSteps, type Progress } from './listSteps';

type Kind = keyof ListChangeTimes;

const DAY = 24 * 60 * 60 * 1000;

/** A list's change times, with the server's own time when it told them. */
export interface ChangeReport {
  times: ListChangeTimes;
  serverTime: number | undefined;
}

export const serverTimeOf = ({ headers }: Response): number | undefined =>
  Date.parse(headers.get(serverTimeHeader) ?? headers.get('date') ?? '') || undefined;

export async function askForReport({ rest }: Engine, listId: number): Promise<ChangeReport> {
  let serverTime: number | undefined;
  const onResponse = (response: Response) => void (serverTime = serverTimeOf(response));
  const times = await rest('GET lists/:listAllId/updated-at', { params: { listAllId: listId }, onResponse });
  return { times, serverTime };
}

const isGone = (error: unknown) => isError(error, 'NOT_FOUND', 'LIST_IS_DEPRECATED');

/** Ends only when all of the work has ended, and then fails if any of it has. Trouble that may pass counts first. */
async function allEnded(work: Promise<void>[]): Promise<void> {
  const failures = (await Promise.allSettled(work)).flatMap(end => (end.status === 'rejected' ? [end.reason] : []));
  if (failures.length) throw failures.find(error => !isRefusal(error)) ?? failures[0];
}

/** Brings one list's offline copy up to date, or drops it with the list if that is no longer the user's. */
export async function synchronizeList(host: Engine, clock: Clock, listId: number, given?: ChangeReport): Promise<void> {
  const { progress, stop } = followProgress(host, listId);

  /** Undefined for a list that is lost. Only this request decides that: others may be missing something else. */
  async function reportUnlessLost(): Promise<ChangeReport | undefined> {
    // To a guest, every list that is not published looks lost.
    const isGuest = !host.serverData.accessToken.get();
    try {
      return await askForReport(host, listId);
    } catch (error) {
      if (isGuest || !isGone(error)) throw error;
      return undefined;
    }
  }

  async function update({ times, serverTime = clock.now() }: ChangeReport) {
    if (!progress.read().excludeDeprecatedBefore) {
      await progress.save({ excludeDeprecatedBefore: new Date(serverTime - DAY).toISOString() });
    }
    const steps = listSteps(host, progress);
    async function run(kind: Kind) {
      const changedAt = times[kind];
      if (changedAt !== null) await steps[kind](changedAt);
    }
    await allEnded(without(Object.keys(steps) as Kind[], 'deletions').map(run));
    // Not before: an answer that is older than a deletion would bring the entry back.
    await run('deletions');
    await progress.save({ wasSynchronizedAtLeastOnce: true, last_completed_at: new Date(clock.now()).toISOString() });
  }

  const drop = () => host.dropOfflineCopy(listId, { isLost: true });
  try {
    const report = given ?? (await reportUnlessLost());
    if (!report) return await drop();
    await update(report).catch(async (error: unknown) => {
      if (!isGone(error) || (await reportUnlessLost())) throw error;
      await drop();
    });
  } finally {
    stop();
  }
}

/** What a run has reached holds only for the copy that it began with, not for one that was made anew meanwhile. */
function followProgress(host: Engine, listId: number) {
  const records = host.serverData.listSynchronizations;
  const createdAt = records.get(listId)?.created_at;
  let hasEnded = false;
  const stop = host.onChange(({ cause }) => {
    hasEnded ||= cause === 'reset' || records.get(listId)?.created_at !== createdAt;
  });

  const read = () => {
    const record = records.get(listId);
    if (hasEnded || !record) throw new Error(`The offline copy of list ${listId} was ended.`);
    return record;
  };
  const progress: Progress = {
    read,
    save: changes => host.write(draft => draft.listSynchronizations.set({ ...read(), ...changes })),
  };
  return { progress, stop };
}
