import type { SocketService } from '../loaders/live/SocketService';
import type { Synchronization } from '../loaders/sync/createSynchronization';
import type { UserResources } from '../loaders/sync/createUserResources';
import type { Engine } from './engine/Engine';
import type { HostEnvironment } from './HostEnvironment';
import type { Connection } from './protocol/events';

export interface ConnectionChecker {
  isOnline(): boolean;
  getConnection(): Connection;
  /** Called after every probe, whether or not anything has changed. */
  onConnectionChanged(listener: (connection: Connection) => void): () => void;
  /** Probes now. Never fails. */
  checkConnection(): Promise<boolean>;
}

/** What loaders, commands, push handlers and the synchronization are made from. */
export interface HostContext extends Engine {
  environment: HostEnvironment;
  connection: ConnectionChecker;
  socket: SocketService;
  synchronization: Synchronization;
  userResources: UserResources;
}
