import { difference } from 'es-toolkit';
import type { Engine } from '../../core/engine/Engine';
import type { ConnectionChecker } from '../../core/HostContext';
import type { Clock } from '../../core/HostEnvironment';
import { SyncQueue } from './SyncQueue';

const INTERVAL = 300_000;

export type Synchronization = ReturnType<typeof createSynchronization>;

/** Nobody waits for such a run, and its lists stay queued for the next one. */
const unattended = (run: Promise<void>) => void run.catch(() => {});

/** Decides which lists are kept offline, and when their copies are brought up to date. */
export function createSynchronization(host: Engine, connection: ConnectionChecker, clock: Clock) {
  const { serverData } = host;
  const records = serverData.listSynchronizations;
  const queue = new SyncQueue(host, connection, clock);
  const keptListIds = () => records.all().map(record => record.listId);
  const synchronizeAll = () => queue.add(keptListIds());
  let isInBackground = false;
  let lastChoice: Promise<unknown> = Promise.resolve();

  // A list that has left the user's lists is asked for at once; the server's refusal then ends its copy.
  host.onChange(({ cause, changes }) => {
    if (cause !== 'server') return;
    const left = changes.flatMap(change => (change.table === 'lists' && !change.new ? change.old!.id : []));
    // Not within the step: the list may be leaving because its copy is being dropped.
    if (left.length) queueMicrotask(() => unattended(queue.add(left.filter(listId => records.get(listId)))));
  });

  /** Does not wait for the first run. A list that has a copy keeps it. */
  async function keepOffline(listIds: number[]): Promise<void> {
    if (!listIds.length) return;
    if (!host.isStoreSupported()) throw new Error('The offline store is not supported.');
    const assertSession = host.guardSession();
    const created_at = new Date(clock.now()).toISOString();
    await host.write(draft => {
      for (const listId of difference(listIds, keptListIds())) {
        draft.listSynchronizations.set({
          listId,
          created_at,
          last_completed_at: null,
          wasSynchronizedAtLeastOnce: false,
        });
      }
    });
    assertSession();
    unattended(queue.add(listIds));
  }

  async function stopKeepingOffline(listId: number): Promise<void> {
    await host.dropOfflineCopy(listId);
    queue.announce();
  }

  function repeatRegularly() {
    clock.after(INTERVAL, () => {
      unattended(synchronizeAll());
      repeatRegularly();
    });
  }

  return {
    getSyncStatus: () => queue.status,
    synchronizeLists: (listIds: number[]) => queue.add(listIds),
    synchronizeAll,
    keepOffline,
    stopKeepingOffline,

    /** Makes these the lists that are kept offline. Calls run one after the other, also after one has failed. */
    keepOfflineOnly(listIds: number[]): Promise<void> {
      const assertSession = host.guardSession();
      const choice = lastChoice.then(async () => {
        assertSession();
        if (!serverData.workspaces.isKnown) return;
        const kept = keptListIds();
        await Promise.all([
          keepOffline(difference(listIds, kept)),
          ...difference(kept, listIds).map(stopKeepingOffline),
        ]);
      });
      lastChoice = choice.catch(() => {});
      return choice;
    },

    /** Now, every five minutes and whenever the connection returns, however the first run ends. */
    async startInBackground(): Promise<void> {
      if (isInBackground) return;
      isInBackground = true;
      repeatRegularly();
      let wasOnline = connection.isOnline();
      connection.onConnectionChanged(({ onLine }) => {
        if (onLine && !wasOnline) unattended(synchronizeAll());
        wasOnline = onLine;
      });
      await synchronizeAll();
    },
  };
}
