import { momentHeader } from '@/shared/requests/savedAnswer';
import type { ConnectionChecker } from '../HostContext';
import type { HostEvent } from '../protocol/events';
import type { State } from '../resources/State';
import type { RestClient } from '../server/createRestClient';
import type { ActionQueue } from './ActionQueue';
import { hasGoneBack, readMoments, withMoments, type Moment } from './hasGoneBack';
import { oneAtATime } from './oneAtATime';
import type { Persistence } from './Persistence';
import type { Saver } from './Saver';

interface Surroundings {
  state: State;
  queue: ActionQueue;
  persistence: Persistence;
  saver: Saver;
  connection: ConnectionChecker;
  rest: RestClient;
  getSparkId(): string | undefined;
  emit(event: HostEvent): void;
}

/**
 * Notices when the server goes on from a backup. Its numbers may then mean other records than on the device, so the
 * device lets go of everything but the unsaved work, and reads it anew.
 */
export function followServer(host: Surroundings) {
  const { state, queue, persistence, saver, connection, rest, getSparkId, emit } = host;
  /** The socket connection under which the server was last asked. While that lasts, the server has not restarted. */
  let sureUnder: string | undefined;

  function letGo(): void {
    console.warn('The server goes on from a backup, so everything is read anew.');
    const copies = state.server.listSynchronizations.all();
    for (const action of queue.all()) queue.set(saver.beforeRestore(action));
    persistence.clear({ stayLoggedIn: true, isRestored: true });
    state.write(draft => {
      for (const { listId, created_at } of copies) {
        draft.listSynchronizations.set({
          listId,
          created_at,
          last_completed_at: null,
          wasSynchronizedAtLeastOnce: false,
        });
      }
    });
  }

  const check = oneAtATime(async () => {
    const connectionId = getSparkId();
    const reached = persistence.moments;
    let moments: Moment[] = [];
    const onResponse = ({ headers }: Response) => void (moments = readMoments(headers.get(momentHeader)));
    const times = await rest('GET users/me/resources-updated-at', { onResponse });
    const newest = times.serverStarts?.at(-1);
    if (!newest) return times;

    const isRestored = hasGoneBack(reached, times.serverStarts!);
    if (isRestored) letGo();
    // The server may have restarted since it gave this answer. What was heard of that start is left to the next check.
    const isOpen = ({ start }: Moment) => start === newest.name || !reached.some(each => each.start === start);
    persistence.moments = withMoments(moments, persistence.moments.filter(isOpen));
    sureUnder = connectionId;
    // A page that reloads must not find the old data in the store.
    if (isRestored && ((await persistence.stored()) || !persistence.isSupported)) {
      emit({ name: 'legacyEvent', args: ['voxnik-server-restored'] });
      void connection.checkConnection();
    }
    return times;
  });

  return {
    askForChangeTimes: check.afresh,
    async makeSure(): Promise<void> {
      if (persistence.moments.length && (!sureUnder || sureUnder !== getSparkId())) await check.join();
    },
  };
}
