import { formatDate, getDateFormat } from '../dates/dateDisplay';
import { dayjs } from '../dates/dayjs';
import type { Notification } from '../records/activity';
import type { TextKey } from '../texts/TextKey';
import {
  cut,
  describeActivity,
  type ToldActivity,
  type TranslateValues,
  type TranslationParams,
  withDefaults,
  type Wording,
} from './describeActivity';

interface NotificationWording extends Wording {
  /** False tells a reminder by its date, for a text that is read later than it is written. */
  useRelativeDates?: boolean;
}

type ToldNotification = Partial<Notification>;

const unknown = 'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION';

const reportedActivity = (notification: ToldNotification): ToldActivity => ({
  type: notification.activityId ? (notification.activityType ?? NaN) : parseInt(notification.status ?? '', 10),
  created_in: notification.activityCreated_in ?? undefined,
  message: notification.activityMessage,
  changedData: notification.activityChangedData,
  bulk_rowcount: notification.activityBulk_rowcount,
  elementData: notification.elementData,
  elementName: notification.elementName,
  listEntryDisplayString: notification.listEntryDisplayString,
  listName: notification.listName,
  userDisplayname: notification.senderDisplayname,
});

function ofReminder(notification: ToldNotification, wording: NotificationWording): [TextKey, TranslateValues] {
  const { reminderDate, reminderChecked_at } = notification;
  const title = notification.reminderTitle || (wording.defaultValues?.entry ?? '');
  if (wording.useRelativeDates === false) {
    const date = formatDate(reminderDate, getDateFormat('full', wording.userSettings), wording.timezone);
    return ['NOTIFICATIONS.TEXTS.REMINDER_DUE_ON', { title, date }];
  }
  const [due, now] = [dayjs(reminderDate), dayjs()];
  const isOverdue = now.isAfter(due);
  // For two equal moments the date library says "ago", but the reminder is not overdue yet.
  const offset = (due.isSame(now) ? due.add(1, 'ms') : due).from(now);
  const ending = `${isOverdue ? '_OVERDUE' : ''}${reminderChecked_at ? '_CHECKED' : ''}` as const;
  return [`NOTIFICATIONS.TEXTS.REMINDER${ending}`, { title, offset }];
}

function sentenceOf(notification: ToldNotification, wording: NotificationWording): [TextKey, TranslateValues] {
  const sender = cut(notification.senderDisplayname, wording);
  const entry = cut(notification.listEntryDisplayString, wording);
  switch (notification.notificationType) {
    case 'subscription': {
      const { feed, tail, values } = describeActivity(reportedActivity(notification), wording);
      const isCount = tail === 'UPDATE_ENTRIES_BULK' || tail === 'COPY_ENTRIES_BULK' || tail === 'IMPORT_ENTRIES_BULK';
      if (isCount && values.count === 1) return [`NOTIFICATIONS.TEXTS.SUBSCRIPTION.${tail}_ONE`, values];
      // Nobody can subscribe to a workspace, so there are no sentences for what happens in one.
      return [feed === 'workspace' ? unknown : `NOTIFICATIONS.TEXTS.SUBSCRIPTION.${tail}`, values];
    }
    case 'listShare':
      return ['NOTIFICATIONS.TEXTS.LIST_SHARE', { sender, list: cut(notification.listName, wording) }];
    case 'workspaceShare':
      return ['NOTIFICATIONS.TEXTS.WORKSPACE_SHARE', { sender, workspace: cut(notification.workspaceName, wording) }];
    case 'personAdded':
      return ['NOTIFICATIONS.TEXTS.PERSON_ADDED', { sender, entry, element: cut(notification.elementName, wording) }];
    case 'mention': {
      const message = cut(notification.activityMessage, wording);
      return notification.listEntryId
        ? ['NOTIFICATIONS.TEXTS.MENTION_ENTRY', { sender, entry, message }]
        : ['NOTIFICATIONS.TEXTS.MENTION', { sender, message }];
    }
    case 'reminder':
      return ofReminder(notification, wording);
    default:
      return [unknown, {}];
  }
}

/** The sentence for a notification: a key that always has a text, and plain values. */
export function getTranslationParamsForNotification({
  notification,
  ...wording
}: NotificationWording & { notification: ToldNotification }): TranslationParams {
  const [translateId, values] = sentenceOf(notification, wording);
  return { translateId, translateValues: withDefaults(values, wording) };
}
