// What a page holds of the user's notifications, and each way in which that changes. Every change may be applied twice.
import { uniqBy } from 'es-toolkit';
import type { MinNotification, Notification } from '@/shared/records/activity';
import type { NotificationMarks } from '@/shared/requests/activityRequests';

export interface Held {
  /** The pages that have been loaded, newest first. */
  loaded: Notification[];
  /** All that are new, loaded or not. */
  unseen: MinNotification[];
}

export type Change = (held: Held) => Held;

/** A key without a value selects everything. */
export type NotificationSelection = NonNullable<NotificationMarks['where']>;

export function isSelected(notification: MinNotification, { notificationId, ...keys }: NotificationSelection) {
  // A new notification is unread, although its minimal form does not say so.
  const values: Record<string, unknown> = { isRead: false, ...notification };
  return Object.entries({ ...keys, id: notificationId }).every(
    ([key, value]) => value == null || ([value].flat() as unknown[]).includes(values[key]),
  );
}

/** Of two records with one id, the first stays. */
export const newestFirst = <Item extends MinNotification>(...lists: Item[][]) =>
  uniqBy(lists.flat(), ({ id }) => id).sort((one, other) => other.id - one.id);

export const arrival =
  (arrived: Notification[], filter: () => NotificationSelection): Change =>
  ({ loaded, unseen }) => ({
    loaded: newestFirst(
      loaded,
      arrived.filter(each => isSelected(each, filter())),
    ),
    unseen: newestFirst(
      unseen,
      arrived.filter(each => (loaded.find(({ id }) => id === each.id) ?? each).isNew),
    ),
  });

export function update(changed: Notification[]): Change {
  const byId = new Map(changed.map(each => [each.id, each]));
  return ({ loaded, unseen }) => ({
    loaded: loaded.map(each => byId.get(each.id) ?? each),
    unseen: newestFirst(
      unseen.filter(({ id }) => !byId.has(id)),
      changed.filter(each => each.isNew),
    ),
  });
}

export const marking =
  (ids: ReadonlySet<number>, marks: NotificationMarks['update']): Change =>
  ({ loaded, unseen }) => {
    const isMarked = ({ id }: MinNotification) => ids.has(id);
    return {
      loaded: loaded.map(each => (isMarked(each) ? { ...each, ...marks } : each)),
      unseen: marks.isNew ? newestFirst(unseen, loaded.filter(isMarked)) : unseen.filter(each => !isMarked(each)),
    };
  };
