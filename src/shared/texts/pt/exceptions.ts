import type { AnyTextKey } from '../TextKey';

/** Rows that read as in English, because the word is the same or is left as it is. */
export const sameAsEnglish: readonly AnyTextKey[] = [
  'APPS.BASE.NAME',
  'APPS.TODOS.NAME',
  'BUTTONS.OK',
  'CHECKLIST',
  'CHECKLISTS',
  'COLOR_NAMES.FF7A66',
  'CONNECTION.OFFLINE',
  'DETAILS_VIEW.CHECKLIST.DEFAULT_NAME',
  'ELEMENTCATEGORIES.LINK',
  'MINDMAP_VIEW.VIEW_HEADER.ZOOM',
  'NOTIFICATIONS.POPUP.HEADER_SELECT_STATUS',
  'NUMBER_FORMATS.DECIMAL',
  'PROFILE.SETTINGS.NEWSLETTER.TITLE',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.HTML',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.MARKDOWN',
  'VIEW_MODI.GANTT',
  'VIEW_MODI.KANBAN',
  'VIEW_MODI.WIKI',
];

/** Rows that leave out a value or a link of the English row, or have another one. */
export const otherValues: readonly AnyTextKey[] = [];
