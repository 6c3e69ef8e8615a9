// What can be done with one entry, from its card, its swipe menu or its details. Callers report failures.
import { takeKeptInputs } from '@/controls/text/textDrafts';
import { describeError } from '@/localization/describeError';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { ErrorRecord } from '@/shared/constants/errorCodes';
import { copyOfValues } from '@/shared/entries/copyOfValues';
import { listSchema } from '@/shared/entries/listSchema';
import { valueOf, type Entry } from '@/shared/records/entry';
import { CollectionDialogs, ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import type { EntryInList } from './EntryInterfaces';

export const restoreListEntry = (entry: Entry) => VoxnikStore().dispatch(VoxnikStore().entry(entry).restore());

/** Asks first. `close` closes whatever shows the entry, right before that is deleted. */
export async function deleteListEntry(entry: Entry, close: () => unknown): Promise<void> {
  await VoxnikConfirmService().confirmDelete({
    title: t('ENTRY_DELETE_CONFIRMATION.TITLE'),
    text: t('ENTRY_DELETE_CONFIRMATION.TEXT'),
  });
  if (!entry.deprecated_at) await VoxnikStore().dispatch(VoxnikStore().entry(entry).deprecate());
  await close();
  await VoxnikStore().dispatch(VoxnikStore().entry(entry).delete());
  // A subtask that was typed but not added can no longer be seen, so no sign-out shall ask about it.
  takeKeptInputs(`subtask-${entry.uuid}`);
}

async function copyOnServer(listEntry: Entry): Promise<Entry | undefined> {
  const voxnik = VoxnikStore();
  const copy = voxnik.entries(listEntry).copy({ listEntryUuids: [listEntry.uuid], shouldCopyAll: false });
  return (await voxnik.dispatch(copy, { failSilently: true }))[0];
}

/**
 * Without a connection the server cannot copy the entry. Creating a new one with the same values waits in the queue.
 */
async function copyOnDevice({ list, listEntry }: EntryInList): Promise<Entry> {
  const voxnik = VoxnikStore();
  const [listElements, newest] = await Promise.all([voxnik.elements(listEntry).load(), voxnik.entry(listEntry).load()]);
  const schema = listSchema(list, listElements);
  const { uuid, ...values } = copyOfValues(schema, newest);
  const { listId, sortOrder, displayString } = newest;
  const copy = voxnik.entry({ listId, uuid });
  await voxnik.dispatch(copy.create({ ...values, sortOrder, displayString }));
  for (const element of schema.subentriesElements) {
    const targetDepth = valueOf(newest, element, 'parents')?.length ?? 0;
    const connected = valueOf(newest, element, 'connected') === true;
    const place = { beforeAnchorAllId: listEntry.uuid, targetDepth, connected };
    await voxnik.dispatch(copy.updatePath({ elementAllId: element.uuid, ...place }));
  }
  return voxnik.dispatch(copy.reorder({ beforeAnchorUuid: listEntry.uuid }));
}

/** Resolves with the copy. After a failure, the person is told and the result is undefined. */
export async function duplicateListEntry({ list, listEntry }: EntryInList): Promise<Entry | undefined> {
  const names = { entryName: entryNameOf({ list }) };
  const copying = VoxnikStore().isOnline() ? copyOnServer(listEntry) : copyOnDevice({ list, listEntry });
  try {
    return await ToastService().createSpinner(copying, { title: t('LIST_ENTRIES.COPYING_ENTRY', names) });
  } catch (error) {
    const isOnline = VoxnikStore().isOnline();
    const message = isOnline ? t('LIST_ENTRIES.ERRORS.COPYING_ONE_ENTRY_FAILED', names) : describeError(error);
    // Without a code, the answer was lost, and the copy may have been made.
    if ((error as Partial<ErrorRecord>).code) ToastService().create({ type: 'error', message, showOkayButton: true });
    else ToastService().create({ message: t('ACTION_FAILED_DIALOG.MAY_STILL_HAPPEN'), timeout: 8000 });
    return undefined;
  }
}

/** Opens apart from the card: the move removes the card from the screen, and a dialog of its own would go with it. */
export const openMoveEntryDialog = ({ list, listEntry }: EntryInList, { copyEntries = false } = {}) =>
  CollectionDialogs()
    .MoveEntriesDialog({ list, listEntryUuids: [listEntry.uuid], copyEntries })
    .open();
