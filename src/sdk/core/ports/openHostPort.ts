import type { BuildConstants } from '../protocol/BuildConstants';
import type { HostMessage, PageMessage, Port } from '../protocol/messages';
import type { HostThread } from './HostThread';
import { holdLifeLock, onLifeLockReleased } from './lifeLock';

const keepConnectionToSharedWorkerAliveInterval = 5000;

/** Counted in beats and not in time, so that a device that slept does not take its worker for dead. */
const silentBeatsOfDeadWorker = 6;

export interface HostListener {
  onMessage(message: HostMessage): void;
  onMessageLost(): void;
  /** Only for a host that had connected. */
  onDeath(): void;
}

/** Starts the host on one thread. Completes when it has connected, and fails when it never will. */
export function openHostPort(thread: HostThread, buildConstants: BuildConstants, listener: HostListener) {
  return new Promise<Port<PageMessage>>((resolve, reject) => {
    let state: 'starting' | 'connected' | 'ended' = 'starting';
    let port: Port<PageMessage> | undefined;
    let silentBeats = 0;

    // Notices that a worker has died. Its life lock takes over once there is one; without locks the heartbeat goes on.
    const heartbeat = thread.canDie ? setInterval(beat, keepConnectionToSharedWorkerAliveInterval) : undefined;

    function beat() {
      if (++silentBeats > silentBeatsOfDeadWorker) end(new Error('The worker does not answer.'));
      else port?.postMessage({ type: 'keepConnectionToSharedWorkerAlive' });
    }

    /** A page that is kept for the Back button may come back, and keeps its port. */
    function sayGoodbye({ persisted }: PageTransitionEvent) {
      if (!persisted && state === 'connected') port?.postMessage({ type: 'disconnect' });
    }

    function end(reason?: unknown) {
      const before = state;
      state = 'ended';
      clearInterval(heartbeat);
      port?.close?.();
      if (before === 'starting') reject(reason);
      if (before === 'connected') listener.onDeath();
    }

    // An error in a running worker does not end it.
    const failStart = (reason: unknown) => state === 'starting' && end(reason);

    async function start() {
      const ownLock = thread.canDie ? holdLifeLock() : undefined;
      const opened = (port = await thread.start(failStart));
      opened.addEventListener('messageerror', () => listener.onMessageLost());
      opened.addEventListener('message', ({ data }: MessageEvent<HostMessage | undefined>) => {
        silentBeats = 0;
        if (!data || state === 'ended') return;
        if (data.type !== 'connected') return listener.onMessage(data);
        state = 'connected';
        if (data.lock) {
          clearInterval(heartbeat);
          onLifeLockReleased(data.lock, () => end());
        } else if (thread.canDie) globalThis.addEventListener?.('pagehide', sayGoodbye);
        resolve(opened);
      });
      opened.start?.();
      opened.postMessage({ type: 'connect', buildConstants, lock: await ownLock });
    }

    start().catch(failStart);
  });
}
