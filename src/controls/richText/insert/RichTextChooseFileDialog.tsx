import { t } from '@/localization/t';
import { canBeShownAsImage } from '@/platform/files/storedFiles';
import { imageUrl } from '@/platform/url/imageUrl';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry, type FileRecord } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { VoxnikUiFileUpload } from '@/ui/files/VoxnikUiFileUpload';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { attachFiles } from '../../files/fileChanges';
import { prettyFileSize } from './prettyFileSize';

interface Params {
  list: List;
  listEntry: Entry;
}

function follow(scope: Scope, { list, listEntry, fields }: Params & { fields: readonly Element[] }) {
  const [listEntry$, listElements$] = [new ObservableValue(listEntry), new ObservableValue(fields)];
  const [entry, elements] = [VoxnikStore().entry(listEntry), VoxnikStore().elements({ listId: list.id })];
  scope.add(entry.subscribe(changed => listEntry$.setValue(changed)));
  scope.add(elements.subscribe(change => listElements$.setValue(change.elements)));
  // Loads the newest version, since a picture may have been added after the given one was loaded.
  entry.load().then(loaded => listEntry$.getValue() === listEntry && listEntry$.setValue(loaded), console.warn);
  return { listEntry$, listElements$ };
}

function Thumbnail({ file, list }: { file: FileRecord; list: List }) {
  const src = useVoxnikUiSrc(
    imageUrl({ fileId: file.shortId, listId: list.id, width: 32, height: 32, relative: true }),
  );
  return <img class="voxnik-rich-text-editor-add-voxnik-inline__file-preview-image" src={src} alt="" />;
}

function Pictures({ dialog, ...input }: Params & { dialog: DialogHandle<FileRecord>; fields: readonly Element[] }) {
  const { list } = input;
  const { listEntry$, listElements$ } = useController(follow, input);
  const listEntry = listEntry$.getValue();
  const fields = listElements$
    .getValue()
    .filter(field => field.elementcategory === elementCategoryIds.Files && !field.deprecated_at);
  const pictures = fields.flatMap(field => valueOf(listEntry, field, 'filesData') ?? []).filter(canBeShownAsImage);
  const [listElement] = fields;
  dialog.setCloseHandler(({ reject }) => reject());

  return (
    <DialogContent>
      <DialogHeader submitButton={null} />
      {pictures.length === 0 && (
        <ContentPlaceholder icon="vx vx-attachment" title={t('RICH_TEXT_EDITOR.ADD_VOXNIK.TABS.FILES.NO_FILES')} />
      )}
      <VoxnikUiList>
        {pictures.length > 0 && (
          <VoxnikUiListSection>
            {pictures.map(file => (
              <VoxnikUiListRow
                key={file.id}
                kind="selectable"
                left={<Thumbnail file={file} list={list} />}
                title={file.fileName}
                subTitle={prettyFileSize(file.size ?? 0)}
                onClick={() => void dialog.submitWith(file)}
              />
            ))}
          </VoxnikUiListSection>
        )}
        {listElement && (
          <VoxnikUiListSection>
            <VoxnikUiFileUpload
              imageOnly
              list={list}
              element={listElement}
              onFilesUploaded={files => attachFiles({ listEntry, listElement }, files)}
            />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * Chooses one of the entry's pictures. Pictures can also be uploaded here. They are attached to the entry, and then
 * offered too.
 */
export const RichTextChooseFileDialog = (params: Params) =>
  createDialog<FileRecord, readonly Element[]>({
    title: t('QUOTAS.FILES'),
    dialogClassNames: ['rich-text-insert-dialog'],
    load: () =>
      VoxnikStore()
        .elements({ listId: params.list.id })
        .load()
        .catch(() => []),
    body: ({ dialog, data }) => <Pictures dialog={dialog} fields={data} {...params} />,
  });
