import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { QueuedAction } from '../protocol/actions';
import type { ApplicationEvent } from '../protocol/applicationEvents';
import type {
  ActionFailedEvent,
  Connection,
  HostEvent,
  ResourceChangedEvent,
  SyncStatus,
  WorkerError,
} from '../protocol/events';
import type { Resource } from '../protocol/resources';
import { applicationEventsOf } from './applicationEventsOf';
import { identifiersKey } from './identifiersKey';

type Named<Name> = Extract<HostEvent, { name: Name }>;

/** Hands the host's events to whoever listens on the page, and mirrors the host's queue and connection. */
export function createEventHubs(onLine: boolean, onResourceChanged: (event: ResourceChangedEvent) => void) {
  const legacyEvents = ChangeCallbackMixin<ApplicationEvent>();
  const actionFailed = ChangeCallbackMixin<ActionFailedEvent>();
  const actionRetrySucceeded = ChangeCallbackMixin<Named<'actionRetrySucceeded'>>();
  const actionDropped = ChangeCallbackMixin<Named<'actionDropped'>>();
  const workerErrors = ChangeCallbackMixin<WorkerError>();
  const syncStatus = ChangeCallbackMixin<SyncStatus>();
  const reconnectSucceeded = ChangeCallbackMixin();
  const reconnectFailed = ChangeCallbackMixin();
  const queueChanges = ChangeCallbackMixin<readonly QueuedAction[]>();
  const connectionChanges = ChangeCallbackMixin<Readonly<Connection>>();

  const connection: Connection = { onLine, status: onLine ? 200 : -1 };
  let queue: readonly QueuedAction[] = [];
  let isInMemoryOnly = false;
  /** A question that came while nobody listened. Another window may answer it, or a later listener of this one. */
  let unheardQuestion: ActionFailedEvent | undefined;

  function handleEvent(event: HostEvent): unknown {
    switch (event.name) {
      case 'resourceChanged':
        onResourceChanged(event);
        return applicationEventsOf(event).forEach(legacyEvents.triggerChange);
      case 'legacyEvent':
        return legacyEvents.triggerChange(event.args);
      case 'actionFailed':
        if (actionFailed.getSubscriptionCount() > 0) return actionFailed.triggerChange(event);
        unheardQuestion = event;
        return console.error('Action failed:', event.action, event.error);
      case 'actionRetrySucceeded':
        unheardQuestion = undefined;
        return actionRetrySucceeded.triggerChange(event);
      case 'actionDropped':
        unheardQuestion = undefined;
        return actionDropped.triggerChange(event);
      case 'syncStatusChanged':
        return syncStatus.triggerChange(event.syncStatus);
      case 'onlineStatusChanged':
        if (event.onLine === connection.onLine && event.status === connection.status) return;
        Object.assign(connection, { onLine: event.onLine, status: event.status });
        return connectionChanges.triggerChange(connection);
      case 'queueChanged':
        queue = event.queue;
        isInMemoryOnly = !!event.isInMemoryOnly;
        return queueChanges.triggerChange(queue);
      case 'reconnectSucceeded':
        return reconnectSucceeded.triggerChange();
      case 'reconnectFailed':
        return reconnectFailed.triggerChange();
      case 'workerError':
        if (workerErrors.getSubscriptionCount() > 0) return workerErrors.triggerChange(event.error);
        return console.error('Got worker error: ', event.error);
      default:
        return console.warn('Unknown event name', (event as { name: unknown }).name);
    }
  }

  const members = {
    onLegacyEvent: legacyEvents.onChange,
    onActionFailed(callback: (event: ActionFailedEvent) => void) {
      const end = actionFailed.onChange(callback);
      const question = unheardQuestion;
      unheardQuestion = undefined;
      if (question) actionFailed.triggerChange(question);
      return end;
    },
    onActionRetrySucceeded: actionRetrySucceeded.onChange,
    onActionDropped: actionDropped.onChange,
    onWorkerError: workerErrors.onChange,
    onSyncStatusChanged: syncStatus.onChange,
    onReconnectSucceeded: reconnectSucceeded.onChange,
    onReconnectFailed: reconnectFailed.onChange,

    onQueueChange: queueChanges.onChange,
    isQueueEmpty: async () => queue.length === 0,
    /** Changes wait that are neither on the server nor in the offline store. `onQueueChange` tells when it changes. */
    hasUnstoredChanges: () => isInMemoryOnly,
    isActionQueuedFor({ resource, identifiers }: { resource: Resource; identifiers: object }) {
      const key = identifiersKey(identifiers);
      return queue.some(action => action.resource === resource && identifiersKey(action.identifiers) === key);
    },

    isOnline: () => connection.onLine,
    getConnection: (): Readonly<Connection> => connection,
    onConnectionChanged: connectionChanges.onChange,
  };

  return { handleEvent, members };
}
