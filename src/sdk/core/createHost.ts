import { mapValues } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { actionHandlers } from '../actions/actionHandlers';
import { createLoaders } from '../loaders/createLoaders';
import { catchUpAfterGaps } from '../loaders/live/catchUpAfterGaps';
import { createConnectionChecker } from '../loaders/live/createConnectionChecker';
import { handleMessages } from '../loaders/live/handleMessages';
import { SocketService } from '../loaders/live/SocketService';
import { createSynchronization } from '../loaders/sync/createSynchronization';
import { createUserResources } from '../loaders/sync/createUserResources';
import { createCommands } from './commands/createCommands';
import { createEngine } from './engine/createEngine';
import type { HostContext } from './HostContext';
import type { HostEnvironment } from './HostEnvironment';
import type { HostEvent } from './protocol/events';
import type { Host } from './protocol/Host';

type Operations = Record<string, (...parameters: unknown[]) => unknown>;

/** Builds the host's parts, each from those before it, and starts them. */
export function createHost(environment: HostEnvironment): Host & { context: HostContext } {
  const events = ChangeCallbackMixin<HostEvent>();
  const emit = (event: HostEvent) => void events.triggerChange(event);

  const connection = createConnectionChecker(environment);
  connection.onConnectionChanged(report => emit({ name: 'onlineStatusChanged', ...report }));
  const getSparkId = () => socket.getSparkId();
  function hearAnew(since?: number) {
    if (since !== undefined) gaps.owe(since);
    // Once the connection is back, the socket opens anew by itself.
    if (connection.isOnline()) socket.reconnect();
  }
  const engine = createEngine(environment, { handlers: actionHandlers, connection, getSparkId, hearAnew, emit });
  const socket: SocketService = new SocketService(environment, engine, connection);
  const synchronization = createSynchronization(engine, connection, environment.clock);
  const userResources = createUserResources(engine);
  const context: HostContext = { ...engine, environment, connection, socket, synchronization, userResources };
  handleMessages(context);
  const gaps = catchUpAfterGaps(context);
  void engine.initialLoad.then(() => socket.startup());

  const afterStart = <Table extends object>(operations: Table) =>
    mapValues(operations as Operations, operation => async (...parameters: unknown[]) => {
      await engine.initialLoad;
      return operation(...parameters);
    }) as Table;

  return {
    context,
    loaders: mapValues(createLoaders(context), loader => afterStart(loader)) as Host['loaders'],
    commands: afterStart(createCommands(context)),
    dispatch: engine.dispatch,
    onEvent: events.onChange,
    onStoreCutOff: listener => environment.store?.onCutOff?.(listener),
    async clearIfErased() {
      if (await engine.isStoreErased()) await engine.clear();
    },
    getGreeting() {
      const question = engine.getOpenQuestion();
      return [
        engine.getQueueEvent(),
        { name: 'onlineStatusChanged', ...connection.getConnection() },
        { name: 'syncStatusChanged', syncStatus: synchronization.getSyncStatus() },
        ...(question ? [question] : []),
      ];
    },
  };
}
