declare global {
  /** Handed from the script in the page's head to the page's own. */
  var voxnikEarlyWorker: SharedWorker | undefined;
}

/**
 * Where the browser grants it, the worker outlives its last window by half a minute: a reload finds it running, and a
 * change made just before closing still reaches the server.
 */
const options = { extendedLifetime: true, type: import.meta.env.DEV ? 'module' : 'classic' } as const;

export function startEarlyWorker(url: string): void {
  if (!globalThis.SharedWorker) return;
  globalThis.voxnikEarlyWorker = new SharedWorker(url, options);
  // The page then starts the worker itself, and reports why that fails.
  globalThis.voxnikEarlyWorker.addEventListener('error', () => (globalThis.voxnikEarlyWorker = undefined));
}

export function takeSharedWorker(url: string): SharedWorker {
  const early = globalThis.voxnikEarlyWorker;
  globalThis.voxnikEarlyWorker = undefined;
  return early ?? new SharedWorker(url, options);
}
