import type { AnyTextKey } from '../TextKey';

/** Rows that read as in English, because the word is the same or is left as it is. */
export const sameAsEnglish: readonly AnyTextKey[] = [
  'APPS.BASE.NAME',
  'APPS.TODOS.NAME',
  'BUTTONS.NO',
  'COLOR_NAMES.FF7A66',
  'LIST_SETTINGS_DIALOG.SECTIONS.GENERAL',
  'MINDMAP_VIEW.VIEW_HEADER.ZOOM',
  'NOTIFICATIONS.SETTINGS.TRIGGERS.GENERAL',
  'NUMBER_FORMATS.DECIMAL',
  'OAUTH.CLIENT_CREATE.CLIENT_GENERAL_TITLE',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.HTML',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.MARKDOWN',
  'ROLES_TITLE',
  'USER_NAVIGATION_DROPDOWN.HELP.APPS',
  'VIEW_MODI.GANTT',
  'VIEW_MODI.KANBAN',
  'VIEW_MODI.WIKI',
  'VISIBLE',
  'WORKSPACE_SETTINGS_DIALOG.SECTIONS.GENERAL',
];

/** Rows that leave out a value or a link of the English row, or have another one. */
export const otherValues: readonly AnyTextKey[] = [
  // The importer arrives both as "user" and as "sender".
  'NOTIFICATIONS.TEXTS.SUBSCRIPTION.IMPORT_ENTRIES_BULK',
];
