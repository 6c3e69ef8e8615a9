/*
 * Turns key presses into actions on the selected entries of one list. Each handler first finds out
 * whether exactly one entry is selected or there may be several: a single one is looked up among
 * the visible entries, while several are left to the bulk actions of the passed selection.
 * Archiving a single entry goes on after the key press and then moves the selection, so it shares
 * a newest-only guard with the clearing of the selection. The services for the open list and its
 * selections must be provided before the call.
 */
import { archiveEntry } from '@/entries/archiveEntry';
import { isCardOnItsWay, openTitle } from '@/entries/card/openTitle';
import { goToEntryState, goToListState } from '@/platform/url/routeTargets';
import { newestOnly } from '@/shared/newestOnly';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { KeyListenerOptions } from '@/shell/input/listenForKeys';
import { VoxnikShortcutLogic, type ShortcutHandlers } from '@/shell/input/VoxnikShortcutLogic';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { CollectionService, CollectionServiceSelectedEntries, RouterService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { SelectedEntries } from '../bulk/SelectedEntriesLogic';

/** The keys that act on the selection in any view of a list. */
export function listShortcuts(list$: ReadOnlyObservableValue<List>, selected: SelectedEntries): KeyListenerOptions {
  const openList = CollectionService();
  const selections = CollectionServiceSelectedEntries();
  // The id is read once, so the keys stay bound to the list held at this moment. Later values of
  // list$ matter only for permissions.
  const key = { listId: list$.getValue().id };
  const isSingle = () => !selections.getSelectAllFlag(key) && selected.count$.getValue() === 1;
  // How many "all" are may be known only in a moment.
  const mayBeSeveral = () => selections.getSelectAllFlag(key) || selected.count$.getValue() > 1;

  const onlySelectedUuid = () => (isSingle() ? selections.getSelectedListEntryUuids(key)[0] : undefined);

  // Undefined also when the one selected entry is not among the visible ones, so callers must not
  // take that to mean that nothing is selected.
  function onlySelectedEntry(): Entry | undefined {
    const uuid = onlySelectedUuid();
    return openList.getVisibleEntries().find(entry => entry.uuid === uuid);
  }

  const begin = newestOnly();
  async function archiveAndMoveOn(entry: Entry) {
    const isNewest = begin();
    // Looked up before the wait, while the entry still has its place in the list. With no entry on
    // either side, the selection ends up empty.
    const neighbour = openList.getNextEntry(entry) ?? openList.getPreviousEntry(entry);
    await archiveEntry(entry);
    // The selection moves only if nothing newer was begun and nothing has been selected meanwhile.
    // Otherwise a slow archive would overwrite what the person has chosen since.
    if (isNewest() && selected.count$.getValue() === 0)
      selections.replaceSelection({ ...key, selectedUuids: neighbour ? [neighbour.uuid] : [] });
  }

  /** The arrow keys leave the focus on a card. If that is one of several selected ones, Enter is for all of them. */
  function isOneOfSeveral(control: Element): boolean {
    if (selected.selectionModeActive$.getValue() || selected.count$.getValue() < 2) return false;
    // Counts only a link on a card outside dialogs, so that Enter on other controls keeps its own
    // effect.
    const card = control.matches('.voxnik-badge a:not(.voxnik-ui-dialog *)') && control.closest('.voxnik-badge');
    const listEntryUuid = card && card.getAttribute('list-entry-uuid');
    return !!listEntryUuid && selections.isListEntrySelected({ ...key, listEntryUuid });
  }

  const handlers: ShortcutHandlers<'globalListScope'> = {
    SELECT_ALL(_, event) {
      event.preventDefault();
      selections.setSelectAllFlag({ ...key, selectAll: true });
    },

    CLEAR(_, event) {
      event.preventDefault();
      // The returned check is not needed. The call itself outdates an archive that is still
      // running, which would otherwise select a neighbour after the person has cleared the
      // selection.
      begin();
      selections.resetSelection(key);
      selections.resetElementSelection(key);
      if (RouterService().stateName() === 'list.entry') void goToListState();
    },

    INLINE_EDIT_OR_BULK_ACTION(_, event) {
      const uuid = onlySelectedUuid();
      // A single entry may be missing from the visible ones if its card is still on its way.
      // Returning before preventDefault leaves the key its usual effect when there is nothing to
      // act on.
      if (uuid ? !onlySelectedEntry() && !isCardOnItsWay(uuid) : !mayBeSeveral()) return;
      event.preventDefault();
      if (event.repeat || !mayInList(list$.getValue(), 'updateListEntries')) return;
      if (uuid) openTitle(uuid);
      else void selected.openBulkActionModalForSelectedEntries();
    },

    OPEN_DETAILS_VIEW(_, event) {
      const entry = onlySelectedEntry();
      if (!entry) return;
      event.preventDefault();
      void goToEntryState({ entryShortId: entry.shortId ?? entry.uuid, entryName: entry.displayString });
    },

    DELETE(_, event) {
      const entry = onlySelectedEntry();
      // A single selected entry that is not visible is left alone, and does not fall through to
      // the bulk action below.
      if (isSingle() ? !entry : !mayBeSeveral()) return;
      event.preventDefault();
      // After archiving, the next entry is selected. Without this, holding the key would archive the whole list.
      if (event.repeat || !mayInList(list$.getValue(), 'deprecateListEntries')) return;
      if (entry) archiveAndMoveOn(entry).catch(reportDialogFailure);
      else void selected.deprecateSelectedListEntries();
    },
  };

  return VoxnikShortcutLogic('globalListScope', handlers, {
    accessId: 'global-list-shortcuts',
    takesPressOf: isOneOfSeveral,
  });
}
