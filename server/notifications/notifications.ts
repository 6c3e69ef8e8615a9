import { cloneDeepWith } from 'es-toolkit';
import type { MinNotification, Notification } from '@/shared/records/activity';
import type { List, Workspace } from '@/shared/records/list';
import { shorten } from '@/shared/text/shorten';
import { profileChanged, userDeleting, type UserRow, users } from '../accounts/users';
import type { Change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { table, type Where } from '../core/table';
import { pushOwnRecords, pushToUsers } from '../live/pushes';

type Searched =
  | keyof MinNotification
  | 'notificationType'
  | 'receiverId'
  | 'appTypes'
  | 'isNew'
  | 'isRead'
  | 'created_at'
  | 'updated_at';

export type Details = Omit<Notification, Searched>;

export interface NotificationRow extends Pick<Notification, Searched> {
  reminderId: number | null;
  details: Partial<Details>;
}

export const notifications = table<NotificationRow, 'isNew' | 'isRead'>('notifications');

export const notificationCreated = event<Notification>();

const noDetails: Details = {
  status: null,
  activityMessage: null,
  activityChangedData: null,
  activityCreated_in: null,
  activityBulk_rowcount: null,
  workspaceShortId: null,
  workspaceName: null,
  listShortId: null,
  listName: null,
  listEntryShortId: null,
  listEntryDisplayString: null,
  elementName: null,
  elementData: null,
  senderId: null,
  senderDisplayname: null,
  senderFullname: null,
  senderUsername: null,
  senderInitials: null,
  senderImageLink: null,
  senderIsImagePreferred: false,
  reminderTitle: null,
  reminderDate: null,
  reminderChecked_at: null,
};

/** No screen and no mail shows more of a text. */
export const longestText = 5000;

/**
 * What is stored for each receiver. A note may be a million letters long, and of a changed checklist only its name is told.
 */
export const inShort = <Value>(whole: Value): Value =>
  cloneDeepWith(whole, (value, key) => {
    if (typeof value === 'string') return shorten(value, longestText);
    return key === 'items' ? [] : undefined;
  });

const ofSender = (user: UserRow): Partial<Details> => ({
  senderId: user.id,
  senderDisplayname: user.fullname,
  senderFullname: user.fullname,
  senderUsername: user.username,
  senderInitials: user.initials,
  senderImageLink: user.imageLink,
  senderIsImagePreferred: user.isImagePreferred,
});

/** The sender is shown as now; the other names are those of its time. */
export function notificationRecord(server: Context, { details, ...row }: NotificationRow): Notification {
  const sender = details.senderId ? users(server).find(details.senderId) : undefined;
  return { ...noDetails, ...details, ...(sender && ofSender(sender)), ...row };
}

/** The apps in which a list or workspace shows, and so news of it. */
export const appTypesOf = ({ resourceTags }: List | Workspace): string[] => [
  ...new Set(resourceTags.map(tag => tag.appType)),
];

const receiversOf = (rows: Pick<Notification, 'receiverId'>[]) => new Set(rows.map(row => row.receiverId));

export function announceNotifications(c: Change, action: 'create' | 'update', rows: NotificationRow[]): Notification[] {
  const records = rows.map(row => notificationRecord(c, row));
  for (const receiverId of receiversOf(rows)) {
    const data = records.filter(record => record.receiverId === receiverId);
    userChanges.mark(c, receiverId, 'notifications', data.at(-1)!.updated_at);
    // The sender of the change gets these too: the answer to moving a task or ending a reminder does not hold them.
    pushOwnRecords(c, receiverId, 'notifications', action, data);
  }
  if (action === 'create') for (const record of records) notificationCreated.emit(c, record);
  return records;
}

export function changeNotifications(
  c: Change,
  ids: number[],
  changes: Partial<NotificationRow>,
  details?: Partial<Details>,
): Notification[] {
  // One by one, since those from before `inShort` may hold long texts.
  const changed = ids.flatMap(id => {
    const row = notifications(c).find(id);
    return row ? notifications(c).update(id, { ...changes, details: inShort({ ...row.details, ...details }) }) : [];
  });
  return announceNotifications(c, 'update', changed);
}

function reloadNotifications(c: Change, receiverIds: Set<number>): void {
  userChanges.mark(c, receiverIds, 'notifications');
  const message = { modelName: 'notifications', action: 'update', data: null } as const;
  pushToUsers({ ...c, sparkId: undefined }, receiverIds, message);
}

/** There is no push for a single removal, so the devices are asked to read all notifications again. */
export function removeNotifications(c: Change, where: Where<NotificationRow>): void {
  const receiverIds = notifications(c).column('receiverId', where);
  if (!receiverIds.length) return;
  notifications(c).delete(where);
  reloadNotifications(c, new Set(receiverIds));
}

const isSentBy = "json_extract(details, '$.senderId') = ?";

export const notificationSenders = [
  profileChanged.on((c, user) => {
    const receivers = c.db.column<number>(`SELECT DISTINCT receiverId FROM notifications WHERE ${isSentBy}`, [user.id]);
    if (receivers.length) reloadNotifications(c, new Set(receivers));
  }),

  /** What a person has sent stays under the name that it was last shown with. */
  userDeleting.on((c, user) =>
    c.db.run(`UPDATE notifications SET details = json_patch(details, ?) WHERE ${isSentBy}`, [
      JSON.stringify(ofSender(user)),
      user.id,
    ]),
  ),
];
