import { ListImportInProgressDialog } from '@/lists/listDialogs';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { afterStart } from '@/shell/timing/afterStart';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikConfirmService, VoxnikRecentListsService, VoxnikStore } from '@/shell/services';
import type { Route } from '@/start/routes/State';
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
  /** Why this view cannot be shown here and now. */
  unsupported?: string;
}

/** Says why this list cannot be shown as it is. True when it can be by now. */
function explainRefusal(scope: Scope, list: List, needsConnecting: boolean): Promise<boolean | void> | undefined {
  if (list.isBuilding)
    return ListImportInProgressDialog({ list })
      .open()
      .then(() => false, reportDialogFailure);
  if (needsConnecting) return takeListIntoApp(scope, list);
}

function whyUnsupported({ type, name: viewName }: ViewModel): string | undefined {
  const { worksOffline, onPhones } = viewTypeOf(type);
  if (!worksOffline && !VoxnikStore().isOnline()) return t('VIEW_NOT_SUPPORED_MESSAGES.OFFLINE', { viewName });
  if (!onPhones && voxnikIsOnMobile) return t('VIEW_NOT_SUPPORED_MESSAGES.ON_MOBILE', { viewName });
}

async function load(scope: Scope, list: List, { params }: Route) {
  const voxnik = VoxnikStore();
  const [stored, listElements] = await Promise.all([
    voxnik.listViews({ listId: list.id }).loadPreferred({
      viewType: appConfig.get('preferredViewType'),
      autoCreatePreferredViewType: appConfig.get('autoCreatePreferredViewType'),
      similarViewAllId: params.v ?? undefined,
    }),
    voxnik.elements({ listId: list.id }).load(),
    // It lies in the same file as this page. Asked for now, it is there when the answers are.
    viewTypeTable.LIST.load.quietly(),
  ]);
  const view = new ViewModel(stored);
  scope.add(view.follow());
  const unsupported = whyUnsupported(view);
  // The view's code may take seconds.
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
 * Prepares all that a view relies on, and keeps it current until the scope ends. Only the view with its code, the fields
 * and the filter are waited for, which a list with an offline copy has without the server.
 */
export async function resolveListView(scope: Scope, place: Place): Promise<Resolved> {
  const { list$, route$ } = place;
  const list = list$.getValue();
  const needsConnecting = !isOfThisApp(list) && !(await appConfig.getInContext('opensUnconnected', { list }));
  if (scope.isDestroyed) return {};
  const refusal = explainRefusal(scope, list, needsConnecting);
  if (refusal) {
    const canBeShown = await refusal;
    const router = RouterService();
    // The route has resolved the list's folder, which the app did not know then.
    whenRouteHasSettled(scope, () => (canBeShown ? router.reload() : router.go('index', {}, { location: 'replace' })));
    return {};
  }

  const loading = load(scope, list, route$.getValue());
  afterStart(scope, () => keepListLive(scope, list));
  const { module, unsupported, ...loaded } = await loading;
  if (scope.isDestroyed) return {};

  // Also around a view that cannot be shown: the person must be able to choose another.
  const following = followViewInputs(scope, place, loaded);
  keepCountsCurrent(scope, list.id);
  noticeHiddenEntries(scope, list.id);
  offerReloads(scope, list.id);
  followViewRoute(scope, { list$, route$, view: loaded.view });
  void VoxnikRecentListsService().setMostRecentList({ list });
  if (!module) {
    const title = t('VIEW_NOT_SUPPORED_MESSAGES.VIEW_NOT_SUPPORED');
    VoxnikConfirmService().alert({ title, text: unsupported }).catch(reportDialogFailure);
    return { unsupported };
  }

  if (!viewTypeOf(loaded.view.type).opensEntriesItself) followEntryRoute(scope, list$, route$);
  return { shown: { ...following, module } };
}
