import type { BuildConstants } from '../protocol/BuildConstants';
import type { HostEvent } from '../protocol/events';
import type { Host } from '../protocol/Host';
import { responseTypes, type HostMessage, type PageMessage, type Port, type SdkRequest } from '../protocol/messages';
import { LastingCommands } from './LastingCommands';
import { holdLifeLock, onLifeLockReleased } from './lifeLock';
import { serializeError } from './serializeError';

type WindowPort = Port<HostMessage>;

/** When site data is cleared, the browser first closes the store's connection. After this time the data is gone too. */
const ERASING_TIME = 200;

const ownMember = (table: unknown, name: string): unknown =>
  Object.hasOwn(Object(table), name) ? (table as Record<string, unknown>)[name] : undefined;

function call(table: unknown, name: string, ...args: unknown[]): unknown {
  const operation = ownMember(table, name);
  if (typeof operation !== 'function') throw { message: `This function does not exist: ${name}` };
  return operation.apply(table, args);
}

function run(host: Host, request: SdkRequest): unknown {
  switch (request.type) {
    case 'loadRequest':
      return call(ownMember(host.loaders, request.resource), request.function, request.identifiers, request.params);
    case 'commandRequest':
      return call(host.commands, request.function, request.params);
    case 'dispatchRequest':
      return host.dispatch(request.params);
  }
}

function sendEvent(port: WindowPort, event: HostEvent) {
  try {
    port.postMessage({ type: 'event', event });
  } catch (error) {
    // The change that the event tells of has already happened, and must not fail because the event could not be sent.
    console.error(error);
  }
}

/**
 * Serves one host to any number of windows. The host is made when the first window connects, with that window's build
 * constants. Every request is answered exactly once, on the port that it came from; events go to all windows.
 */
export function createMessageLoop(createHost: (buildConstants: BuildConstants) => Host | Promise<Host>) {
  const openPorts = new Set<WindowPort>();
  let sharedHost: Promise<Host> | undefined;
  /** The windows that were open when the browser cut the store off. */
  let witnesses: WindowPort[] | undefined;

  async function startHost(buildConstants: BuildConstants) {
    const host = await createHost(buildConstants);
    host.onEvent(event => {
      for (const port of openPorts) sendEvent(port, event);
    });
    host.onStoreCutOff(() => {
      witnesses = [...openPorts];
      setTimeout(followErasure, ERASING_TIME);
    });
    return host;
  }

  /**
   * People who clear the site's data expect to be signed out. But a worker that outlives its windows still has the
   * session in memory, and would sign the next window in. While a window from before the clearing is open, its work
   * goes on and is stored anew.
   */
  function followErasure() {
    if (!witnesses || witnesses.some(port => openPorts.has(port))) return;
    sharedHost = sharedHost?.then(async host => {
      await host.clearIfErased().catch(console.error);
      return host;
    });
  }

  function onConnected(port: WindowPort): void {
    const lastingCommands = new LastingCommands();
    followErasure();

    async function answer(hostStarted: Promise<Host>, request: SdkRequest & { messageId: string }) {
      const response = { type: responseTypes[request.type], messageId: request.messageId };
      try {
        lastingCommands.note(request);
        port.postMessage({ ...response, result: await run(await hostStarted, request) });
      } catch (failure) {
        port.postMessage({ ...response, error: serializeError(failure) });
      }
    }

    function onWindowGone(host: Host) {
      openPorts.delete(port);
      port.close?.();
      followErasure();
      for (const request of lastingCommands.take()) {
        if (request.function !== 'requestSocketRoom') continue;
        Promise.resolve(host.commands.releaseSocketRoom?.(String(request.params))).catch(console.error);
      }
    }

    async function greet(hostStarted: Promise<Host>, windowLock: string | undefined) {
      const lock = windowLock && (await holdLifeLock());
      try {
        const host = await hostStarted;
        for (const event of host.getGreeting()) sendEvent(port, event);
        openPorts.add(port);
        if (windowLock && lock) onLifeLockReleased(windowLock, () => onWindowGone(host));
      } catch (error) {
        console.error(error);
        // This window's requests are answered with the failure; the next window tries again.
        if (sharedHost === hostStarted) sharedHost = undefined;
      }
      port.postMessage({ type: 'connected', lock });
    }

    let hostStarted: Promise<Host> | undefined;
    port.addEventListener('message', ({ data }: MessageEvent<PageMessage | undefined>) => {
      switch (data?.type) {
        case 'connect':
          hostStarted = sharedHost ??= startHost(data.buildConstants);
          // `greet` reports a failure, but may wait for its lock first. The browser would call that unhandled.
          hostStarted.catch(() => {});
          void greet(hostStarted, data.lock);
          break;
        case 'disconnect':
          hostStarted?.then(onWindowGone, () => {});
          break;
        case 'keepConnectionToSharedWorkerAlive':
          port.postMessage(data);
          break;
        case 'loadRequest':
        case 'dispatchRequest':
        case 'commandRequest':
          if (data.messageId == null) console.error(`Got ${data.type.replace('R', ' r')} without messageId.`);
          else void answer(hostStarted ?? Promise.reject({ message: 'The window has not connected.' }), data);
      }
    });
    port.start?.();
  }

  return { onConnected };
}

export type MessageLoop = ReturnType<typeof createMessageLoop>;
