import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { formatDate } from '@/shared/dates/dateDisplay';
import type { Element } from '@/shared/records/element';
import { valueKey, type FileRecord } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { VoxnikConfirmService } from '@/shell/services';
import { choseSecondButton } from '@/ui/dialogs/DialogClosed';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { createButtonText, type AddItem } from './createAddItem';

/** Null when the question was closed without an answer. */
function wantsOneEntryEach(list: List, fileCount: number): Promise<boolean | null> {
  return VoxnikConfirmService()
    .confirm({
      title: t('ADD_ENTRY_CONTROL.FILE_DROP_CONFIRMATION.TITLE', { fileCount }),
      text: t('ADD_ENTRY_CONTROL.FILE_DROP_CONFIRMATION.QUESTION'),
      okButtonText: createButtonText(list, fileCount),
      okButtonClass: 'voxnik-button-primary',
      cancelButtonText: createButtonText(list, 1),
    })
    .catch((closed: unknown) => (choseSecondButton(closed) ? false : null));
}

function defaultTitle(): string {
  const { dateFormat, timeFormat } = formatSettings();
  const [day, time] = [dateFormat, timeFormat].map(pattern => formatDate(Date.now(), pattern));
  return t('ADD_ENTRY_CONTROL.FILE_DROP_CONFIRMATION.DEFAULT_TEXT', { day, time });
}

/**
 * Makes entries from files, which are attached to them. The text that stood in the box when the files came becomes the
 * title, unless the person has typed on since.
 */
export function createFileDrop(addItem: AddItem) {
  /** Another list may be chosen before the upload has ended. */
  const drops = new WeakMap<File[], { typed: string; list: List; element: Element; isOneEach: boolean }>();

  return {
    async getUploadUrl(files: File[], typed: string) {
      const list = addItem.selectedList$.getValue();
      const isOneEach = files.length === 1 || (await wantsOneEntryEach(list, files.length));
      if (isOneEach === null) return;
      const element = await ListElementGenerator.getOrCreateFileElementForList({ list });
      drops.set(files, { typed, list, element, isOneEach });
      return uploadUrlOf({ list, element });
    },

    onUploadComplete(files: FileRecord[], fileItems: File[]) {
      const drop = drops.get(fileItems);
      if (!drop || files.length === 0) return;
      const typed = addItem.getText() === drop.typed && addItem.takeText();
      const lineFor = (carried: FileRecord[], name?: string) => ({
        text: typed || name || defaultTitle(),
        values: { [valueKey(drop.element, 'files')]: carried.map(file => file.id) },
      });
      const lines = drop.isOneEach ? files.map(file => lineFor([file], file.fileName)) : [lineFor(files)];
      return addItem.saveLines(lines, drop.list);
    },
  };
}
