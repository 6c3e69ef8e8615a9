export const activityTypes = {
  TYPE: {
    COMMENT: 0,
    CREATED_AT: 1,
    UPDATED_AT: 2,
    DEPRECATED_AT: 3,
    IMPORTED_AT: 4,
    COPIED_AT: 5,
    RESTORED_AT: 6,
    BULK_COUNT: 7,
    DELETED_AT: 8,
    ALL_DEPENDENCIES_ARE_DONE: 9,
    PUBLISHED_LIST: 10,
    UNPUBLISHED_LIST: 11,
    ADDED_USER_TO_ORGANIZATION: 12,
    ADDED_GROUP_TO_ORGANIZATION: 13,
    ADDED_USER_TO_GROUP: 14,
    ADDED_SUBGROUP_TO_GROUP: 15,
    REMOVED_USER_FROM_ORGANIZATION: 16,
    REMOVED_GROUP_FROM_ORGANIZATION: 17,
    REMOVED_USER_FROM_GROUP: 18,
    REMOVED_SUBGROUP_FROM_GROUP: 19,
  },
  CREATED_IN: { WORKSPACE: 0, LIST: 1, LIST_ENTRY: 2, LIST_ELEMENT: 3, ORGANIZATION: 4 },
  /** What a feed is asked for; `NONE` lets everything pass. */
  FILTER: { NONE: 0, SYSTEM_MESSAGES: 1, COMMENTS: 2, DELETED_AT: 3 },
  BULK_ACTIONS: { ADD: 0, SET: 1, REMOVE: 2, REPLACE: 3 },
} as const;

/** The outside sources that change an organization without a user, by an activity's `originProvider`. */
export const originProviders: Readonly<Record<string, { name: string }>> = {
  saml: { name: 'SAML' },
  scim: { name: 'SCIM' },
};
