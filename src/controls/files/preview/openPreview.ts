import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { VoxnikMobileFileService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import type { FileToPreview } from './FilePreviewDialog';

const FilePreviewDialog = lazyDialog(
  loader(() => import('./FilePreviewDialog')),
  module => module.FilePreviewDialog,
);

/** The phone app leaves the file to the device. */
export const openPreview = (shown: FileToPreview): Promise<unknown> =>
  globals.isMobileApp ? VoxnikMobileFileService().openFilePreview(shown.file) : FilePreviewDialog(shown).open();
