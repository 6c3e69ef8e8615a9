import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, ToastService, VoxnikStore } from '@/shell/services';
import { whenRouteHasSettled } from './whenRouteHasSettled';

/**
 * When too many entries have changed to be sent one by one, the list is loaded again, or the person is offered to do
 * that.
 */
export function offerReloads(scope: Scope, listId: number): void {
  const voxnik = VoxnikStore();
  const reload = () => whenRouteHasSettled(scope, () => RouterService().reload());

  function offer(author: PublicUser) {
    const toast = ToastService().create({
      uniqueKey: `voxnik-offer-to-reload-entries-of-list-${listId}`,
      title: t('LIST_SYNCHRONIZATION.RELOAD_LIST'),
      message: t('LIST_SYNCHRONIZATION.MANY_ENTRIES_CHANGED_BY_USER', { user: author.fullname }),
      onClick: false,
      showReloadButton: true,
      onReloadButtonClicked() {
        toast.dismiss();
        reload();
      },
    });
    scope.add(() => toast.dismiss());
  }

  async function onReloadNeeded(author: PublicUser | undefined) {
    // Without an author, the data layer has only caught up or corrected an answer of its own. The view loads that by
    // itself.
    if (!author) return;
    const isOwn = author.id === AuthenticationService().currentUser$.getValue()?.id;
    if (await voxnik.isListAvailableOffline({ listId })) {
      const run = voxnik.triggerListSynchronization({ listId });
      const uniqueKey = `voxnik-synchronizing-entries-of-list-${listId}`;
      const message = t('LIST_SYNCHRONIZATION.SYNCHRONIZING_CHANGES');
      await (isOwn ? ToastService().createSpinner(run, { uniqueKey, message }) : run);
    }
    if (isOwn) reload();
    else if (!scope.isDestroyed) offer(author);
  }

  scope.add(voxnik.entries({ listId }).onReloadNeeded(author => onReloadNeeded(author).catch(console.warn)));
}
