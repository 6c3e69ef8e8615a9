import { difference } from 'es-toolkit';
import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { ToastService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { idsInGrid } from '../cells/idsInGrid';

/** Pasted files are copied, so that deleting one of them does not delete the other. */
export const filesInGrid = idsInGrid('files', {
  dialogTitle: 'ELEMENTCATEGORIES.FILES',
  isId: (value): value is number => Number.isInteger(value),
  async paste({ listEntry, listElement, isNewRow, save }, ids) {
    const fileIds = difference(ids, valueOf(listEntry, listElement, 'files') ?? []);
    if (fileIds.length === 0) return;
    requireConnection();
    if (isNewRow) await save({});
    const copying = dispatchAndExplain(
      VoxnikStore().entry(listEntry).copyFiles({ fileIds, elementUuid: listElement.uuid }),
    );
    await ToastService().createSpinner(copying, {
      message: t('CONTROLS.FILES.COPYING_FILES', { count: fileIds.length }),
    });
  },
});
