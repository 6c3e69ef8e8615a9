import type { RoomRequest } from '@/shared/requests/socketMessages';
import type { BuildConstants } from './protocol/BuildConstants';
import type { OfflineStore } from './store/OfflineStore';

export interface Clock {
  /** Milliseconds since 1970. */
  now(): number;
  /** Runs `work` once after `delay` milliseconds; returns how to call it off. */
  after(delay: number, work: () => void): () => void;
}

export interface SocketListener {
  /** At every opening, the transport's own reconnections included. */
  onOpen(): void;
  /** Also when the transport has given up trying. */
  onClose(): void;
  onMessage(message: unknown): void;
}

export interface SocketTransport {
  /** The connection's id while it is open. */
  readonly id: string | undefined;
  /** `onConfirmed` is called if the server says that it has acted on the message. */
  send(message: RoomRequest, onConfirmed?: () => void): void;
  /** The listener hears nothing after this. */
  close(): void;
}

/** The other hosts that use the same offline store. */
export interface Neighbours {
  /** Runs `work` while no other host holds the lock of that name. */
  exclusively<Result>(name: string, work: () => Promise<Result>): Promise<Result>;
  /** Tells them that the store has changed. */
  notify(): void;
  onNotice(listener: () => void): void;
}

/** All that a host touches outside itself. It uses no global clock, timer, network or chance. */
export interface HostEnvironment {
  build: BuildConstants;
  clock: Clock;
  newUuid(): string;
  fetch(url: string, init: RequestInit): Promise<Response>;
  openSocket(url: string, listener: SocketListener): SocketTransport;
  /** The platform's own guess, which counts until the first probe has ended. */
  isProbablyOnline(): boolean;
  /** Null where the platform has none. */
  store: OfflineStore | null;
  /** In bytes, where the platform can tell. */
  measureStorage?(): Promise<number | undefined>;
  neighbours?: Neighbours;
}
