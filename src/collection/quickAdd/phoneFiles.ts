import { groupBy } from 'es-toolkit';
import { attachFiles } from '@/controls/files/fileChanges';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import type { DeviceFile } from '@/platform/phone/PhoneFiles';
import { WAITING_FILES_KEY } from '@/platform/phone/waitingFilesKey';
import { isError } from '@/shared/constants/errorCodes';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { hasTodoTag } from '@/shared/todoTags';
import { newUuid } from '@/shared/uuid';
import { localStore } from '@/shell/device/storage';
import { ToastService, VoxnikMobileFileService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { uploadFiles } from '@/ui/files/uploadFiles';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import type { PickedFile } from './QuickAddOptions';

interface WaitingFile extends DeviceFile {
  id: string;
  list: Pick<List, 'id' | 'workspaceId'>;
  entryUuid: string;
}

const NOTICE_TIME = 5000;
const underway = new Set<string>();

function readWaiting(): WaitingFile[] {
  const found = localStore.getJson(WAITING_FILES_KEY);
  return Array.isArray(found) ? found : [];
}

function writeWaiting(files: WaitingFile[]): void {
  if (files.length > 0) localStore.setJson(WAITING_FILES_KEY, files);
  else {
    localStore.removeItem(WAITING_FILES_KEY);
    VoxnikMobileFileService().forgetCopies().catch(console.warn);
  }
}

const stopWaiting = (files: WaitingFile[]) =>
  writeWaiting(readWaiting().filter(({ id }) => !files.some(file => file.id === id)));

const filesFieldOf = async (list: List) =>
  (await VoxnikStore().elements({ listId: list.id }).load()).find(element => hasTodoTag(element, 'files')) ??
  ListElementGenerator.getOrCreateFileElementForList({ list });

async function sendFilesOfEntry(files: WaitingFile[]): Promise<void> {
  const voxnik = VoxnikStore();
  const { list, entryUuid: uuid } = files[0]!;
  try {
    const listEntry = await voxnik.entry({ listId: list.id, uuid }).load();
    if (!listEntry) return stopWaiting(files);
    const listElement = await filesFieldOf(list as List);
    const url = uploadUrlOf({ list, element: listElement });

    const records = await Promise.all(files.map(file => uploadFiles([file], url)));
    // A file without a record was refused by the server, and the person has been told. Only when the connection is
    // lost, it goes on waiting.
    const isOnline = records.every(each => each.length > 0) || (await voxnik.checkConnection());
    await attachFiles({ listEntry, listElement }, records.flat());
    stopWaiting(files.filter((_, index) => isOnline || records[index]!.length > 0));
  } catch (error) {
    if (isError(error, 'NOT_FOUND', 'FORBIDDEN')) stopWaiting(files);
    throw error;
  }
}

/** Uploads the files that wait on this device, if there is a connection. */
export async function sendWaitingFiles(): Promise<void> {
  const due = readWaiting().filter(({ id }) => !underway.has(id));
  if (due.length === 0 || !(await VoxnikStore().checkConnection())) return;
  for (const { id } of due) underway.add(id);
  const entries = Object.values(groupBy(due, ({ entryUuid }) => entryUuid));
  await Promise.all(entries.map(files => sendFilesOfEntry(files).catch(reportDialogFailure)));
  for (const { id } of due) underway.delete(id);
}

/**
 * Uploads the files that were picked for a new entry. Without a connection they wait on the device, even if the app is
 * closed meanwhile.
 */
export async function attachPhoneFiles({ id, workspaceId }: List, entry: Entry, picked: PickedFile[]): Promise<void> {
  if (picked.length === 0) return;
  const files = picked.map(({ uri, fileName: name, mimetype: type }) => ({ id: newUuid(), uri, name, type }));
  const place = { list: { id, workspaceId }, entryUuid: entry.uuid };
  writeWaiting([...readWaiting(), ...files.map(file => ({ ...file, ...place }))]);
  await sendWaitingFiles();

  const areLeft = readWaiting().filter(waiting => files.some(file => file.id === waiting.id));
  if (areLeft.length === 0) return;
  ToastService().create({
    message: t('FILES.UPLOAD.WAITS_FOR_CONNECTION'),
    showOkayButton: true,
    timeout: NOTICE_TIME,
  });
  for (const file of areLeft) {
    const uri = await VoxnikMobileFileService().keepCopy(file);
    writeWaiting(readWaiting().map(waiting => (waiting.id === file.id ? { ...waiting, uri } : waiting)));
  }
}
