import { activityTypes } from '@/shared/constants/activityTypes';
import type { NotificationTriggerId } from '@/shared/constants/notifications';
import { formatDate, getDateFormat } from '@/shared/dates/dateDisplay';
import type { Notification } from '@/shared/records/activity';
import { shorten } from '@/shared/text/shorten';
import { englishText } from '@/shared/texts/englishText';
import { settingsOf } from '../accounts/ownUser';
import { primaryEmailOf, type UserRow } from '../accounts/users';
import type { Change } from '../core/change';
import { sendMail } from '../mail/sendMail';

const { TYPE } = activityTypes;

function triggerOf({ notificationType, activityType }: Notification): NotificationTriggerId {
  if (notificationType === 'subscription') return activityType === TYPE.COMMENT ? 'comments' : 'activities';
  return notificationType === 'reminder' ? 'reminders' : notificationType === 'mention' ? 'mentions' : 'general';
}

/** A mail says what happened and where; the values before and after are left to the app. */
function activityKey({
  activityType,
  activityChangedData: data,
  activityBulk_rowcount,
  listEntryId,
  elementId,
}: Notification) {
  if (activityBulk_rowcount) return activityType === TYPE.COPIED_AT ? 'COPY_ENTRIES_BULK' : 'UPDATE_ENTRIES_BULK';
  if (activityType === TYPE.PUBLISHED_LIST) return 'PUBLISHED_LIST';
  if (activityType === TYPE.UNPUBLISHED_LIST) return 'UNPUBLISHED_LIST';
  if (!listEntryId && !elementId) return activityType === TYPE.UPDATED_AT ? 'RENAME_LIST' : undefined;
  if (activityType === TYPE.CREATED_AT) return listEntryId ? 'CREATE_ENTRY' : 'CREATE_ELEMENT';
  if (activityType === TYPE.DEPRECATED_AT) return listEntryId ? 'DEPRECATE_ENTRY' : 'DEPRECATE_ELEMENT';
  if (!listEntryId) return undefined;
  if (activityType === TYPE.COMMENT) return 'COMMENT_ENTRY';
  if (activityType === TYPE.RESTORED_AT) return 'RESTORE_ENTRY';
  if (activityType === TYPE.DELETED_AT) return 'DELETE_ENTRY';
  if (activityType === TYPE.ALL_DEPENDENCIES_ARE_DONE) return 'ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE';
  if (data?.checklists) return 'UPDATE_ENTRY.UPDATE_CHECKLISTS';
  if (data?.categories?.valueToIsDone) return 'UPDATE_ENTRY.MARKED_AS_DONE';
  return data?.categories?.valueFromIsDone ? 'UPDATE_ENTRY.MARKED_AS_NOT_DONE' : 'UPDATE_ENTRY.ELEMENT_ONLY';
}

function textKey(notification: Notification) {
  const { notificationType, listEntryId } = notification;
  if (notificationType === 'subscription') {
    const key = activityKey(notification);
    return key && (`SUBSCRIPTION.${key}` as const);
  }
  const keys = {
    listShare: 'LIST_SHARE',
    workspaceShare: 'WORKSPACE_SHARE',
    personAdded: 'PERSON_ADDED',
    reminder: 'REMINDER_DUE_ON',
    mention: listEntryId ? 'MENTION_ENTRY_LIST' : 'MENTION',
  } as const;
  return keys[notificationType];
}

function pathOf({ listShortId, listEntryShortId }: Notification): string {
  if (!listShortId) return '/';
  return listEntryShortId ? `/i/${listShortId}/${listEntryShortId}` : `/c/${listShortId}`;
}

/** If the receiver's settings ask for mails of this kind. A mail host gets none for an address that is not confirmed. */
export function mailNotification(c: Change, receiver: UserRow, notification: Notification): void {
  const settings = settingsOf(receiver, notification.appTypes[0]);
  if (settings.notificationSettings?.[triggerOf(notification)]?.email !== true) return;
  const email = primaryEmailOf(c, receiver.id);
  if (!email || (c.settings.smtpUrl && !email.isVerified)) return;

  const untitled = englishText('LIST_ENTRIES.UNTITLED_ENTRY');
  const values = {
    sender: notification.senderDisplayname ?? '',
    workspace: notification.workspaceName ?? '',
    list: notification.listName ?? '',
    entry: notification.listEntryDisplayString || untitled,
    element: notification.elementName ?? '',
    message: notification.activityMessage ?? '',
    count: notification.activityBulk_rowcount ?? 0,
    title: notification.reminderTitle || untitled,
    date: formatDate(notification.reminderDate, getDateFormat('full', settings), receiver.timezone),
  };
  const key = textKey(notification);
  const text = key
    ? englishText(`NOTIFICATIONS.TEXTS.${key}`, values)
    : `${values.sender} in ${values.list}: ${values.message || values.element || values.list}`;
  sendMail(c, {
    to: { name: receiver.fullname, address: email.email },
    subject: shorten(text, 120),
    paragraphs: [text],
    button: { label: englishText('EMAILS.NOTIFICATION.TAKE_ME_THERE'), path: pathOf(notification) },
    footnote: englishText('EMAILS.FOOTER.DO_NOT_REPLY'),
  });
}
