import { EntryService } from '@/entries/EntryService';
import { describeError } from '@/localization/describeError';
import { goUpTo } from '@/platform/url/goUpTo';
import { getListState, goToEntryState, goToListState } from '@/platform/url/routeTargets';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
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

  /**
   * `named` ends when the address names another entry. The details of the previous entry stay until these are ready.
   */
  async function open(named: Scope, listEntryAllId: string) {
    const listEntry = await VoxnikStore().entries({ listId }).loadEntryUsingAllId({ listEntryAllId });
    if (named.isDestroyed) return;
    const present = listEntry.movedTo ?? listEntry;
    const home = WorkspacesAndListsLiveCache().peekList({ id: present.listId });
    if (listEntry.movedTo && !home) throw VoxnikErrorCodes.NOT_FOUND;
    const hasMoved = home && home.id !== listId;
    const newPlace = hasMoved ? { listShortId: home.shortId, entryShortId: present.uuid } : {};
    whenRouteHasSettled(named, () =>
      goToEntryState({ ...newPlace, entryName: listEntry.displayString, options: replacing }),
    );
    if (hasMoved) return;

    closeDetails?.();
    const details = EntryService.EntryDetailsDialog({ list: list$.getValue(), listEntry });
    closeDetails = scope.add(() => void details.cancel('list.entry:onExit'));
    selections.replaceSelection({ listId, selectedUuids: [listEntry.uuid] });
    await details.open({ dockableAs: 'entryDetails', preferredDockMode: 'outerRight' }).catch((error: unknown) => {
      if (!(error instanceof DialogClosed)) reportDialogFailure(error);
    });
    whenRouteHasSettled(named, () => goUpTo(getListState()));
  }

  function onRoute({ name, params }: Route) {
    const entryAllId: string | undefined = name === 'list.entry' ? params.entryShortId : undefined;
    if (entryAllId === visit?.entryAllId) return;
    visit?.scope.destroy();
    visit = undefined;
    if (!entryAllId) {
      if (selections.countSelectedListEntries({ listId }) === 1) selections.resetSelection({ listId });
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
