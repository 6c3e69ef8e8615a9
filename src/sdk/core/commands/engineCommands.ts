import { sizeOfObjectInBytes } from '@/shared/sizeOfObjectInBytes';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

/** The controls of the queue, the offline store and the connection. */
export function engineCommands(host: HostContext) {
  const { serverData } = host;
  const estimateStorage = () =>
    sizeOfObjectInBytes(
      serverData.lists
        .all()
        .map(list => [
          list,
          serverData.elements(list.id).all(),
          serverData.entries(list.id).all(),
          serverData.activities(list.id).all(),
        ]),
    );

  return {
    retryAction: () => host.answerQuestion('retry'),
    dropAction: () => host.answerQuestion('drop'),
    checkConnection: () => host.connection.checkConnection(),
    setLanguage(language) {
      host.setLanguage(language);
      return language;
    },
    async internalLogout() {
      await host.clear();
      return null;
    },
    async clearAccessToken() {
      await host.write(draft => draft.accessToken.set(null));
      return null;
    },
    clearOfflineStorage: params => host.clear({ stayLoggedIn: true, keepsQueue: !params?.discardUnsentChanges }),
    isListAvailableOffline: params =>
      host.isListAvailableOffline(
        validateParameters(params, { listId: { type: 'number', customCheck: Number.isInteger } }).listId,
      ),
    isIndexedDBSupported: () => host.isStoreSupported(),
    getSizeOfStorageInBytes: async () => (await host.environment.measureStorage?.()) ?? estimateStorage(),
    closeIndexedDB: () => host.closeStore(),
  } satisfies Partial<Commands>;
}
