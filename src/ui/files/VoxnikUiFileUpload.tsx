import { t } from '@/localization/t';
import type { FileRecord } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { OfflineNotice } from '../dialogs/OfflineNotice';
import { reportDialogFailure } from '../dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { uploadUrlOf } from './uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from './VoxnikFileUploadDragAndDropOverlay';
import { waysToAddFiles, type FileWishes } from './waysToAddFiles';

export interface VoxnikUiFileUploadProps extends FileWishes {
  /** Gets no files when all have failed. Also called after the control has left the screen; a failure is reported. */
  onFilesUploaded(files: FileRecord[]): unknown;
}

/** Rows for a list: every way of putting files on the server. It attaches them to nothing itself. */
export function VoxnikUiFileUpload({ onFilesUploaded, ...wishes }: VoxnikUiFileUploadProps) {
  const takesDrops = !voxnikIsOnMobile && !globals.isMobileApp;
  return (
    <div class="voxnik-ui-file-upload">
      <OfflineNotice />
      {takesDrops && (
        <>
          <VoxnikFileUploadDragAndDropOverlay
            imageOnly={wishes.imageOnly}
            getUploadUrl={() => uploadUrlOf(wishes)}
            onUploadComplete={files => onFilesUploaded(files)}
          />
          <VoxnikUiListRow
            kind="information"
            icon="vx vx-upload"
            title={t('FILES.UPLOAD.DROP_FILES_HERE')}
            subTitle={t('FILES.UPLOAD.OR_PASTE')}
          />
        </>
      )}
      {waysToAddFiles(wishes).map(({ title, icon, add }) => (
        <VoxnikUiListRow
          key={title}
          kind="action"
          icon={icon}
          title={title}
          onClick={() =>
            void add()
              .then(files => files && onFilesUploaded(files))
              .catch(reportDialogFailure)
          }
        />
      ))}
    </div>
  );
}
