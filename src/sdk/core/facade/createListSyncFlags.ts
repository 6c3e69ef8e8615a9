import { validateParameters } from '@/shared/validateParameters';
import type { InList } from '../protocol/resources';
import type { FacadeCommands } from './createCommands';
import type { KeyValueStore } from './KeyValueStore';

const globalKey = 'voxnik-synchronization-list-sync-on-open';

/** Despite its wording, "yes" under this key means enabled. */
function keyOfList(listId: number) {
  validateParameters({ listId }, { listId: { type: 'number' } });
  return `voxnik-synchronization-disabled-for-list-id-${listId}`;
}

/** Whether a list becomes available offline when it is opened: a choice of this device, for all lists and for each. */
export function createListSyncFlags(storage: KeyValueStore, commands: FacadeCommands) {
  const store = (key: string, isEnabled: boolean) => void storage.setItem(key, isEnabled ? 'yes' : 'no');

  return {
    isListSyncOnOpenEnabled: () => storage.getItem(globalKey) === 'yes',
    setListSyncOnOpenEnabled: (isEnabled: boolean) => store(globalKey, isEnabled),
    isListSyncOnOpenEnabledForList: ({ listId }: InList) =>
      (storage.getItem(keyOfList(listId)) ?? storage.getItem(globalKey)) === 'yes',
    setListSyncOnOpenEnabledForList({ listId, isEnabled }: InList & { isEnabled: boolean }) {
      validateParameters({ isEnabled }, { isEnabled: { type: 'boolean' } });
      store(keyOfList(listId), isEnabled);
    },
    activateListSyncForList({ listId }: InList) {
      store(keyOfList(listId), true);
      return commands.createListSynchronization({ listId });
    },
    deactivateListSyncForList({ listId }: InList) {
      store(keyOfList(listId), false);
      return commands.deleteListSynchronization({ listId });
    },
  };
}
