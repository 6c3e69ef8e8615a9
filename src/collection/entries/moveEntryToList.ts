import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import type { FieldMap } from '@/shared/entries/pairFields';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { CollectionDialogs, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { mayInList } from '@/ui/permissions/mayInList';
import { loadMapping } from '../bulk/loadMapping';
import { type EntriesOfList, lostLabels } from '../bulk/lostLabels';
import { MOVE_TARGET } from '@/lists/navigation/moveTarget';

const MARK_DURATION = 500;

/**
 * The target field for each field, or undefined when the person must choose, or hear which labels would be lost. An empty
 * map means that fields are paired by their tags.
 */
async function settledMapOf(entries: EntriesOfList, targetList: List): Promise<FieldMap | undefined> {
  const mapping = await loadMapping(entries, targetList);
  const { labels, singleChoices } = lostLabels(mapping);
  return mapping.isVisible || labels.length || singleChoices.length ? undefined : mapping.suggestionsMap;
}

async function move(entry: Entry, list: List, targetList: List) {
  if (!mayInList(targetList, 'createListEntries')) throw new Error('The target list takes no entries from this user.');
  const listEntryUuids = [entry.uuid];
  const suggestionsMap = await settledMapOf({ list, listEntryUuids }, targetList);
  if (!suggestionsMap)
    return CollectionDialogs().MoveEntriesDialog({ list, targetList, listEntryUuids, copyEntries: false }).open();
  const voxnik = VoxnikStore();
  return voxnik.dispatch(
    voxnik.entries(entry).moveListEntriesToList({
      targetListId: targetList.id,
      listEntryUuids,
      listEntryUuidMap: { [entry.uuid]: newUuid() },
      suggestionsMap,
      deprecateSourceEntries: true,
    }),
  );
}

/**
 * Moves an entry that was dropped on a list in the navigation. The row of the list then shows briefly whether that has
 * succeeded.
 */
export async function moveEntryToList(entry: Entry, list: List, target: Element): Promise<void> {
  const targetList = WorkspacesAndListsLiveCache().peekList({ uuid: target.getAttribute('list-uuid') ?? '' });
  if (!targetList || targetList.id === list.id) return;
  let mark = `${MOVE_TARGET}-success`;
  target.classList.add(`${MOVE_TARGET}-pending`);
  try {
    await move(entry, list, targetList);
  } catch (error) {
    if (error instanceof DialogClosed) return;
    console.error(error);
    mark = `${MOVE_TARGET}-error`;
    const message = Object(error).description ? describeError(error) : t('LIST_VIEW.DRAG_AND_DROP_FAILED');
    ToastService().create({ type: 'error', message, showOkayButton: true });
  } finally {
    target.classList.remove(`${MOVE_TARGET}-pending`);
  }
  target.classList.add(mark);
  setTimeout(() => target.classList.remove(mark), MARK_DURATION);
}
