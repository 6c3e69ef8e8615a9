import { newUuid } from '@/shared/uuid';
import type { Clock, HostEnvironment, Neighbours } from './HostEnvironment';
import type { BuildConstants } from './protocol/BuildConstants';
import { openSocket } from './server/openSocket';
import { IndexedDbStore } from './store/IndexedDbStore';
import { underDatabaseLock } from './store/underDatabaseLock';
import { underWebLock } from './store/underWebLock';

export const systemClock: Clock = {
  now: () => Date.now(),
  after(delay, work) {
    const timer = setTimeout(work, delay);
    return () => clearTimeout(timer);
  },
};

/** Even a shared worker may have some: the worker of another version, or a window that chose its own thread. */
function browserNeighbours(): Neighbours {
  const channel = typeof BroadcastChannel === 'undefined' ? undefined : new BroadcastChannel('voxnik-offline-storage');
  return {
    exclusively: (name, work) => underWebLock(name, 'exclusive', work, () => underDatabaseLock(name, work)),
    notify: () => channel?.postMessage(null),
    onNotice: listener => channel?.addEventListener('message', listener),
  };
}

/** The surroundings of a host in a worker or on the page's own thread. */
export const browserEnvironment = (build: BuildConstants): HostEnvironment => ({
  build,
  clock: systemClock,
  newUuid,
  fetch: (url, init) => fetch(url, init),
  openSocket,
  isProbablyOnline: () => navigator.onLine,
  store: typeof indexedDB === 'undefined' ? null : new IndexedDbStore(),
  measureStorage: async () => (await navigator.storage?.estimate?.())?.usage,
  neighbours: browserNeighbours(),
});
