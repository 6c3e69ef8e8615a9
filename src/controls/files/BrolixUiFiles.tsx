import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { valueOf, type FileRecord } from '@/shared/records/entry';
import { classNames } from '@/ui/classNames';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiFileUpload } from '@/ui/files/VoxnikUiFileUpload';
import { VoxnikUiFileUploadActionSheet } from '@/ui/files/VoxnikUiFileUploadActionSheet';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { AddValueRow } from '../AddValueRow';
import type { DetailProps } from '../FieldType';
import { attachFiles, reorderFiles } from './fileChanges';
import { FileRow } from './FileRow';
import './BrolixUiFiles.css';

interface Props extends DetailProps {
  /**
   * Given if the control is all that the dialog contains. The upload then opens as the dialog's next page and closes it
   * when it has finished.
   */
  dialog?: DialogHandle;
  openFileUploadIfEmpty?: boolean;
  class?: string;
}

function AddFiles({ isEmpty, ...props }: Props & { isEmpty: boolean }) {
  const { list, listElement, listEntry$, dialog } = props;
  async function onFilesUploaded(files: FileRecord[]) {
    if (files.length === 0) return;
    await attachFiles({ listEntry: listEntry$.getValue(), listElement }, files).finally(() => dialog?.submit());
  }
  const upload = { list, element: listElement, multiple: true, onFilesUploaded };
  const row = (toggle?: ToggleProps) => (
    <AddValueRow
      {...toggle}
      field={props}
      fieldIcon="vx vx-attachment"
      isEmpty={isEmpty}
      title={t('CONTROLS.FILES.ADD_FILE')}
    />
  );

  if (!props.canEdit) return row();
  if (!dialog) return <VoxnikUiFileUploadActionSheet {...upload}>{row}</VoxnikUiFileUploadActionSheet>;
  return (
    <DialogToggle
      title={t('FILES.UPLOAD.FILE_UPLOAD')}
      containerKey={dialog.containerKey}
      isOpen={props.openFileUploadIfEmpty && isEmpty}
      body={() => (
        <DialogContent>
          <VoxnikUiList>
            <VoxnikUiListSection>
              <VoxnikUiFileUpload {...upload} />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      )}
    >
      {row}
    </DialogToggle>
  );
}

/** The files of an entry. Adding, renaming, moving and deleting each save at once. */
export function BrolixUiFiles(props: Props) {
  const { list, listElement, canEdit } = props;
  const field = { list, listElement, listEntry: props.listEntry$.getValue() };
  const files = valueOf(field.listEntry, listElement, 'filesData') ?? [];
  const [renamedId, setRenamedId] = useState<number>();
  const drag = useDragGroup<FileRecord>({
    name: 'voxnik-control-files-dnd',
    axis: 'y',
    keyOf: file => file.id,
    onDrop: move => reorderFiles(field, move.getOrder()).catch(reportDialogFailure),
  });
  const disabled = !canEdit || files.some(file => file.id === renamedId);
  const zone = useDragContainer(drag, { id: undefined, items: files, disabled });

  return (
    <div class={classNames('voxnik-control voxnik-control-files', props.class)}>
      <div ref={zone.ref}>
        {zone.map(file => (
          <FileRow
            key={file.id}
            {...{ field, file, canEdit }}
            {...zone.item(file)}
            isRenamed={file.id === renamedId}
            setRenamed={isRenamed => setRenamedId(id => (isRenamed ? file.id : id === file.id ? undefined : id))}
          />
        ))}
      </div>
      <AddFiles {...props} isEmpty={files.length === 0} />
    </div>
  );
}
