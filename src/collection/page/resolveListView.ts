import { whenBuilt } from '@/lists/create/whenBuilt';
import { t } from '@/localization/t';
import { afterStart } from '@/shell/timing/afterStart';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikConfirmService, VoxnikRecentListsService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { ViewModel } from '../viewModel/ViewModel';
import type { AnyViewModule } from '../viewTypes/ViewModule';
import { viewTypeOf, viewTypeTable } from '../viewTypes/viewTypeTable';
import { followEntryRoute } from './followEntryRoute';
import { followViewInputs, type Place } from './followViewInputs';
import { followViewRoute } from './followViewRoute';
import { keepCountsCurrent } from './keepCountsCurrent';
import { keepListLive } from './keepListLive';
import { noticeHiddenEntries } from './noticeHiddenEntries';
import { offerReloads } from './offerReloads';
import { resolveInitialFilter } from './resolveInitialFilter';
import { isOfThisApp, takeListIntoApp } from './takeListIntoApp';
import { whenRouteHasSettled } from './whenRouteHasSettled';

export interface Resolved {
  shown?: ReturnType<typeof followViewInputs> & { module: AnyViewModule };
  /** Why this view cannot be shown, in words for the person. */
  unsupported?: string;
}

function whyUnsupported({ type, name: viewName }: ViewModel): string | undefined {
  const { worksOffline, onPhones } = viewTypeOf(type);
  if (!worksOffline && !VoxnikStore().isOnline()) return t('VIEW_NOT_SUPPORED_MESSAGES.OFFLINE', { viewName });
  if (!onPhones && voxnikIsOnMobile) return t('VIEW_NOT_SUPPORED_MESSAGES.ON_MOBILE', { viewName });
}

async function loadView(scope: Scope, { list$, route$ }: Place) {
  const stored = await VoxnikStore()
    .listViews({ listId: list$.getValue().id })
    .loadPreferred({
      viewType: appConfig.get('preferredViewType'),
      autoCreatePreferredViewType: appConfig.get('autoCreatePreferredViewType'),
      similarViewAllId: route$.getValue().params.v ?? undefined,
    });
  const view = new ViewModel(stored);
  // Followed from now on, since the server may still have a newer version of it, or say that it is gone.
  scope.add(view.follow());
  followViewRoute(scope, { list$, route$, view });
  return view;
}

async function load(scope: Scope, place: Place) {
  const voxnik = VoxnikStore();
  const list = place.list$.getValue();
  const { params } = place.route$.getValue();
  const [view, listElements] = await Promise.all([
    loadView(scope, place),
    voxnik.elements({ listId: list.id }).load(),
    // Most lists open with this view. Its code is in the same file as this page, so asking for it now costs nothing and
    // saves a wait.
    viewTypeTable.LIST.load.quietly(),
  ]);
  const unsupported = whyUnsupported(view);
  // Loading the view's code may take seconds, and fields may change meanwhile.
  let newestElements = listElements;
  const stop = scope.add(voxnik.elements({ listId: list.id }).subscribe(({ elements }) => (newestElements = elements)));
  const [filter, module] = await Promise.all([
    resolveInitialFilter({ list, listElements, filterId: view.settings.filterId, handedOver: params.filter }),
    unsupported ? undefined : viewTypeOf(view.type).load(),
  ]);
  stop();
  return { view, listElements: newestElements, filter, module, unsupported };
}

/**
 * Prepares everything that a view needs, and keeps it current until the scope ends. It waits only for the view, its
 * code, the fields and the filter. For a list with an offline copy, these are there without the server.
 */
export async function resolveListView(scope: Scope, place: Place): Promise<Resolved> {
  const { list$, route$ } = place;
  const list = list$.getValue();
  const router = RouterService();
  const leave = () => whenRouteHasSettled(scope, () => router.go('index', {}, { location: 'replace' }));
  if (list.isBuilding && !(await whenBuilt(list))) {
    leave();
    return {};
  }

  const needsConnecting = !isOfThisApp(list) && !(await appConfig.getInContext('opensUnconnected', { list }));
  if (scope.isDestroyed) return {};
  if (needsConnecting) {
    // The list must be resolved again, because the app did not know its folder when it was opened.
    if (await takeListIntoApp(scope, list)) whenRouteHasSettled(scope, () => router.reload());
    else leave();
    return {};
  }

  const loading = load(scope, place);
  afterStart(scope, () => keepListLive(scope, list));
  const { module, unsupported, ...loaded } = await loading;
  if (scope.isDestroyed) return {};

  // Also done for a view that cannot be shown, so that the person can choose another one on the page.
  const following = followViewInputs(scope, place, loaded);
  keepCountsCurrent(scope, list.id);
  noticeHiddenEntries(scope, list.id);
  offerReloads(scope, list.id);
  void VoxnikRecentListsService().setMostRecentList({ list });
  if (!module) {
    const title = t('VIEW_NOT_SUPPORED_MESSAGES.VIEW_NOT_SUPPORED');
    VoxnikConfirmService().alert({ title, text: unsupported }).catch(reportDialogFailure);
    return { unsupported };
  }

  if (!viewTypeOf(loaded.view.type).opensEntriesItself) followEntryRoute(scope, list$, route$);
  return { shown: { ...following, module } };
}
