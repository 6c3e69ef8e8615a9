import type { ActionAnswer, ActionName, DispatchRequest } from './actions';
import type { Commands } from './commands';
import type { HostEvent } from './events';
import type { Loaders } from './loads';

/**
 * The side that owns the data, as the message loop drives it. It takes requests from the moment it exists: whatever
 * needs the stored data waits for it inside. Operations may throw, or answer at once or later.
 */
export interface Host {
  /** A function that is missing from one of the two tables is answered with an error by the message loop. */
  loaders: { [R in keyof Loaders]?: Partial<Loaders[R]> };
  commands: Partial<Commands>;
  /** Publishes the action's changes before it answers. */
  dispatch<A extends ActionName>(request: DispatchRequest<A>): Promise<ActionAnswer<A>>;
  onEvent(listener: (event: HostEvent) => void): () => void;
  /** What a window that connects now has missed: queue, connection, synchronization status and an open question. */
  getGreeting(): HostEvent[];
  onStoreCutOff(listener: () => void): void;
  /** Forgets the person and their data if the browser has thrown the store away. */
  clearIfErased(): Promise<void>;
}
