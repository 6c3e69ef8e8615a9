import type { ElementCategoryName } from '../records/element';
import type { TextKey } from '../texts/TextKey';

export interface FieldDefinition {
  /** Absent for a field that plays no role in its app. */
  tag?: string;
  categoryName: ElementCategoryName;
  nameTranslateId: TextKey;
  labels?: readonly { tag: string; nameTranslateId: TextKey }[];
}

/** The fields of a to-do list, in the order in which they are matched and made. */
export const todoFieldDefinitions = [
  { tag: 'title', categoryName: 'Textfield', nameTranslateId: 'NEW_LIST_TEMPLATE.ELEMENTS.TITLE' },
  {
    tag: 'stage',
    categoryName: 'Categories',
    nameTranslateId: 'NEW_LIST_TEMPLATE.ELEMENTS.STAGE',
    labels: [
      { tag: 'todo', nameTranslateId: 'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.TODO' },
      { tag: 'done', nameTranslateId: 'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE' },
    ],
  },
  { tag: 'notes', categoryName: 'Textfield', nameTranslateId: 'DEPENDENCIES.NOTES' },
  { tag: 'dueDate', categoryName: 'Date', nameTranslateId: 'NEW_LIST_TEMPLATE.ELEMENTS.DUE_DATE' },
  { tag: 'assignments', categoryName: 'Persons', nameTranslateId: 'NEW_LIST_TEMPLATE.ELEMENTS.ASSIGNED_TO' },
  { tag: 'files', categoryName: 'Files', nameTranslateId: 'LIST_ADD_ONS.EMAIL_TO_LIST.EMAIL_FIELDS.ATTACHMENTS' },
] as const satisfies readonly FieldDefinition[];

export interface ListTemplate {
  workspaceTag: string;
  listTag: string;
  /** The first is the primary field. */
  fields: readonly FieldDefinition[];
}

/** What a new folder and a new list start with, by the app in which they are made. */
export const listTemplates: Readonly<Record<'todos' | 'base', ListTemplate>> = {
  todos: { workspaceTag: 'folder', listTag: 'list', fields: todoFieldDefinitions },
  base: {
    workspaceTag: 'workspace',
    listTag: 'list',
    fields: [{ categoryName: 'Textfield', nameTranslateId: 'NEW_LIST_TEMPLATE.ELEMENTS.TITLE' }],
  },
};
