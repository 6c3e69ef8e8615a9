import { isEqual } from 'es-toolkit';
import { t } from '@/localization/t';
import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, ToastService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { isOwnChangeUnderWay } from '@/ui/dialogs/dispatchAndExplain';
import { isOfThisApp } from './takeListIntoApp';
import { whenRouteHasSettled } from './whenRouteHasSettled';

function showConversions(scope: Scope, list$: ReadOnlyObservableValue<List>) {
  let dismiss: (() => void) | undefined;
  const isMigrating$ = scope.ComputedObservableValue([list$], list => list.isMigrating);
  scope.add(
    isMigrating$.stream(isMigrating => {
      dismiss?.();
      if (!isMigrating) return;
      const toast = ToastService().create({
        title: t('ELEMENT_MIGRATION_IN_PROGRESS.TITLE'),
        message: t('ELEMENT_MIGRATION_IN_PROGRESS.CHANGES_MIGHT_NOT_BE_SAVED'),
        showSpinner: true,
        onClick: false,
      });
      dismiss = scope.add(() => toast.dismiss());
    }),
  );
}

function explainLoss({ name }: List) {
  ToastService().create({ message: t('LISTS.TOASTS.NO_LONGER_AVAILABLE', { name }), timeout: 8000 });
}

/**
 * The current version of the list. When it is taken from the user or from this app, the user is taken to the start page.
 * A published list that was never among the user's own is not affected.
 */
export function followList(scope: Scope, initialList: List): ReadOnlyObservableValue<List> {
  const cache = WorkspacesAndListsLiveCache();
  const list$ = new ObservableValue(initialList);
  let former: List | undefined;

  let removedBy: number | undefined;
  scope.add(
    eventBus.on('voxnik-list-removed', ({ list, user }) => {
      if (list.id === initialList.id) removedBy = user?.id;
    }),
  );
  const hasLeft = () => removedBy === AuthenticationService().currentUser$.getValue()?.id;

  scope.add(
    cache.allWorkspaces$.stream(() => {
      const list = cache.peekList({ id: initialList.id });
      if (list && !isEqual(list, list$.getValue())) list$.setValue(list);
      const wasDisconnected = list && former && isOfThisApp(former) && !isOfThisApp(list);
      if (wasDisconnected || (former && !list)) {
        // The cache hears of a loss before we do, so only afterwards is it known who has caused it.
        if (!list && !isOwnChangeUnderWay()) queueMicrotask(() => hasLeft() || explainLoss(list$.getValue()));
        whenRouteHasSettled(scope, () => RouterService().go('index', {}, { location: 'replace' }));
      }
      former = list;
    }),
  );
  showConversions(scope, list$);
  return list$.readOnly();
}
