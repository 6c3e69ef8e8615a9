import { createMessageLoop, type MessageLoop } from '../../ports/createMessageLoop';
import type { BuildConstants } from '../../protocol/BuildConstants';
import type { Host } from '../../protocol/Host';
import { createVoxnik, type Voxnik } from '../createVoxnik';
import type { KeyValueStore } from '../KeyValueStore';

export const testBuildConstants: BuildConstants = {
  version: 'test',
  serverUrl: 'http://localhost',
  environment: 'test',
  isMobileApp: false,
  appType: 'todos',
};

export function memoryStorage(content: Record<string, string> = {}): KeyValueStore {
  const items = new Map(Object.entries(content));
  return {
    getItem: key => items.get(key) ?? null,
    setItem: (key, value) => void items.set(key, value),
    removeItem: key => void items.delete(key),
  };
}

const loops = new WeakMap<Host, MessageLoop>();

/**
 * A facade for a host on the same thread, over a real message channel and the real loop. Several facades of one host
 * are its windows. Nothing reaches the root event bus until `forwardEvents` is called.
 */
export function connectFacade(host: Host, storage = memoryStorage()): Voxnik {
  const loop = loops.get(host) ?? createMessageLoop(() => host);
  loops.set(host, loop);

  function start() {
    const { port1, port2 } = new MessageChannel();
    loop.onConnected(port1);
    return port2;
  }

  return createVoxnik({
    threads: [{ canDie: false, start }],
    buildConstants: testBuildConstants,
    storage,
    onLine: true,
  });
}
