import type { AccessType } from '@/shared/records/access';

/** A record without keys. */
export type None = Record<string, never>;

export type InList = { listId: number };
export type ByUuidInList = { listId: number; uuid: string };
export type ById = { id: number };

/** Every resource, with the keys that requests and events name it by. */
export interface ResourceIdentifiers {
  ACCESS: { resourceType: AccessType; resourceId: number };
  ACCESSES: None;
  LIST_ENTRY: ByUuidInList;
  LIST_ENTRIES: InList;
  LIST_ELEMENT: ByUuidInList;
  LIST_ELEMENTS: InList;
  GLOBAL_ENTRIES: None;
  USER: ById;
  USERS: None;
  GROUP: { id: number; organizationId?: number };
  GROUPS: None;
  CURRENT_USER: None;
  ACCESSES_PER_LIST: InList;
  ACCESSES_PER_WORKSPACE: { workspaceId: number };
  WORKSPACES_WITH_LISTS: None;
  ACCESSES_PER_ORGANIZATION: { organizationId: number };
  LIST: ById;
  WORKSPACE: ById;
  LIST_ENTRY_COMMENT: { listId: number; listEntryUuid: string; uuid: string };
  LIST_COMMENT: ByUuidInList;
  ACTIVITIES: InList;
  ELEMENTCATEGORIES: None;
  BACKGROUNDS: None;
  BACKGROUND: ById;
  VIEW: ByUuidInList;
  VIEWS: InList;
  USER_VIEW: { uuid: string };
  USER_VIEWS: None;
  LIST_FILTER: ByUuidInList;
  LIST_FILTERS: InList;
  LAST_USED_VIEW_UUID_PER_LIST: InList;
  CATEGORY_SORT_ORDERS_PER_LIST: InList;
  CATEGORY_SORT_ORDER: { listId: number; elementId: number };
  LIST_SYNCHRONIZATIONS: None;
  LIST_SYNCHRONIZATION: InList;
  ORGANIZATION: ById;
  ORGANIZATIONS: None;
  DB_VERSION: None;
  ACCESS_TOKEN: None;
  REMINDER: { uuid: string };
  REMINDERS: None;
  RECURRENCE_RULE: { id: number; listId: number };
  RECURRENCE_RULES: InList;
  USER_TAGS: None;
  USER_TAG_ASSIGNMENTS: None;
}

export type Resource = keyof ResourceIdentifiers;
