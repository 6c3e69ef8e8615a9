import { VoxnikStore } from '../services';

/** Calls back once, when a lost connection has returned. The returned function calls it off. */
export function onceOnline(callback: () => void): () => void {
  const stop = VoxnikStore().onConnectionChanged(({ onLine }) => {
    if (!onLine) return;
    stop();
    callback();
  });
  return stop;
}
