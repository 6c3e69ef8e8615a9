import { ListImportInProgressDialog } from '@/lists/listDialogs';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { afterStart } from '@/shell/timing/afterStart';
import { appConfig } from '@/shell/appConfig';
import { globals } from '@/shell/globals';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  CollectionService,
  NavigationBarParameterService,
  RouterService,
  VoxnikConfirmService,
  VoxnikRecentListsService,
  VoxnikStore,
} from '@/shell/services';
import { FilterDialogService } from '../filter/FilterDialogService';
import { ViewModel } from '../viewModel/ViewModel';
import type { Route } from '@/start/routes/State';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { ListFilter } from '../filter/ListFilter';
import { followEntryRoute } from './followEntryRoute';
import { followViewRoute } from './followViewRoute';
import { keepCountsCurrent } from './keepCountsCurrent';
import { keepListLive } from './keepListLive';
import { offerReloads } from './offerReloads';
import { resolveInitialFilter } from './resolveInitialFilter';
import { whenRouteHasSettled } from './whenRouteHasSettled';

/** What every view of a list starts from. */
export interface ViewInputs {
  list: List;
  filter: ListFilter;
  listElements: Element[];
  view: ViewModel;
}

interface Place {
  list$: ReadOnlyObservableValue<List>;
  route$: ReadOnlyObservableValue<Route>;
}

/** The dialog that says why this list cannot be shown, if it cannot. */
function explainRefusal(list: List): Promise<unknown> | undefined {
  if (list.isBuilding) return ListImportInProgressDialog({ list }).open();
  if (!list.resourceTags.some(({ appType }) => appType === globals.appType))
    return VoxnikConfirmService().alert({ title: list.name, text: t('LISTS.ERRORS.BELONGS_TO_OTHER_APP') });
}

async function load(list: List, { params }: Route): Promise<ViewInputs> {
  const voxnik = VoxnikStore();
  const [stored, listElements] = await Promise.all([
    voxnik.listViews({ listId: list.id }).loadPreferred({
      viewType: appConfig.get('preferredViewType'),
      autoCreatePreferredViewType: appConfig.get('autoCreatePreferredViewType'),
      similarViewAllId: params.v ?? undefined,
    }),
    voxnik.elements({ listId: list.id }).load(),
  ]);
  const view = new ViewModel(stored);
  const { filterId } = view.settings;
  const filter = await resolveInitialFilter({ list, listElements, filterId, handedOver: params.filter });
  return { list, view, listElements, filter };
}

function fillOpenList(scope: Scope, list$: Place['list$'], { list, view, listElements, filter }: ViewInputs) {
  const openList = CollectionService();
  NavigationBarParameterService().updateParams({ view });
  scope.add(list$.stream(openList.setList));
  openList.setView(view);
  openList.setElements(listElements);
  openList.setFilter(filter);
  scope.add(
    VoxnikStore()
      .elements({ listId: list.id })
      .subscribe(({ elements }) => openList.setElements(elements)),
  );
  // A view's own filter must not stay behind for the list's next view.
  scope.add(() => {
    const { filterId } = view.settings;
    if (filterId != null && openList.getFilter()?.id === filterId)
      openList.setFilter(FilterDialogService.createDefaultFilter());
  });
}

/**
 * Prepares all that a view relies on, and keeps it current until the scope ends. Only view, fields and filter are
 * waited for, which a list with an offline copy has without the server. Gives nothing when there is nothing to show.
 */
export async function resolveListView(scope: Scope, { list$, route$ }: Place): Promise<ViewInputs | undefined> {
  const list = list$.getValue();
  const refusal = explainRefusal(list);
  if (refusal) {
    await refusal.catch(reportDialogFailure);
    return void whenRouteHasSettled(scope, () => RouterService().go('index', {}, { location: 'replace' }));
  }

  const loading = load(list, route$.getValue());
  afterStart(scope, () => keepListLive(scope, list));
  const inputs = await loading;
  if (scope.isDestroyed) return;

  fillOpenList(scope, list$, inputs);
  keepCountsCurrent(scope, list.id);
  offerReloads(scope, list.id);
  followViewRoute(scope, { list$, route$, view: inputs.view });
  followEntryRoute(scope, list$, route$);
  void VoxnikRecentListsService().setMostRecentList({ list });
  return inputs;
}
