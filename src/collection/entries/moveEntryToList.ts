import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';

/** The class of a list's row in the navigation; its attribute "list-uuid" names the list. */
export const MOVE_TARGET = 'voxnik-move-entry-to-list-target';
const MARK_DURATION = 500;

/** Moves an entry that was dropped on a list's row, and marks the row with the outcome. Fields pair up by their tags. */
export async function moveEntryToList(entry: Entry, target: Element): Promise<void> {
  const list = WorkspacesAndListsLiveCache().peekList({ uuid: target.getAttribute('list-uuid') ?? '' });
  if (!list || list.id === entry.listId) return;
  const voxnik = VoxnikStore();
  let mark = `${MOVE_TARGET}-success`;
  target.classList.add(`${MOVE_TARGET}-pending`);
  try {
    await voxnik.dispatch(
      voxnik.entries(entry).moveListEntriesToList({
        targetListId: list.id,
        listEntryUuids: [entry.uuid],
        listEntryUuidMap: { [entry.uuid]: newUuid() },
        deprecateSourceEntries: true,
      }),
    );
  } catch (error) {
    console.error(error);
    mark = `${MOVE_TARGET}-error`;
    const message = (error as { description?: string } | null)?.description ?? t('LIST_VIEW.DRAG_AND_DROP_FAILED');
    ToastService().create({ type: 'error', message, showOkayButton: true });
  }
  target.classList.remove(`${MOVE_TARGET}-pending`);
  target.classList.add(mark);
  setTimeout(() => target.classList.remove(mark), MARK_DURATION);
}
