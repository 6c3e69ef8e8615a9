import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { downloadFile } from '@/platform/files/downloads';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { canBeShownAsImage, storedFilePath } from '@/platform/files/storedFiles';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { Element } from '@/shared/records/element';
import type { FileRecord } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { CollectionService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { shareLink } from '@/ui/shareLink';
import { neighbourFile, type FileOfEntry } from './neighbourFile';
import './FilePreviewDialog.css';

export interface FileToPreview extends FileOfEntry {
  list: List;
  listElement: Element;
}

const block = 'voxnik-ui-file-preview';

function Picture({ file }: { file: FileRecord }) {
  const [failure, setFailure] = useState<{ error: unknown }>();
  const url = useVoxnikUiSrc(failure ? null : storedFilePath(file), { onError: error => setFailure({ error }) });
  if (failure) return <LoadFailure error={failure.error} onRetry={() => setFailure(undefined)} />;
  return url ? <img src={url} alt={file.fileName} /> : <Spinner block />;
}

async function deleteFile({ file, listEntry, listElement }: FileToPreview) {
  await VoxnikConfirmService().confirmDelete({
    title: t('FILES.PREVIEW.DELETE_FILE_TITLE', { fileName: file.fileName }),
    text: t('FILES.PREVIEW.DELTE_FILE_MESSAGE'),
  });
  const ofEntry = VoxnikStore().entry(listEntry);
  await dispatchAndExplain(ofEntry.deprecateFile({ elementUuid: listElement.uuid, fileId: file.id }));
}

function Preview({ dialog, first }: { dialog: DialogHandle; first: FileToPreview }) {
  const [shown, show] = useState(first);
  const { file, list, listElement } = shown;
  const link = getAbsolutePath(storedFilePath(file));
  const disabled = !useIsOnline();

  function arrow(step: 1 | -1) {
    const target = neighbourFile(shown, step, { listElement, entries: CollectionService().getVisibleEntries() });
    return { disabled: !target, onClick: () => show({ ...shown, ...target }) };
  }

  return (
    <DialogContent withoutScrollbar class={block}>
      <DialogHeader title={<h2 class="voxnik-one-line-ellipsis">{file.fileName}</h2>} />
      <div class={`${block}__toolbar`}>
        <Button
          icon="vx vx-download"
          disabled={disabled}
          onClick={() => downloadFile(file).promise.catch(reportDialogFailure)}
        >
          {t('FILES.PREVIEW.DOWNLOAD')}
        </Button>
        {!voxnikIsOnMobile && (
          <>
            <Button icon="vx vx-full-size" disabled={disabled} onClick={() => openInNewTab(link)}>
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
            onClick={() => deleteFile(shown).then(() => dialog.submit(), reportDialogFailure)}
          >
            {t('BUTTONS.DELETE')}
          </Button>
        )}
        <Button
          class={`${block}__previous`}
          icon="vx vx-scroll-left"
          label={t('DEPENDENCIES.PREVIOUS')}
          {...arrow(-1)}
        />
        <Button icon="vx vx-scroll-right" label={t('BUTTONS.NEXT')} {...arrow(1)} />
      </div>
      <div class={`${block}__body`}>
        {canBeShownAsImage(file) ? (
          <Picture key={file.id} file={file} />
        ) : (
          <ContentPlaceholder icon={getIconForFile(file)} title={t('FILES.PREVIEW.NO_PREVIEW')} />
        )}
      </div>
    </DialogContent>
  );
}

/** Shows a picture of an entry and steps through the files of the open list. Other files can only be downloaded. */
export const FilePreviewDialog = (first: FileToPreview) =>
  createDialog({
    title: first.file.fileName,
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--large'],
    body: ({ dialog }) => <Preview dialog={dialog} first={first} />,
  });
