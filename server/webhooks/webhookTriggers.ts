import { activityTypes } from '@/shared/constants/activityTypes';
import { triggerTypes } from '@/shared/constants/webhooks';
import type { Activity } from '@/shared/records/activity';
import { activitiesRecorded } from '../activities/recordActivity';
import type { Change } from '../core/change';
import { entriesChanged } from '../entries/entryEvents';
import { notificationCreated } from '../notifications/notifications';
import { queueCalls } from './webhookCalls';
import { mayHear, type Place, type WebhookRow, webhooks } from './webhooks';

type News = { id: number; listEntryId: number | null };

/** `choose` gives what a webhook that covers the place is to be told. */
function report(c: Change, place: Place, choose: (webhook: WebhookRow) => News[]) {
  const covering = webhooks(c).select(
    'WHERE listId = ? OR listId IS NULL AND (workspaceId = ? OR workspaceId IS NULL)',
    [place.listId ?? null, place.workspaceId ?? null],
  );
  for (const webhook of covering) {
    const news = choose(webhook).filter(each => !webhook.listEntryId || each.listEntryId === webhook.listEntryId);
    if (news.length && mayHear(c, webhook, place))
      queueCalls(
        c,
        webhook,
        news.map(each => each.id),
      );
  }
}

const isComment = (activity: Activity) => activity.type === activityTypes.TYPE.COMMENT;

const activityFilters: Record<number, (activity: Activity) => boolean> = {
  [triggerTypes.NEW_ACTIVITIES]: () => true,
  [triggerTypes.NEW_ACTIVITIES_WITH_FILTER_SYSTEM_MESSAGES]: activity => !isComment(activity),
  [triggerTypes.NEW_ACTIVITIES_WITH_FILTER_COMMENTS]: isComment,
};

export const webhookTriggers = [
  entriesChanged.on((c, { list, changes }) => {
    const created = changes.filter(({ before }) => !before).map(({ entry: { id } }) => ({ id, listEntryId: id }));
    if (!created.length) return;
    report(c, { listId: list.id, workspaceId: list.workspaceId }, ({ triggerType }) =>
      triggerType === triggerTypes.NEW_ENTRIES ? created : [],
    );
  }),
  activitiesRecorded.on((c, { activities }) =>
    report(c, activities[0]!, ({ triggerType }) => activities.filter(each => activityFilters[triggerType]?.(each))),
  ),
  notificationCreated.on((c, notification) =>
    report(c, notification, ({ triggerType, userId }) =>
      triggerType === triggerTypes.NEW_NOTIFICATIONS && userId === notification.receiverId ? [notification] : [],
    ),
  ),
];
