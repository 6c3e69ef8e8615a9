import type { DispatchRequest } from './actions';
import type { BuildConstants } from './BuildConstants';
import type { HostEvent } from './events';

/** What is left of a failure after the way to the page. Callers test its `code`, never its type. */
export interface ErrorRecord {
  name?: string;
  stack?: string;
  message?: string;
  code?: string;
  description?: string;
  nameTranslateId?: string;
  descriptionTranslateId?: string;
  translateValues?: object;
}

export type SdkRequest =
  | { type: 'loadRequest'; resource: string; function: string; identifiers?: object; params?: unknown }
  | { type: 'dispatchRequest'; params: DispatchRequest }
  | { type: 'commandRequest'; function: string; params?: unknown };

export const responseTypes = {
  loadRequest: 'loadResponse',
  dispatchRequest: 'dispatchResponse',
  commandRequest: 'commandResponse',
} as const;

export interface SdkResponse {
  type: (typeof responseTypes)[SdkRequest['type']];
  messageId: string;
  result?: unknown;
  /** Present exactly when the request failed. */
  error?: ErrorRecord;
}

/** Sent and echoed where Web Locks are missing, as on pages served over plain http. */
type KeepAlive = { type: 'keepConnectionToSharedWorkerAlive' };

/**
 * Neither side is told when the other one dies, so each holds a Web Lock for as long as it lives and names it in its
 * first message. `lock` is absent where the platform has no locks, or where both sides end together; a window
 * without one says `disconnect` as it closes.
 */
export type PageMessage =
  | { type: 'connect'; buildConstants: BuildConstants; lock?: string }
  | { type: 'disconnect' }
  | (SdkRequest & { messageId: string })
  | KeepAlive;

export type HostMessage =
  | { type: 'connected'; lock?: string }
  | { type: 'event'; event: HostEvent }
  | SdkResponse
  | KeepAlive;

/** One end of a connection: a message port, a worker, or a dedicated worker's own scope. */
export interface Port<Sent> {
  postMessage(message: Sent): void;
  addEventListener(type: 'message' | 'messageerror', listener: (event: MessageEvent) => void): void;
  start?(): void;
  close?(): void;
}
