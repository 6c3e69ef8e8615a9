import { mainThread, sharedWorkerThread, webWorkerThread } from '../ports/HostThread';
import { takeSharedWorker } from '../ports/takeSharedWorker';
/* oxlint-disable import/default -- the build makes these */
import sharedHostUrl from '../ports/worker?sharedworker&url';
import DedicatedHost from '../ports/worker?worker';
/* oxlint-enable import/default */
import type { BuildConstants } from '../protocol/BuildConstants';
import { chooseThread } from './chooseThread';
import { createVoxnik, type Voxnik } from './createVoxnik';
import { followNewLists } from './followNewLists';
import { forwardEvents } from './forwardEvents';
import type { KeyValueStore } from './KeyValueStore';

// These three lines are the page's only ways to the host's code.
const shared = sharedWorkerThread(() => takeSharedWorker(sharedHostUrl));
const dedicated = webWorkerThread(() => new DedicatedHost());
const own = mainThread(async () => (await import('../ports/serveFromPage')).serveFromPage());

const threadsByName = { 'shared worker': [shared, own], 'web worker': [dedicated, own], 'main thread': [own] };

/** The browser's signal comes before the network is usable, or gone; so the host looks twice. */
const connectionCheckDelays = [100, 1100];

/** Starts the data layer of this page and ties it to the root event bus. */
export function startVoxnik(page: { globals: BuildConstants; storage: KeyValueStore; isIos: boolean }): Voxnik {
  const { globals, storage, isIos } = page;
  const thread = chooseThread({
    ...globals,
    storage,
    isIos,
    hasSharedWorker: typeof SharedWorker !== 'undefined',
    hasWorker: typeof Worker !== 'undefined',
  });
  const voxnik = createVoxnik({
    threads: threadsByName[thread],
    buildConstants: globals,
    storage,
    onLine: globals.environment === 'development' || navigator.onLine,
  });

  for (const signal of ['online', 'offline']) {
    addEventListener(signal, () => {
      for (const delay of connectionCheckDelays) setTimeout(() => voxnik.checkConnection().catch(() => {}), delay);
    });
  }
  forwardEvents(voxnik);
  followNewLists(voxnik);
  Object.assign(globalThis, { voxnik });
  return voxnik;
}
