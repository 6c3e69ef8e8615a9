import { t } from '@/localization/t';
import type { StoredFile } from '@/platform/files/storedFiles';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { VoxnikConfirmService, VoxnikMobileFileService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import type { FileToPreview } from './FilePreviewDialog';

const FilePreviewDialog = lazyDialog(
  loader(() => import('./FilePreviewDialog')),
  module => module.FilePreviewDialog,
);

async function openFilePreview(file: StoredFile): Promise<unknown> {
  const { promise, abort } = VoxnikMobileFileService().downloadFile(file);
  const title = t('FILES.PREVIEW.OPENING_FILE', { fileName: file.fileName.trim() || 'File' });
  try {
    return await VoxnikConfirmService().cancelableSpinner({ promise, title, minTime: 100 });
  } catch (error) {
    abort();
    throw error;
  }
}

/** In the phone app, the device itself shows the file. */
export const openPreview = (shown: FileToPreview): Promise<unknown> =>
  globals.isMobileApp ? openFilePreview(shown.file) : FilePreviewDialog(shown).open();
