import { t } from '@/localization/t';
import { getReadableFileSize } from '@/shared/numbers/getReadableFileSize';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';

/** Long enough to read that the storage was cleared. */
const RELOAD_DELAY = 500;

/** The local copy on this device: its size, and the two things that can be done about it where it works. */
export function createOfflineStorage(_scope: Scope, { isSupported }: { isSupported: boolean }) {
  const voxnik = VoxnikStore();
  const size$ = new ObservableValue(t('PROFILE.OFFLINE.SIZE_STRING.LOADING'));
  const downloadedLists$ = new ObservableValue(0);
  const wasCleared$ = new ObservableValue(false);
  const downloadsOpenedLists$ = new ObservableValue(voxnik.isListSyncOnOpenEnabled());

  void voxnik
    .getSizeOfStorageInBytes()
    .then(getReadableFileSize, () => t('PROFILE.OFFLINE.SIZE_STRING.ERROR'))
    .then(size => size$.setValue(size));
  if (isSupported) {
    voxnik
      .getAllListSynchronizations()
      .then(all => downloadedLists$.setValue(Object.values(all).filter(each => each.last_completed_at).length))
      .catch(console.warn);
  }

  return {
    size$: size$.readOnly(),
    downloadedLists$: downloadedLists$.readOnly(),
    wasCleared$: wasCleared$.readOnly(),
    downloadsOpenedLists$: downloadsOpenedLists$.readOnly(),

    setDownloadsOpenedLists(isOn: boolean) {
      voxnik.setListSyncOnOpenEnabled(isOn);
      downloadsOpenedLists$.setValue(isOn);
    },

    /** Unsent changes go too, but only when the person has been asked about them. Fails when they say no. */
    async clear(): Promise<void> {
      if (!isSupported || wasCleared$.getValue()) return;
      const discardUnsentChanges = !(await voxnik.isQueueEmpty());
      if (discardUnsentChanges || !voxnik.isOnline()) {
        const title = t('PROFILE.OFFLINE.CLEAR_STORAGE.TITLE');
        const text = t(`PROFILE.OFFLINE.CLEAR_STORAGE.${discardUnsentChanges ? 'UNSAVED_CHANGES' : 'OFFLINE'}`);
        await VoxnikConfirmService().confirmDelete({ title, text, okButtonText: title });
      }
      try {
        await voxnik.clearOfflineStorage({ discardUnsentChanges });
        wasCleared$.setValue(true);
        setTimeout(() => location.reload(), RELOAD_DELAY);
      } catch {
        ToastService().create({
          type: 'error',
          message: t('PROFILE.OFFLINE.CLEAR_STORAGE.ERROR'),
          showOkayButton: true,
        });
      }
    },
  };
}
