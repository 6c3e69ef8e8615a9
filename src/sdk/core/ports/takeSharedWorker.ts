declare global {
  /** Left by the start page (scripts/quickStart.mjs), which asks for it with the same options. */
  var voxnikEarlyWorker: SharedWorker | undefined;
}

/**
 * Where the browser grants it, the worker outlives its last window by half a minute: a reload finds it running, and a
 * change made just before closing still reaches the server.
 */
const options = { extendedLifetime: true, type: import.meta.env.DEV ? 'module' : 'classic' } as const;

export function takeSharedWorker(url: string): SharedWorker {
  const early = globalThis.voxnikEarlyWorker;
  globalThis.voxnikEarlyWorker = undefined;
  return early ?? new SharedWorker(url, options);
}
