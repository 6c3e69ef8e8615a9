/**
 * Maps flat, dotted keys to the English wording for notifications about shared lists and their
 * entries, for the notification popup, toasts and settings, and for reminders. The strings are
 * templates: the code choosing a key must also supply the values that key names, because similar
 * events take different ones. Moving an entry in needs listTo, moving it away needs listFrom, and
 * most other collection events need list. Two placeholder syntaxes live side by side, double
 * braces for plain insertion and single-brace ICU plurals in the toast texts, so the consumer has
 * to handle both.
 */
export const notificationTexts = {
  'NOTIFICATIONS.TEXTS.LIST_SHARE': '{{ sender }} wants to share {{ list }} with you.',
  'NOTIFICATIONS.TEXTS.WORKSPACE_SHARE': '{{ sender }} wants to share {{ workspace }} with you!',
  'NOTIFICATIONS.TEXTS.PERSON_ADDED': '{{ sender }} added you to {{ element }} in {{ entry }}.',
  'NOTIFICATIONS.TEXTS.MENTION': '{{ sender }} mentioned you in a comment: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY': '{{ sender }} mentioned you in a comment in {{ entry }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.MENTION_ENTRY_LIST':
    '{{ sender }} mentioned you in a comment in {{ entry }} in collection {{ list }}: {{ message }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_BODY_ONLY': 'Reminder: ',
  'NOTIFICATIONS.TEXTS.REMINDER': '{{ title }} is due {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE': '{{ title }} was due {{ offset }}.',
  'NOTIFICATIONS.TEXTS.REMINDER_CHECKED': '{{ title }} is due {{ offset }} (already marked as done).',
  'NOTIFICATIONS.TEXTS.REMINDER_OVERDUE_CHECKED': '{{ title }} was due {{ offset }} (already marked as done).',
  'NOTIFICATIONS.TEXTS.REMINDER_DUE_ON': '{{ title }} is due on {{ date }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DELETE_ENTRY': '{{ sender }} deleted an item from {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_ENTRY':
    '{{ sender }} commented on {{ entry }} in collection {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COMMENT_LIST': '{{ sender }} commented in collection {{ list }}: {{ message }}',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ENTRY': '{{ sender }} created {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ENTRY': '{{ sender }} archived {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_LIST': '{{ sender }} created collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_LIST': '{{ sender }} archived collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_LIST': '{{ sender }} restored collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_LIST': '{{ sender }} renamed collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY': '{{ sender }} moved {{ entry }} into collection {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRY': '{{ sender }} copied {{ entry }} into collection {{ listTo }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.MOVE_ENTRY_AWAY':
    '{{ sender }} moved {{ entry }} out of collection {{ listFrom }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ENTRY': '{{ sender }} restored {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT':
    '{{ sender }} changed {{ element }} of {{ entry }} in collection {{ list }} to {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DEFAULT_FROM':
    '{{ sender }} changed {{ element }} of {{ entry }} in collection {{ list }} from {{ from }} to {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CLEAR':
    '{{ sender }} cleared {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CHECK':
    '{{ sender }} checked {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UNCHECK':
    '{{ sender }} unchecked {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.ELEMENT_ONLY':
    '{{ sender }} changed {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.ADD':
    '{{ sender }} added {{ added }} to {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REMOVE':
    '{{ sender }} removed {{ removed }} from {{ element }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.SET':
    '{{ sender }} set {{ element }} of {{ entry }} in collection {{ list }} to {{ added }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.BULK.REPLACE':
    '{{ sender }} replaced {{ removed }} in {{ element }} with {{ added }} of {{ entry }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.CREATE_CHECKLIST':
    '{{ sender }} added a checklist to {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.DELETE_CHECKLIST':
    '{{ sender }} deleted a checklist called {{ removed }} from {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.UPDATE_CHECKLISTS':
    '{{ sender }} updated the checklists of {{ entry }} in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_DONE':
    '{{ sender }} marked {{ entry }} as done in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRY.MARKED_AS_NOT_DONE':
    '{{ sender }} marked {{ entry }} as not done in {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK':
    '{{ sender }} changed {{ count }} items in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK':
    '{{ sender }} copied {{ count }} items in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK':
    '{{ sender }} imported {{ count }} items into collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UPDATE_ENTRIES_BULK_ONE': '{{ sender }} changed 1 item in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.COPY_ENTRIES_BULK_ONE': '{{ sender }} copied 1 item in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK_ONE':
    '{{ sender }} imported 1 item into collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.INVALID_NOTIFICATION': 'Failed to retrieve data for this notification.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RENAME_ELEMENT':
    '{{ sender }} renamed the field in collection {{ list }} {{ from }} to {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CHANGE_ELEMENTCATEGORY':
    '{{ sender }} migrated {{ element }} in collection {{ list }} from {{ from }} to {{ to }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.CREATE_ELEMENT':
    '{{ sender }} created the field {{ element }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.DEPRECATE_ELEMENT':
    '{{ sender }} deleted the field {{ element }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE':
    '{{ sender }} marked the last dependency as done. {{ entry }} can now be started.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.RESTORE_ELEMENT':
    '{{ sender }} restored the field {{ element }} in collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.PUBLISHED_LIST': '{{ sender }} published collection {{ list }}.',
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.UNPUBLISHED_LIST': '{{ sender }} unpublished collection {{ list }}.',
  'NOTIFICATIONS.POPUP.HEADER': 'Notifications',
  'NOTIFICATIONS.POPUP.HEADER_UNREAD': 'Unread Notifications',
  'NOTIFICATIONS.POPUP.HEADER_ALL_LISTS': 'All Collections',
  'NOTIFICATIONS.POPUP.HEADER_CURRENT_LIST': 'Current Collection',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS': 'Status',
  'NOTIFICATIONS.POPUP.STATE_READ': 'Read',
  'NOTIFICATIONS.POPUP.STATE_UNREAD': 'Unread',
  'NOTIFICATIONS.POPUP.LOAD_MORE': 'Load more...',
  'NOTIFICATIONS.POPUP.NO_NOTIFICATIONS': 'There are no notifications yet.',
  'NOTIFICATIONS.POPUP.NO_LIST_NOTIFICATIONS': 'There are no notifications for this collection yet.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_NOTIFICATIONS': 'There are no unread notifications.',
  'NOTIFICATIONS.POPUP.NO_UNREAD_LIST_NOTIFICATIONS': 'There are no unread notifications for this collection.',
  'NOTIFICATIONS.POPUP.MARK_AS_READ': 'Mark as read',
  'NOTIFICATIONS.POPUP.MARK_ALL_READ': 'Mark all as read',
  'NOTIFICATIONS.POPUP.SETTINGS': 'Settings',
  'NOTIFICATIONS.TOASTS.MORE':
    '{ count, plural, one {There is one more notification} other {There are # more notifications} }',
  'NOTIFICATIONS.TOASTS.MARK_MORE_AS_READ': '{ count, plural, one {Mark as read} other {Mark these as read} }',
  'NOTIFICATIONS.SETTINGS.RESTORE_DEFAULTS': 'Restore Defaults',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL': 'General',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.ACTIVITIES': 'Activities',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.COMMENTS': 'Comments',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.REMINDERS': 'Reminders',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.MENTIONS': '@Mentions',
  'NOTIFICATIONS.SETTINGS.TYPES.EMAIL': 'Email',
  'NOTIFICATIONS.SETTINGS.TYPES.TOAST': 'Toast',
  'NOTIFICATIONS.SETTINGS.TYPES.NOTIFICATION': 'Notification',
  'NOTIFICATIONS.SETTINGS.TYPES.DESKTOP_NOTIFICATION': 'Desktop',
  'NOTIFICATIONS.SETTINGS.TYPES.PUSH_NOTIFICATION': 'Mobile',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_NOT_SUPPORTED': "Notifications aren't supported on this device.",
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED': 'Notifications are disabled.',
  'NOTIFICATIONS.SETTINGS.PUSH_NOTIFICATION_DISABLED_HELP': 'Please go into your system settings to enable them.',
  'REMINDERS.REMINDER': 'Reminder',
  'REMINDERS.REMINDERS': 'Reminders',
  'REMINDERS.CHECKING_REMINDERS': 'Checking reminders...',
  'REMINDERS.MARK_AS_DONE': 'Mark as done',
  'REMINDERS.MARK_ALL_AS_DONE': 'Mark all as done',
  'REMINDERS.LOAD_MORE': 'Load More',
  'REMINDERS.SLEEP': 'Sleep',
  'REMINDERS.IGNORE': 'Ignore',
  'REMINDERS.THERE_IS_ONE_MORE_REMINDER': 'There is one more reminder.',
  'REMINDERS.THERE_ARE_MORE_REMINDERS': 'There are {{ count }} more reminders',
  'REMINDERS.REMIND_ME_ON': 'Remind me on',
  'REMINDERS.OFFSET_CONTROL.REMIND_ME': 'Remind me',
  'REMINDERS.OFFSET_CONTROL.NUMBER_PLACEHOLDER': 'Enter a number...',
  'REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER': 'Unit',
  'REMINDERS.OFFSET_CONTROL.IN_ADVANCE': 'in advance',
  'REMINDERS.OFFSET_CONTROL.LATER': 'later',
  'REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR': 'Number must be greater than 0',
  'REMINDERS.REMINDER_MODAL.ADD_PERSONAL_REMINDER': 'Add personal reminder',
  'REMINDERS.REMINDER_MODAL.CHANGE_PERSONAL_REMINDER': 'Change personal reminder',
  'REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET': 'Default is set to {{ offset }}',
  'REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED': 'Ignored',
  'REMINDERS.REMINDER_MODAL.POSTPONED_TO': 'Postponed to {{ date }}',
  'REMINDERS.REMINDER_MODAL.DELETE_ERROR': 'Could not delete the reminder. Please try again.',
  'REMINDERS.REMINDER_MODAL.SAVE_ERROR': 'Could not save the reminder. Please try again.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER': 'Add default reminder',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER': 'Change default reminder',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_DEFAULT_REMINDER_INFO':
    'Add a default reminder for this date field. Every new item will get this reminder by default.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.CHANGE_DEFAULT_REMINDER_INFO':
    'Change the default reminder for this date field. Every new item will get this reminder by default.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING': 'Add this reminder for existing items.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_ERROR': 'Could not delete the default reminder. Please try again.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.SAVE_ERROR': 'Could not save the default reminder. Please try again.',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_TITLE': 'Delete default reminder',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_CONFIRMATION_MESSAGE': 'Do you want to delete this default reminder?',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_TITLE': 'Delete existing reminders',
  'REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_EXISTING_MESSAGE':
    'Do you want to delete all existing reminders for this field?',
  'REMINDERS.FORMATED.IGNORED': 'Ignored',
  'REMINDERS.FORMATED.POSTPONED': 'Postponed to {{ day }} at {{ time }}',
  'REMINDERS.FORMATED.ALARM_DATE': '{{ day }} at {{ time }}',
  'REMINDERS.FORMATED.REMIND_ME_IN_ADVANCE': 'Remind me {{ number }} {{ unit }} in advance',
  'REMINDERS.FORMATED.REMIND_ME_LATER': 'Remind me {{ number }} {{ unit }} later',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_IN_ADVANCE': 'Default reminder set to {{ number }} {{ unit }} in advance',
  'REMINDERS.FORMATED.REMINDER_TEMPLATE_LATER': 'Default reminder set to {{ number }} {{ unit }} later',
};
