/**
 * Names the kinds of notification and the two axes of the notification settings, with triggers as
 * rows and ways of delivery as columns. The id types at the end are derived from those two tables,
 * so a new entry extends them without further changes.
 */
export const notificationTypes = {
  PERSON_ADDED: 'personAdded',
  LIST_SHARE: 'listShare',
  WORKSPACE_SHARE: 'workspaceShare',
  SUBSCRIPTION: 'subscription',
  REMINDER: 'reminder',
  MENTION: 'mention',
} as const;

/** The rows of the setting `notificationSettings`: why somebody is notified. */
export const notificationTriggers = {
  GENERAL: { id: 'general', translateID: 'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL' },
  REMINDERS: { id: 'reminders', translateID: 'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS' },
  MENTIONS: { id: 'mentions', translateID: 'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS' },
  ACTIVITIES: { id: 'activities', translateID: 'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES' },
  COMMENTS: { id: 'comments', translateID: 'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS' },
} as const;

/** The columns of `notificationSettings`: how somebody is notified. */
export const notificationUiTypes = {
  EMAIL: { id: 'email', translateID: 'NOTIFICATIONS.SETTINGS.TYPES.EMAIL' },
  TOAST: { id: 'toast', translateID: 'NOTIFICATIONS.SETTINGS.TYPES.TOAST' },
  NOTIFICATION: { id: 'notification', translateID: 'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION' },
  DESKTOP_NOTIFICATION: { id: 'desktopNotification', translateID: 'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION' },
  PUSH_NOTIFICATION: { id: 'pushNotification', translateID: 'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION' },
} as const;

/**
 * A union of the `id` values, such as 'general', not of the keys, such as 'GENERAL'. It depends on
 * `as const`; without it the type would be just string.
 */
export type NotificationTriggerId = (typeof notificationTriggers)[keyof typeof notificationTriggers]['id'];
/**
 * Built the same way: 'desktopNotification' belongs to it, 'DESKTOP_NOTIFICATION' does not.
 */
export type NotificationUiTypeId = (typeof notificationUiTypes)[keyof typeof notificationUiTypes]['id'];
