import { t } from '@/localization/t';
import { ToastService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { createOfflineCopy } from './createOfflineCopy';

async function keepOffline(listId: number, isWanted: boolean) {
  const voxnik = VoxnikStore();
  if (!isWanted) return voxnik.deactivateListSyncForList({ listId });
  if (await voxnik.isIndexedDBSupported()) return voxnik.activateListSyncForList({ listId });
  ToastService().create({
    type: 'error',
    message: t('INDEXED_DB_NOT_SUPPORTED'),
    showOkayButton: true,
    uniqueKey: 'voxnik-list-sync-not-possible-without-indexedDB',
  });
}

/** The row that keeps a copy of a list on this device. */
export function DownloadSwitch({ listId }: { listId: number }) {
  const { state$ } = useController(createOfflineCopy, listId);
  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-download"
      title={t('LIST_SETTINGS_DIALOG.ACTIONS.ACTIVATE_SYNC')}
      right={
        <VoxnikUiSwitch
          value={!!state$.getValue()}
          onChange={isOn => void keepOffline(listId, isOn).catch(reportDialogFailure)}
        />
      }
    />
  );
}
