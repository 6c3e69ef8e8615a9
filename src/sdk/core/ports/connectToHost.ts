import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { BuildConstants } from '../protocol/BuildConstants';
import type { HostEvent } from '../protocol/events';
import type { ErrorRecord, HostMessage, PageMessage, Port, SdkRequest } from '../protocol/messages';
import type { HostThread } from './HostThread';
import { LastingCommands } from './LastingCommands';
import { openHostPort } from './openHostPort';
import { serializeError } from './serializeError';

export interface HostConnectionOptions {
  /** Tried in this order until one starts. */
  threads: HostThread[];
  buildConstants: BuildConstants;
  onEvent(event: HostEvent): void;
  /** A new host has taken a dead one's place. */
  onRestart(): void;
}

export type PostMessageAndAwaitResponse = (request: SdkRequest) => Promise<unknown>;

interface Pending {
  request: SdkRequest;
  resolve(result: unknown): void;
  reject(error: ErrorRecord): void;
}

const longestRestartDelay = 30_000;

/**
 * The page's end of the wire. No request stays pending for ever: it is answered, or it fails because its host died or
 * none could be started. Requests made while no host runs wait for the next one, in their order.
 */
export function connectToHost(options: HostConnectionOptions): PostMessageAndAwaitResponse {
  const pending = new Map<string, Pending>();
  const lastingCommands = new LastingCommands();
  let lastMessageId = 0;
  let port: Port<PageMessage> | undefined;
  let isStarting = false;
  let connectedAt: number | undefined;
  let restartDelay = 0;

  function fail(messageId: string, error: ErrorRecord) {
    console.error('SDK Error', error);
    pending.get(messageId)?.reject(error);
    pending.delete(messageId);
  }

  function settle(messageId: string, result: unknown) {
    pending.get(messageId)?.resolve(result);
    pending.delete(messageId);
  }

  function failAll(message: string) {
    const { name, code, description } = VoxnikErrorCodes.UNKNOWN_ERROR;
    for (const messageId of pending.keys()) fail(messageId, { name, code, description, message });
  }

  function send(messageId: string, request: SdkRequest) {
    try {
      port?.postMessage({ ...request, messageId });
      lastingCommands.note(request);
    } catch (error) {
      fail(messageId, serializeError(error));
    }
  }

  function onMessage(message: HostMessage) {
    if (message.type === 'event') return options.onEvent(message.event);
    if (!('messageId' in message)) return;
    if (!pending.has(message.messageId)) console.warn('No listener for response found');
    else if (message.error) fail(message.messageId, message.error);
    else settle(message.messageId, message.result);
  }

  function onDeath() {
    port = undefined;
    failAll('The data layer stopped before it answered.');
    // A new host is started even if no request waits for it, because it also receives the pushes. One that keeps dying
    // is started after longer and longer pauses.
    if (Date.now() - (connectedAt ?? 0) > longestRestartDelay) restartDelay = 0;
    setTimeout(start, restartDelay);
    restartDelay = Math.min(restartDelay * 2 || 500, longestRestartDelay);
  }

  async function openFirstThread() {
    const listener = { onMessage, onDeath, onMessageLost: () => failAll('An answer could not be read.') };
    for (const thread of options.threads) {
      try {
        return await openHostPort(thread, options.buildConstants, listener);
      } catch (error) {
        const { message } = serializeError(error);
        if (thread === options.threads.at(-1)) console.error(error);
        else console.error('Worker could not be initialized. Falling back to main thread. Error: ', message);
      }
    }
  }

  async function start() {
    if (port || isStarting) return;
    isStarting = true;
    port = await openFirstThread();
    isStarting = false;
    if (!port) return failAll('The data layer could not be started.');

    const waiting = Array.from(pending);
    // Their failures are logged, and nobody else waits for them.
    for (const request of lastingCommands.take()) postMessageAndAwaitResponse(request).catch(() => {});
    for (const [messageId, { request }] of waiting) send(messageId, request);
    if (connectedAt !== undefined) options.onRestart();
    connectedAt = Date.now();
  }

  function postMessageAndAwaitResponse(request: SdkRequest) {
    return new Promise((resolve, reject) => {
      const messageId = String(++lastMessageId);
      pending.set(messageId, { request, resolve, reject });
      if (port) send(messageId, request);
      else void start();
    });
  }

  void start();
  return postMessageAndAwaitResponse;
}
