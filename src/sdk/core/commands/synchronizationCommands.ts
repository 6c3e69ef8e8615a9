import { keyBy } from 'es-toolkit';
import { validateParameters } from '@/shared/validateParameters';
import { updateRecentlyChanged } from '../../loaders/sync/updateRecentlyChanged';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';
import type { InList } from '../protocol/resources';

const inList = { listId: { type: 'number', customCheck: Number.isInteger } } as const;
const listIdOf = (params: InList) => validateParameters(params, inList).listId;

/** Bringing the user's resources and the lists up to date. */
export function synchronizationCommands(host: HostContext) {
  const { synchronization, userResources } = host;
  const records = host.serverData.listSynchronizations;

  return {
    syncAllUserResources: () => userResources.syncAll().then(() => null),
    syncAccesses: () => userResources.syncAccesses(),
    syncWorkspacesWithLists() {
      userResources.syncWorkspacesWithLists().catch(() => {});
      return null;
    },
    getWorkspacesWithListsForMe: () => userResources.getWorkspacesWithLists(),
    async updateRecentlyChangedResourcesOfList(params) {
      await updateRecentlyChanged(host, validateParameters(params, { ...inList, fromDate: { type: 'string' } }));
      return null;
    },

    getListSynchronization: params => records.get(listIdOf(params)),
    getAllListSynchronizations: () => keyBy(records.all(), record => record.listId),
    getSyncStatus: () => synchronization.getSyncStatus(),
    createListSynchronization: params => synchronization.keepOffline([listIdOf(params)]),
    deleteListSynchronization: params => synchronization.stopKeepingOffline(listIdOf(params)),
    ensureListSynchronizations(params) {
      const { listIds } = validateParameters(params, {
        listIds: { type: 'array', customCheck: ids => (ids as unknown[]).every(Number.isInteger) },
      });
      return synchronization.keepOfflineOnly(listIds);
    },
    triggerListSynchronization: params => synchronization.synchronizeLists([listIdOf(params)]),
    triggerBackgroundSynchronization: () => synchronization.synchronizeAll(),
    startBackgroundSynchronization: () => synchronization.startInBackground(),
  } satisfies Partial<Commands>;
}
