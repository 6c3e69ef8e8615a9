import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { canDownloadFiles, downloadFile } from '@/platform/files/downloads';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { storedFilePath } from '@/platform/files/storedFiles';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { Element } from '@/shared/records/element';
import type { FileRecord } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { CollectionService, VoxnikDesktopService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { mayInList } from '@/ui/permissions/mayInList';
import { shareLink } from '@/ui/shareLink';
import { deleteFile } from '../fileChanges';
import { neighbourFile, type FileOfEntry } from './neighbourFile';
import { PreviewBody } from './PreviewBody';
import { previewModeOf } from './previewModeOf';
import './FilePreviewDialog.css';

export interface FileToPreview extends FileOfEntry {
  list: List;
  listElement: Element;
}

const block = 'voxnik-ui-file-preview';

const openInFullSize = async (link: string) =>
  VoxnikDesktopService.isProvided() ? VoxnikDesktopService().openPopup(link, { frameless: false }) : openInNewTab(link);

function Preview({ dialog, first }: { dialog: DialogHandle; first: FileToPreview }) {
  const [shown, show] = useState(first);
  const [isDownloading, setDownloading] = useState(false);
  const [unreadableFile, setUnreadableFile] = useState<FileRecord>();
  const { file, list, listElement } = shown;
  const link = getAbsolutePath(storedFilePath(file));
  const mode = file === unreadableFile ? undefined : previewModeOf(file);
  const isOffline = !useIsOnline();
  useEffect(() => dialog.setTitle(file.fileName), [file]);

  const [previous, next] = ([-1, 1] as const).map(step => {
    const target = neighbourFile(shown, step, { listElement, entries: CollectionService().getVisibleEntries() });
    return { disabled: !target, onClick: () => show({ ...shown, ...target }) };
  });

  const download = {
    icon: 'vx vx-download',
    busy: isDownloading,
    disabled: isOffline,
    async onClick() {
      setDownloading(true);
      await downloadFile(file).promise.catch(reportDialogFailure);
      setDownloading(false);
    },
  };

  return (
    <DialogContent withoutScrollbar class={block}>
      <div class={`${block}__toolbar`}>
        {canDownloadFiles() && <Button {...download}>{t('FILES.PREVIEW.DOWNLOAD')}</Button>}
        {!voxnikIsOnMobile && (
          <>
            <Button
              icon="vx vx-full-size"
              disabled={isOffline}
              onClick={() => openInFullSize(link).catch(reportDialogFailure)}
            >
              {t('FILES.PREVIEW.FULL_SIZE')}
            </Button>
            <Button
              icon="vx vx-copy-link"
              onClick={() => shareLink({ link, text: file.fileName }).catch(reportDialogFailure)}
            >
              {t('FILES.PREVIEW.COPY_LINK')}
            </Button>
          </>
        )}
        {mayInList(list, 'deprecateListFiles') && (
          <Button
            icon="vx vx-delete"
            class="voxnik-color-dangerzone"
            onClick={() => deleteFile(shown, file).then(() => dialog.submit(), reportDialogFailure)}
          >
            {t('BUTTONS.DELETE')}
          </Button>
        )}
        <Button
          class={`${block}__previous`}
          icon="vx vx-scroll-left"
          label={t('DEPENDENCIES.PREVIOUS')}
          {...previous}
        />
        <Button icon="vx vx-scroll-right" label={t('BUTTONS.NEXT')} {...next} />
      </div>
      <div class={`${block}__body`}>
        {mode ? (
          <PreviewBody key={file.id} file={file} mode={mode} onUnreadable={() => setUnreadableFile(file)} />
        ) : (
          <ContentPlaceholder icon={getIconForFile(file)} title={t('FILES.PREVIEW.NO_PREVIEW')}>
            {canDownloadFiles() && (
              <Button kind="link" {...download}>
                {t(isDownloading ? 'FILES.PREVIEW.DOWNLOADING' : 'FILES.PREVIEW.DOWNLOAD')}
              </Button>
            )}
          </ContentPlaceholder>
        )}
        {mode === 'image' && (
          // Only for the pointer. For the keyboard and screen readers, there are arrows in the toolbar.
          <div class={`${block}__zones`} aria-hidden="true">
            <button type="button" tabIndex={-1} {...previous}>
              <span>
                <Icon name="vx vx-scroll-left" />
              </span>
            </button>
            <button type="button" tabIndex={-1} {...next}>
              <span>
                <Icon name="vx vx-scroll-right" />
              </span>
            </button>
          </div>
        )}
      </div>
    </DialogContent>
  );
}

/** Shows a file of an entry, and steps through the uploaded files of the open list. */
export const FilePreviewDialog = (first: FileToPreview) =>
  createDialog({
    title: first.file.fileName,
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--large'],
    body: ({ dialog }) => <Preview dialog={dialog} first={first} />,
  });
