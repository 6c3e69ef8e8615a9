import type { Push, PushModel, ServerMessage, SyncMessage } from '@/shared/requests/socketMessages';
import type { HostContext } from '../../core/HostContext';
import { pushHandlers } from './pushHandlers';

/** Acts on what the server sends through the socket. A message that cannot be handled harms no other. */
export function handleMessages(host: HostContext): void {
  const handlers = pushHandlers(host);

  const onPush = <Model extends PushModel>(model: Model, push: Push<Model>) =>
    Object.hasOwn(handlers, model) && handlers[model](push, push.user ?? undefined);

  function onSync(message: SyncMessage) {
    if (message.modelName === 'accesses') {
      // If this fails, the next synchronization sees from the change times that the accesses are outdated.
      if (host.serverData.currentUser.get()) host.userResources.syncAccesses().catch(() => {});
    } else if (message.modelName === 'organization') {
      if (!Number.isFinite(message.organizationId)) return console.warn('Invalid organization socket update');
      host.emit({ name: 'legacyEvent', args: ['voxnik-organization-changed', message.organizationId] });
    } else if (message.modelName === 'backgrounds') {
      const tell = () => host.emit({ name: 'legacyEvent', args: ['voxnik-backgrounds-changed'] });
      host.renewBackgrounds().then(tell, console.warn);
    } else if (message.modelName === 'installations') {
      host.emit({ name: 'legacyEvent', args: ['voxnik-installations-changed'] });
    }
  }

  function onError({ data, error }: Extract<ServerMessage, { messagetype: 'error' }>) {
    if (!data) return error && console.error(error);
    const message = data.message ?? data.description ?? '';
    return host.emit({ name: 'workerError', error: { type: 'SOCKET_ERROR', name: data.name, message } });
  }

  async function handle(message: ServerMessage) {
    if (message.messagetype === 'push') await onPush(message.modelName, message);
    else if (message.messagetype === 'sync') onSync(message);
    else if (message.messagetype === 'error') onError(message);
  }

  host.socket.onMessage(message => {
    host.noteMoment(message.moment);
    void handle(message).catch(console.error);
  });
}
