import { t } from '@/localization/t';
import { goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { announceDeletedList } from '../actions/ListActionsService';
import { WorkspaceModelService } from '../data/WorkspaceModelService';

/** The archived lists of a workspace, which only the server knows. One of them is restored or deleted at a time. */
export function createArchivedLists(scope: Scope, { workspaceId }: { workspaceId: number }) {
  const voxnik = VoxnikStore();
  /** Null until they have come. */
  const deprecatedLists$ = new ObservableValue<List[] | null>(null);
  const loadError$ = new ObservableValue<unknown>(null);
  const listWithUpdateInProgress$ = new ObservableValue<List | null>(null);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    loadError$.setValue(null);
    try {
      const lists = await WorkspaceModelService.getDeprecatedListsForWorkspace(workspaceId);
      if (isNewest()) deprecatedLists$.setValue(lists);
    } catch (error) {
      if (isNewest()) loadError$.setValue(error);
    }
  }

  async function takeOut(list: List, how: 'restore' | 'delete') {
    listWithUpdateInProgress$.setValue(list);
    try {
      await dispatchAndExplain(voxnik.list(list)[how]());
      deprecatedLists$.setValue(deprecatedLists$.getValue()!.filter(({ id }) => id !== list.id));
    } finally {
      listWithUpdateInProgress$.setValue(null);
      void load();
    }
  }

  async function restoreList(list: List) {
    await takeOut(list, 'restore');
    ToastService().create({
      type: 'success',
      title: t('LISTS.TOASTS.RESTORE_TOAST_TITLE'),
      showOkayButton: true,
      showCustomButton: true,
      customButtonText: t('BUTTONS.OPEN'),
      timeout: 10_000,
      onCustomButtonClicked: () => goToListState({ listShortId: list.shortId, listName: list.name }),
    });
  }

  async function deleteList(list: List) {
    await VoxnikConfirmService().confirmDeleteList(list);
    await takeOut(list, 'delete');
    announceDeletedList();
  }

  const whenIdle = (work: (list: List) => Promise<void>) => (list: List) =>
    void (listWithUpdateInProgress$.getValue() || work(list).catch(reportDialogFailure));

  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && load()));
  void load();

  return {
    deprecatedLists$: deprecatedLists$.readOnly(),
    loadError$: loadError$.readOnly(),
    listWithUpdateInProgress$: listWithUpdateInProgress$.readOnly(),
    load,
    restoreList: whenIdle(restoreList),
    deleteList: whenIdle(deleteList),
  };
}
