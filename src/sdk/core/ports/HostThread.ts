import type { PageMessage, Port } from '../protocol/messages';

/** A place where the host can run. */
export interface HostThread {
  /** A worker can end while the page goes on. */
  canDie: boolean;
  /** `onError` tells of a script that did not load or run. */
  start(onError: (error: unknown) => void): Port<PageMessage> | Promise<Port<PageMessage>>;
}

const failureOf = (event: Event) => new Error((event as ErrorEvent).message || 'The script did not load.');

export const sharedWorkerThread = (create: () => SharedWorker): HostThread => ({
  canDie: true,
  start(onError) {
    console.info('Using shared worker');
    const worker = create();
    worker.addEventListener('error', event => onError(failureOf(event)));
    return worker.port;
  },
});

export const webWorkerThread = (create: () => Worker): HostThread => ({
  canDie: true,
  start(onError) {
    console.info('Using web worker');
    const worker = create();
    worker.addEventListener('error', event => onError(failureOf(event)));
    return Object.assign(worker, { close: () => worker.terminate() });
  },
});

export const mainThread = (serve: () => Promise<MessagePort>): HostThread => ({
  canDie: false,
  start() {
    console.info('Using main thread');
    return serve();
  },
});
