import { EntryService } from '@/entries/EntryService';
import { describeError } from '@/localization/describeError';
import { goUpTo } from '@/platform/url/goUpTo';
import { getListState, goToEntryState, goToListState } from '@/platform/url/routeTargets';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  CollectionService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import type { Route } from '@/start/routes/State';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { whenRouteHasSettled } from './whenRouteHasSettled';

const replacing = { location: 'replace' } as const;

/** Shows the details of the entry that the address names, and takes it out of the address when they are closed. */
export function followEntryRoute(
  scope: Scope,
  list$: ReadOnlyObservableValue<List>,
  route$: ReadOnlyObservableValue<Route>,
): void {
  const selections = CollectionServiceSelectedEntries();
  const listId = list$.getValue().id;
  let visit: { entryAllId: string; scope: Scope } | undefined;
  let closeDetails: (() => void) | undefined;

  /** `named` ends when the address names another entry. The previous entry's details stay until these are ready. */
  async function showDetails(named: Scope, listEntry: Entry, asked: Promise<Entry>) {
    closeDetails?.();
    const details = EntryService.EntryDetailsDialog({ list: list$.getValue(), listEntry });
    closeDetails = scope.add(() => void details.cancel('list.entry:onExit'));
    selections.replaceSelection({ listId, selectedUuids: [listEntry.uuid] });
    const reason = await details
      .open({ dockableAs: 'entryDetails', preferredDockMode: 'outerRight' })
      .catch((error: unknown) => (error instanceof DialogClosed ? error.reason : reportDialogFailure(error)));
    // A push closes the details of an entry that has moved. The answer leads on to it, and may come later.
    const isLedOn = reason === 'entryIsGone' && (await asked.then(({ movedTo }) => movedTo).catch(() => true));
    if (isLedOn) return;
    whenRouteHasSettled(named, () => goUpTo(getListState()));
  }

  /** An entry that is on the screen opens at once. The server is asked behind: it may have been deleted or moved. */
  async function open(named: Scope, listEntryAllId: string) {
    const asked = VoxnikStore().entries({ listId }).loadEntryUsingAllId({ listEntryAllId });
    const shown = CollectionService()
      .getVisibleEntries()
      .find(({ shortId, uuid }) => listEntryAllId === shortId || listEntryAllId === uuid);
    if (shown) void showDetails(named, shown, asked);

    const listEntry = await asked;
    if (named.isDestroyed) return;
    const present = listEntry.movedTo ?? listEntry;
    const home = WorkspacesAndListsLiveCache().peekList({ id: present.listId });
    if (listEntry.movedTo && !home) throw VoxnikErrorCodes.NOT_FOUND;
    const hasMoved = home && home.id !== listId;
    const newPlace = hasMoved ? { listShortId: home.shortId, entryShortId: present.uuid } : {};
    whenRouteHasSettled(named, () =>
      goToEntryState({ ...newPlace, entryName: listEntry.displayString, options: replacing }),
    );
    if (!hasMoved && !shown) await showDetails(named, listEntry, asked);
  }

  /** The open entry is marked as selected, on this page only: the same card may stand in a smart list. */
  function unmarkEntry() {
    if (selections.countSelectedListEntries({ listId }) === 1) selections.resetSelection({ listId });
  }
  scope.add(() => visit && unmarkEntry());

  function onRoute({ name, params }: Route) {
    const entryAllId: string | undefined = name === 'list.entry' ? params.entryShortId : undefined;
    if (entryAllId === visit?.entryAllId) return;
    visit?.scope.destroy();
    visit = undefined;
    if (!entryAllId) {
      unmarkEntry();
      return closeDetails?.();
    }

    const named = scope.child();
    visit = { entryAllId, scope: named };
    open(named, entryAllId).catch((error: unknown) => {
      if (named.isDestroyed) return;
      ToastService().create({ type: 'error', message: describeError(error), timeout: 5000 });
      whenRouteHasSettled(named, () => goToListState({ options: replacing }));
    });
  }
  scope.add(route$.stream(onRoute));
}
