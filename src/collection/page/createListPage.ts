/*
 * Builds the state behind a list's page: the current list, the selection logic and `content$`,
 * which is empty while a view is being resolved and then holds the result or a failure. Each
 * attempt to resolve has a child scope of its own, and starting another destroys the one before.
 * Attempts start on creation, through the returned `retry`, and on some reconnections.
 */
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, VoxnikStore, VoxnikTitleService } from '@/shell/services';
import type { ListScreenProps } from '@/start/screens';
import { SelectedEntriesLogic } from '../bulk/SelectedEntriesLogic';
import { viewTypeOf } from '../viewTypes/viewTypeTable';
import { catchUpAfterOutages } from './catchUpAfterOutages';
import { followList } from './followList';
import { listShortcuts } from './listShortcuts';
import { resolveListView, type Resolved } from './resolveListView';

type Content = Resolved & { failure?: { error: unknown } };

export function createListPage(scope: Scope, { initialList, route$ }: ListScreenProps) {
  const openList = CollectionService();
  const list$ = followList(scope, initialList);
  const selectedEntriesLogic = SelectedEntriesLogic(scope);
  const content$ = new ObservableValue<Content>({});
  let attempt: Scope | undefined;

  /** Only the view is replaced by the failure. The page around it stays, so that the person can choose another view. */
  function onFailure(error: unknown) {
    console.error('List view state could no be resolved.', error);
    openList.setCollectionLoadingTo(false);
    openList.setVisibleEntries([]);
    content$.setValue({ failure: { error } });
  }

  async function resolve() {
    // Ends the former view, or an attempt still under way, before the open list is set to loading
    // for the next one.
    attempt?.destroy();
    const own = (attempt = scope.child());
    content$.setValue({});
    openList.setCollectionLoadingTo(true);
    try {
      const resolved = await resolveListView(own, { list$, route$, onFailure });
      // During the await, a newer attempt or the end of the page may have destroyed this scope.
      // Its result would then overwrite newer content. The catch below checks the same for a late
      // error.
      if (own.isDestroyed) return;
      if (resolved.unsupported) openList.setCollectionLoadingTo(false);
      content$.setValue(resolved);
    } catch (error) {
      if (!own.isDestroyed) onFailure(error);
      own.destroy();
    }
  }
  void resolve();

  function onConnectionChanged({ onLine }: { onLine: boolean }) {
    const { failure, unsupported } = content$.getValue();
    const view = openList.getView();
    // Once online, a failure is tried again whatever its cause. An unsupported view is tried again
    // only if its type does not work offline; for other types the content stays as it is.
    if (onLine && (failure || (unsupported && view && !viewTypeOf(view.type).worksOffline))) void resolve();
  }
  scope.add(VoxnikStore().onConnectionChanged(onConnectionChanged));

  scope.add(list$.onChange(({ name }) => VoxnikTitleService().setTitle(name)));
  catchUpAfterOutages(scope, initialList.id);
  if (!voxnikIsOnMobile) listenForKeys(scope, listShortcuts(list$, selectedEntriesLogic));

  return { list$, content$: content$.readOnly(), selectedEntriesLogic, retry: resolve };
}
