import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { SubscriptionService } from '@/shell/services';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';

/** Subscribe or Unsubscribe in an entry's menu. An entry that the server does not know yet has neither. */
export function EntrySubscriptionRow({ list, listEntry }: { list: List; listEntry: Entry }) {
  if (!listEntry.id || !mayInList(list, 'getList')) return null;
  const { isUserSubscribedTo, subscribeMeTo, unsubscribeMeFrom } = SubscriptionService();
  const followed = { listId: listEntry.listId, listEntryId: listEntry.id };
  const isArchived = !!listEntry.deprecated_at;
  const isSubscribed = !isArchived && isUserSubscribedTo(followed);
  return (
    <VoxnikUiListRow
      icon="vx vx-subscribe"
      title={t(isSubscribed ? 'DETAILS_VIEW.ACTIONS.UNSUBSCRIBE' : 'DETAILS_VIEW.ACTIONS.SUBSCRIBE')}
      disabled={isArchived}
      tooltip={isArchived ? t('DETAILS_VIEW.RESTORE_BEFORE_SUBSCRIBE') : undefined}
      onClick={() => void (isArchived || (isSubscribed ? unsubscribeMeFrom : subscribeMeTo)(followed))}
    />
  );
}
