import { mapValues } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { actionHandlers } from '../actions/actionHandlers';
import { createLoaders } from '../loaders/createLoaders';
import { createConnectionChecker } from '../loaders/live/createConnectionChecker';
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
  const getSparkId = () => context.socket?.getSparkId();
  const engine = createEngine(environment, { handlers: actionHandlers, connection, getSparkId, emit });
  const context = { ...engine, environment, connection } as HostContext;

  const afterStart = <Table extends object>(operations: Table) =>
    mapValues(operations as Operations, operation => async (...parameters: unknown[]) => {
      await engine.initialLoad;
      return operation(...parameters);
    }) as Table;

  return {
    context,
    loaders: mapValues(createLoaders(context), loader => afterStart(loader!)) as Host['loaders'],
    commands: afterStart(createCommands(context)),
    dispatch: engine.dispatch,
    onEvent: events.onChange,
    getGreeting() {
      const [syncStatus, question] = [context.synchronization?.getSyncStatus(), engine.getOpenQuestion()];
      return [
        { name: 'queueChanged', queue: engine.getQueue() },
        { name: 'onlineStatusChanged', ...connection.getConnection() },
        ...(syncStatus ? [{ name: 'syncStatusChanged', syncStatus } as const] : []),
        ...(question ? [question] : []),
      ];
    },
  };
}
