import { goToEntryState } from '@/platform/url/routeTargets';
import { CollectionService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { EntryInList, ParentData } from './EntryInterfaces';
import { EntryService } from './EntryService';

/**
 * Opens the entry at its address. An unsaved entry has only a uuid, which nothing but the page of its own list can
 * resolve: from elsewhere its details open over the screen.
 */
export function openEntry({ list, listEntry }: EntryInList, how: ParentData & { openAsModal?: boolean } = {}): void {
  const { openAsModal, parentList, parentListElement, parentListEntry } = how;
  const entryShortId = listEntry.shortId ?? (CollectionService().getList()?.id === list.id && listEntry.uuid);
  if (openAsModal || !entryShortId)
    EntryService.openEntryModal({
      list,
      listEntry,
      parentList,
      parentListElement,
      parentListEntry,
      reloadListEntry: !!listEntry.id,
    }).catch(reportDialogFailure);
  // The router reports its own failures.
  else goToEntryState({ listShortId: list.shortId, entryShortId, relativeToCurrentState: true }).catch(() => {});
}
