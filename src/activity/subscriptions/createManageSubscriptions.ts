import { t } from '@/localization/t';
import type { Subscription } from '@/shared/records/activity';
import { followRead } from '@/shell/followRead';
import type { Scope } from '@/shell/Scope';
import { SubscriptionService, VoxnikConfirmService } from '@/shell/services';
import { unsubscribeWarning } from './unsubscribeWarning';

/** All that the user follows. A row that is given up goes at once, and comes back last if the server refuses. */
export function createManageSubscriptions(scope: Scope) {
  const {
    value$: subscriptions$,
    error$: loadError$,
    load,
  } = followRead<Subscription[]>(scope, {
    load: () => SubscriptionService().getSubscriptionsForMe(),
    subscribe: () => () => {},
  });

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

  return { subscriptions$: subscriptions$.readOnly(), loadError$, load, deleteSubscription };
}
