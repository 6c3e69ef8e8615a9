import { loadFacesOf } from '@/controls/fieldTypes';
import { t } from '@/localization/t';
import { isPublicSubdomain } from '@/platform/url/hosts';
import { describedError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import {
  CollectionService,
  GlobalAddEntryService,
  RouterService,
  UiVisibilityService,
  VoxnikStore,
  VoxnikTitleService,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { waitForSaves } from '@/shell/waitForSaves';
import { DockService } from '@/ui/dialogs/docks/DockService';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { embeddingOf } from './embeddingOf';
import { failAsOffline, forbidIfGuest, loadScreen, setTitles } from './resolveParts';
import type { Resolve, RouteParams } from './State';

const PROBE_PATIENCE = 1000;
const SAVE_PATIENCE = 2000;

async function loadList(shortId: string) {
  const voxnik = VoxnikStore();
  const notOffline = () =>
    failAsOffline(describedError('NOT_AVAILABLE_OFFLINE', t('LISTS.ERRORS.NOT_AVAILABLE_OFFLINE')));
  const found =
    shortId &&
    (await WorkspacesAndListsLiveCache()
      .getList({ shortId })
      .catch((error: unknown) => (voxnik.isOnline() ? Promise.reject(error) : notOffline())));
  if (!found) throw VoxnikErrorCodes.NOT_FOUND;
  if (voxnik.isOnline() || (await voxnik.isListAvailableOffline({ listId: found.id }))) return found;
  // The connection may have returned since it was last checked.
  const isBack = await Promise.race([voxnik.checkConnection(), new Promise(end => setTimeout(end, PROBE_PATIENCE))]);
  return isBack ? found : notOffline();
}

function presentAsEmbedded(params: RouteParams) {
  const { hidden, dockSettings } = embeddingOf(params);
  if (hidden) UiVisibilityService().setHiddenUiElements(hidden);
  DockService().setDockSettings(dockSettings);
}

export const list: Resolve = async ({ params, route$ }) => {
  const [ListPage, selectedList] = await Promise.all([loadScreen('list'), loadList(params.listShortId)]);
  const workspace = await WorkspacesAndListsLiveCache().getWorkspace(
    { id: selectedList.workspaceId },
    { loadIfNotInCache: selectedList.isPublic },
  );

  return {
    view: <ListPage initialList={selectedList} route$={route$} />,
    onEnter(scope) {
      const collection = CollectionService();
      collection.setCollectionLoadingTo(true);
      setTitles(selectedList.name, { title: selectedList.name, selectedList, workspace, view: null });
      if (isPublicSubdomain() || voxnikIsInsideAnIframe) presentAsEmbedded(params);

      scope.add(
        collection.list$.stream(open =>
          VoxnikTitleService().setDescription(open ? (open.description ?? '') : undefined),
        ),
      );
      scope.add(() => {
        const next = RouterService().route$.getValue();
        if (!next.name.startsWith('list') || next.params.listShortId !== params.listShortId) collection.clear();
      });
    },
  };
};

/**
 * The list's page opens the details; their code should be there by then. The general ones show every field, and of an open
 * list these are known: their code comes at the same time.
 */
export const listEntry: Resolve = async () => {
  if (globals.appType === 'base') loadFacesOf(CollectionService().getElements()).catch(console.warn);
  await loadScreen('entryDetails');
  return {};
};

export const workspace: Resolve = async arrival => {
  forbidIfGuest(arrival);
  const [SettingsDialog, workspaces] = await Promise.all([
    loadScreen('workspaceSettings'),
    WorkspacesAndListsLiveCache().getWorkspacesWithLists(),
  ]);
  const found = workspaces.find(({ shortId }) => shortId === arrival.params.workspaceShortId);
  if (!found) throw VoxnikErrorCodes.FORBIDDEN;
  return {
    onEnter: () =>
      RouterService()
        .go('index', {}, { location: 'replace' })
        .then(
          () => SettingsDialog({ workspace: found }).open({ mode: 'modal' }).catch(reportDialogFailure),
          () => {},
        ),
  };
};

/** The data layer may end with this window, and would then send a waiting change only at the app's next start. */
const waitForServer = () => waitForSaves(SAVE_PATIENCE);

/** A window of its own, which ends with its dialog. */
export const globalAddEntry: Resolve = arrival => {
  forbidIfGuest(arrival);
  const options = { closeOnClickOutside: false, closeOnEscape: false, openCreatedEntry: false };
  return {
    async onEnter(scope) {
      await GlobalAddEntryService()
        .openDialog(options)
        .then(waitForServer, () => {});
      window.close();
      // A browser keeps a tab open that the person has used before, and this screen is empty.
      if (!window.closed && !scope.isDestroyed && !RouterService().isChanging())
        void RouterService().go('index', {}, { location: 'replace' });
    },
  };
};
