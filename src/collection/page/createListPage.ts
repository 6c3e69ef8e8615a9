import { voxnikIsOnMobile } from '@/shell/device/device';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { VoxnikShortcutLogic } from '@/shell/input/VoxnikShortcutLogic';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, VoxnikStore, VoxnikTitleService } from '@/shell/services';
import type { ListScreenProps } from '@/start/screens';
import { SelectedEntriesLogic } from '../bulk/SelectedEntriesLogic';
import { catchUpAfterOutages } from './catchUpAfterOutages';
import { followList } from './followList';
import { listShortcuts } from './listShortcuts';
import { resolveListView, type ViewInputs } from './resolveListView';

type Content = { inputs?: ViewInputs; failure?: { error: unknown } };

export function createListPage(scope: Scope, { initialList, route$ }: ListScreenProps) {
  const openList = CollectionService();
  const list$ = followList(scope, initialList);
  const selectedEntriesLogic = SelectedEntriesLogic(scope);
  const content$ = new ObservableValue<Content>({});

  async function resolve() {
    const attempt = scope.child();
    content$.setValue({});
    openList.setCollectionLoadingTo(true);
    try {
      content$.setValue({ inputs: await resolveListView(attempt, { list$, route$ }) });
    } catch (error) {
      attempt.destroy();
      if (scope.isDestroyed) return;
      console.error('List view state could no be resolved.', error);
      openList.setCollectionLoadingTo(false);
      content$.setValue({ failure: { error } });
    }
  }
  void resolve();
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && content$.getValue().failure && resolve()));

  scope.add(list$.onChange(({ name }) => VoxnikTitleService().setTitle(name)));
  catchUpAfterOutages(scope, initialList.id);
  if (!voxnikIsOnMobile) {
    const handlers = listShortcuts(list$, selectedEntriesLogic);
    listenForKeys(scope, VoxnikShortcutLogic('globalListScope', handlers, { accessId: 'global-list-shortcuts' }));
  }

  return { list$, content$: content$.readOnly(), selectedEntriesLogic, retry: resolve };
}
