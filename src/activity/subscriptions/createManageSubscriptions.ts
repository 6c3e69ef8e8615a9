import { t } from '@/localization/t';
import type { Subscription } from '@/shared/records/activity';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { SubscriptionService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { unsubscribeWarning } from './unsubscribeWarning';

/** All that the user follows. A row that is given up goes at once, and comes back last if the server refuses. */
export function createManageSubscriptions(scope: Scope) {
  /** Null until they have come. */
  const subscriptions$ = new ObservableValue<Subscription[] | null>(null);
  const loadError$ = new ObservableValue<unknown>(null);
  const begin = scope.newestOnly();

  async function load() {
    const isNewest = begin();
    loadError$.setValue(null);
    try {
      const loaded = await SubscriptionService().getSubscriptionsForMe();
      if (isNewest()) subscriptions$.setValue(loaded);
    } catch (error) {
      if (isNewest()) loadError$.setValue(error);
    }
  }

  async function deleteSubscription(subscription: Subscription) {
    await VoxnikConfirmService().confirmDelete({
      title: t('LIST_UNSUBSCRIBE_DROPDOWN.HEADING'),
      text: unsubscribeWarning(subscription),
      okButtonText: t('BUTTONS.UNSUBSCRIBE'),
    });
    const others = () => subscriptions$.getValue()!.filter(({ id }) => id !== subscription.id);
    subscriptions$.setValue(others());
    const isEnded = await SubscriptionService().unsubscribeMeFrom(subscription);
    subscriptions$.setValue(isEnded ? others() : [...others(), subscription]);
  }

  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && load()));
  void load();

  return { subscriptions$: subscriptions$.readOnly(), loadError$: loadError$.readOnly(), load, deleteSubscription };
}
