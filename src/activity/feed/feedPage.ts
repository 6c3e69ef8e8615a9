// The newest activities of a feed and the number of all, as live changes leave them.
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity, ActivityFeed } from '@/shared/records/activity';

const { DEPRECATED_AT, RESTORED_AT } = activityTypes.TYPE;

/** A comment that was written offline stands at the time of its writing, not of its arrival. */
export const timeOf = (activity: Activity) => activity.origin_created_at ?? activity.created_at;

export function withoutActivity(page: ActivityFeed, { uuid, listId }: Activity): ActivityFeed {
  // A comment that moves along with its entry may arrive in the new list before it leaves the old one.
  const activities = page.activities.filter(shown => shown.uuid !== uuid || shown.listId !== listId);
  return { activities, total: page.total - (page.activities.length - activities.length) };
}

export function withActivity(page: ActivityFeed, activity: Activity): ActivityFeed {
  if (activity.deprecated_at) return withoutActivity(page, activity);
  const { activities, total } = page;
  const shownAt = activities.findIndex(({ uuid }) => uuid === activity.uuid);
  if (shownAt >= 0) return { total, activities: activities.with(shownAt, activity) };
  const place = activities.findIndex(shown => timeOf(shown) <= timeOf(activity));
  return { total: total + 1, activities: activities.toSpliced(place < 0 ? activities.length : place, 0, activity) };
}

/** All links to an entry show whether it is archived, also in a feed that does not tell of the archiving. */
export function withArchived(page: ActivityFeed, added: readonly Activity[]): ActivityFeed {
  const changes = added.filter(({ type }) => type === DEPRECATED_AT || type === RESTORED_AT);
  if (!changes.length) return page;
  const activities = page.activities.map(shown => {
    const change = changes.findLast(({ listEntryUUID }) => listEntryUUID === shown.listEntryUUID);
    return change ? { ...shown, listEntryDeprecated_at: change.listEntryDeprecated_at } : shown;
  });
  return { ...page, activities };
}

/**
 * What happened during a gap is told of one by one, although the page that was loaded after the gap already counts all
 * of it. What that page has no room for comes with the next one.
 */
export function isOnLaterPage({ activities, total }: ActivityFeed, activity: Activity): boolean {
  const last = activities.at(-1);
  return (
    !!last &&
    activities.length < total &&
    timeOf(activity) <= timeOf(last) &&
    activities.every(({ uuid }) => uuid !== activity.uuid)
  );
}
