import { reduceToRelevantDockingForPublicListUrl } from '@/platform/url/getPublicListUrl';
import { isPublicSubdomain } from '@/platform/url/hosts';
import { goToEntryState, goToViewState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { normalizeStringForLink } from '@/shared/text/normalizeStringForLink';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { RouterService, UiVisibilityService, VoxnikStore } from '@/shell/services';
import { DockService } from '@/ui/dialogs/docks/DockService';
import type { ViewModel } from '../viewModel/ViewModel';
import type { Route } from '@/start/routes/State';
import { Stayed } from '@/shell/Stayed';
import { whenRouteHasSettled } from './whenRouteHasSettled';

interface Shown {
  list$: ReadOnlyObservableValue<List>;
  route$: ReadOnlyObservableValue<Route>;
  view: ViewModel;
}

/**
 * The hidden elements and docked panels of a published or framed list, as parameters for the address, so that they are
 * the same after a reload. Empty when the address has such parameters already.
 */
function embeddingFor({ hide, dockLeft, dockRight }: Route['params']) {
  if (!(isPublicSubdomain() || voxnikIsInsideAnIframe) || (hide ?? dockLeft ?? dockRight) != null) return [];
  const { enabledDockModes, dockSettings$ } = DockService();
  // Also those panels that have no room just now.
  const docked = reduceToRelevantDockingForPublicListUrl(enabledDockModes.length > 0 ? dockSettings$.getValue() : {});
  return Object.entries({ hide: UiVisibilityService().getHiddenUiElements(), ...docked })
    .filter(([, names]) => names.length > 0)
    .map(([key, names]) => [key, names.join()] as const);
}

/** Keeps the list's name and the shown view in the address. If the address names another view, that is loaded. */
export function followViewRoute(scope: Scope, { list$, route$, view }: Shown): void {
  const router = RouterService();
  const asked: unknown = route$.getValue().params.v;
  const asksForOther = ({ v }: Route['params']) => !!v && v !== view.shortId && v !== asked;

  async function correctAddress() {
    const { name, params } = route$.getValue();
    if (asksForOther(params)) {
      // If the person chooses to stay, because of an unsaved text, the address must name this view again.
      const outcome = await router.reload().catch((error: unknown) => error);
      if (!(outcome instanceof Stayed)) return;
    }
    const listName = normalizeStringForLink(list$.getValue().name);
    const isNamed = name !== 'list' || !listName || params.listName === listName;
    const embedding = embeddingFor(params);
    if (params.v === view.shortId && isNamed && embedding.length === 0) return;
    void router.go(
      name === 'list' ? name : 'list.entry',
      { v: view.shortId, ...(isNamed ? {} : { listName }), ...Object.fromEntries(embedding) },
      { location: 'replace' },
    );
  }
  const correctSoon = () => whenRouteHasSettled(scope, correctAddress);
  scope.add(route$.stream(correctSoon));
  scope.add(list$.onChange(correctSoon));

  async function replaceIfRemoved({ removed }: { removed?: View[] }) {
    if (!removed?.some(({ uuid }) => uuid === view.uuid)) return;
    const others = await views.load();
    const viewShortId = (others.find(({ type }) => type === view.type) ?? others[0])?.shortId;
    if (!viewShortId) return;
    whenRouteHasSettled(scope, () =>
      (route$.getValue().name === 'list' ? goToViewState : goToEntryState)({ viewShortId }),
    );
  }
  const views = VoxnikStore().listViews({ listId: list$.getValue().id });
  scope.add(views.subscribe(changes => replaceIfRemoved(changes).catch(console.warn)));
}
