// What can be done with the files in one field of an entry. Callers report failures.
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { valueKey, type Entry, type FileRecord } from '@/shared/records/entry';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

export interface FilesOfEntry {
  listEntry: Entry;
  listElement: Element;
}

export async function attachFiles({ listEntry, listElement }: FilesOfEntry, files: FileRecord[]): Promise<void> {
  if (files.length === 0) return;
  await dispatchAndExplain(VoxnikStore().entry(listEntry).addFiles({ files, elementUuid: listElement.uuid }));
}

export async function renameFile({ listEntry, listElement }: FilesOfEntry, file: FileRecord, name: string) {
  if (!name || name === file.fileName) return;
  const updateParams = { fileName: name.replaceAll(/[$/<>:"\\|?* ]/g, '_') };
  const ofEntry = VoxnikStore().entry(listEntry);
  await dispatchAndExplain(ofEntry.updateFile({ elementUuid: listElement.uuid, fileId: file.id, updateParams }));
}

export async function reorderFiles({ listEntry, listElement }: FilesOfEntry, files: FileRecord[]): Promise<void> {
  const values = { [valueKey(listElement, 'files')]: files.map(file => file.id) };
  await dispatchAndExplain(VoxnikStore().entry(listEntry).update(values, { from: listEntry }));
}

/** Asks first. */
export async function deleteFile({ listEntry, listElement }: FilesOfEntry, file: FileRecord): Promise<void> {
  await VoxnikConfirmService().confirmDelete({
    title: t('CONTROLS.FILES.DELETE_CONFIRMATION_HEADING', { fileName: file.fileName }),
    text: t('CONTROLS.FILES.DELETE_CONFIRMATION_TEXT'),
  });
  const ofEntry = VoxnikStore().entry(listEntry);
  await dispatchAndExplain(ofEntry.deprecateFile({ elementUuid: listElement.uuid, fileId: file.id }));
}
