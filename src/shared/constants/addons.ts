import type { ElementCategoryName } from '../records/element';

/**
 * The keys of its texts are spelled out: keys made from parts would bring along every text that fits them
 * (`scripts/textsWithCode.mjs`).
 */
const addon = <const Key extends string, const Name extends string, const Description extends string>(
  key: Key,
  name: Name,
  description: Description,
  icon: string,
  /** Tints the icon. */
  tile?: `${'list' | 'user'}-addon-${string}`,
) => ({
  id: key,
  key,
  name,
  description,
  iconClassNames: icon,
  iconContainerClassNames: tile ? `voxnik-${tile}` : '',
});

/** A list keeps an add-on's settings under its `key` in `settings`. */
export const listAddons = {
  TASKS: addon('tasks', 'LIST_ADD_ONS.TASKS.NAME', 'LIST_ADD_ONS.TASKS.DESCRIPTION', 'vx vx-check', 'list-addon-tasks'),
  THEMES: addon(
    'themes',
    'LIST_ADD_ONS.THEMES.NAME',
    'LIST_ADD_ONS.THEMES.DESCRIPTION',
    'fa fa-paint-brush',
    'list-addon-themes',
  ),
  EMAILS: addon(
    'emailToList',
    'LIST_ADD_ONS.EMAIL_TO_LIST.NAME',
    'LIST_ADD_ONS.EMAIL_TO_LIST.DESCRIPTION',
    'vx vx-mail',
    'list-addon-emails',
  ),
  ICAL_LINK: addon('iCalLink', 'LIST_ADD_ONS.ICAL_LINK.NAME', 'LIST_ADD_ONS.ICAL_LINK.DESCRIPTION', 'vx vx-calendar'),
  CALENDAR_SYNC: addon(
    'calendarSync',
    'LIST_ADD_ONS.CALENDAR_SYNC.NAME',
    'LIST_ADD_ONS.CALENDAR_SYNC.DESCRIPTION',
    'vx vx-updated',
    'list-addon-calendar-sync',
  ),
  COLORFUL_ENTRIES: addon(
    'colorfulEntries',
    'LIST_ADD_ONS.COLORFUL_ENTRIES.NAME',
    'LIST_ADD_ONS.COLORFUL_ENTRIES.DESCRIPTION',
    'vx vx-labels',
    'list-addon-colorful-entries',
  ),
  PUBLISH: addon(
    'publish',
    'LIST_ADD_ONS.PUBLISH.NAME',
    'LIST_ADD_ONS.PUBLISH.DESCRIPTION',
    'fa fa-globe',
    'list-addon-publish',
  ),
};

/** A user add-on is on while the user's settings hold something other than null under its `key`. */
export const userAddons = {
  RECENT_LISTS: addon(
    'recentListsSettings',
    'USER_ADD_ONS.RECENT_LISTS.NAME',
    'USER_ADD_ONS.RECENT_LISTS.DESCRIPTION',
    'vx vx-time',
    'user-addon-recent-lists',
  ),
  USER_CALENDAR: addon(
    'userCalendarSettings',
    'USER_ADD_ONS.USER_CALENDAR.NAME',
    'USER_ADD_ONS.USER_CALENDAR.DESCRIPTION',
    'vx vx-calendar',
    'user-addon-calendar',
  ),
  USER_ASSIGNMENTS: addon(
    'assignmentsViewSettings',
    'USER_ADD_ONS.USER_ASSIGNMENTS.NAME',
    'USER_ADD_ONS.USER_ASSIGNMENTS.DESCRIPTION',
    'vx vx-profile',
    'user-addon-assignments',
  ),
  USER_TAGS: addon(
    'userTagsSettings',
    'USER_ADD_ONS.USER_TAGS.NAME',
    'USER_ADD_ONS.USER_TAGS.DESCRIPTION',
    'vx vx-favorites',
    'user-addon-favorites',
  ),
  TWO_FACTOR_AUTHENTICATION: addon(
    'twoFactorAuthentication',
    '2FA.TITLE',
    '2FA.DESCRIPTION',
    'vx vx-private',
    'user-addon-two-factor',
  ),
};

/** The parts of a mail that can be mapped to a list's fields. */
export const emailFields = {
  SUBJECT: 'subject',
  BODY: 'body',
  SENDER: 'sender',
  ATTACHMENTS: 'attachments',
  DATE: 'date',
  ASSIGN_TO: 'assignTo',
} as const;

export type EmailField = (typeof emailFields)[keyof typeof emailFields];

/** The types of field that can take each part. */
export const fieldTypesForMail = {
  subject: ['Textfield'],
  body: ['Textfield'],
  sender: ['Textfield', 'Link'],
  attachments: ['Files'],
  date: ['Date'],
  assignTo: ['Persons'],
} as const satisfies Record<EmailField, readonly ElementCategoryName[]>;
