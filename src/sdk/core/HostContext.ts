import type { Engine } from './engine/Engine';
import type { HostEnvironment } from './HostEnvironment';
import type { Connection, SyncStatus } from './protocol/events';

export interface ConnectionChecker {
  isOnline(): boolean;
  getConnection(): Connection;
  /** Called after every probe, whether or not anything has changed. */
  onConnectionChanged(listener: (connection: Connection) => void): () => void;
  /** Probes now. Never fails. */
  checkConnection(): Promise<boolean>;
}

export interface SocketService {
  /** The connection's id while it is open. */
  getSparkId(): string | undefined;
  requestRoomByName(name: string): void;
  releaseRoomByName(name: string): void;
}

export interface Synchronization {
  getSyncStatus(): SyncStatus;
}

/** What loaders, commands, push handlers and the synchronization are made from. */
export interface HostContext extends Engine {
  environment: HostEnvironment;
  connection: ConnectionChecker;
  socket: SocketService;
  synchronization: Synchronization;
}
