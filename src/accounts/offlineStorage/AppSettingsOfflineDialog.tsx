import { t } from '@/localization/t';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createOfflineStorage } from './createOfflineStorage';
import { nameOfSystem } from './nameOfSystem';

function OfflineStorage({ data: isSupported }: DialogProps<void, boolean>) {
  const storage = useController(createOfflineStorage, { isSupported });
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={t('PROFILE.OFFLINE.INFO_HEADING')}>
          <VoxnikUiListRow
            title={t('PROFILE.OFFLINE.DEVICE')}
            right={nameOfSystem(navigator.userAgent) ?? t('PROFILE.OFFLINE.UNKNOWN')}
          />
          <VoxnikUiListRow title={t('PROFILE.OFFLINE.SIZE')} right={storage.size$.getValue()} />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('PROFILE.OFFLINE.COLLECTIONS')}>
          {storage.wasCleared$.getValue() ? (
            <VoxnikUiListRow kind="information" role="status" title={t('PROFILE.OFFLINE.STORAGE_WAS_CLEARED')} />
          ) : (
            <VoxnikUiListRow
              kind="destructive-action"
              title={t('PROFILE.OFFLINE.CLEAR_COLLECTIONS', { amount: storage.downloadedLists$.getValue() })}
              disabled={!isSupported}
              onClick={() => void storage.clear().catch(reportDialogFailure)}
            />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('PROFILE.OFFLINE.AUTOSYNC')}>
          <VoxnikUiListRow
            tag="label"
            kind="selectable"
            title={t('PROFILE.OFFLINE.DOWNLOAD_OPENED_COLLECTIONS')}
            disabled={!isSupported}
            right={
              <VoxnikUiSwitch
                disabled={!isSupported}
                value={storage.downloadsOpenedLists$.getValue()}
                onChange={storage.setDownloadsOpenedLists}
              />
            }
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** For the settings of a flavour that leaves downloading to the person. The to-do app keeps every list by itself. */
export const AppSettingsOfflineDialog = () =>
  createDialog({
    title: t('PROFILE.TABS.OFFLINE_STORAGE'),
    load: () => VoxnikStore().isIndexedDBSupported(),
    body: OfflineStorage,
  });
