import type { UserTag } from '@/shared/records/userTag';
import type { InList, ResourceIdentifiers } from '../protocol/resources';
import { build, builders } from './builders';
import type { Began } from './edits';
import type { Reads } from './Reads';

/** Reminders, repetition rules and personal tags. */
export function personalObjects({ loaders, makeSubscribe }: Reads) {
  const userTags = {
    ...loaders('USER_TAGS', {}, 'load'),
    subscribe: makeSubscribe('USER_TAGS', {}, event => event.userTags),
    ...builders({}, { create: 'CREATE_USER_TAG' }),
    update: (tags: Partial<UserTag>[], { from }: Began<UserTag[]>) =>
      build('UPDATE_USER_TAGS', {}, { tags, mergeBase: { tags: from } }),
  };

  const userTagAssignments = {
    ...loaders('USER_TAG_ASSIGNMENTS', {}, 'load'),
    subscribe: makeSubscribe('USER_TAG_ASSIGNMENTS', {}, event => event.userTagAssignments),
    ...builders(
      {},
      { assign: 'ASSIGN_USER_TAG', remove: 'REMOVE_USER_TAG', removeAllFromList: 'REMOVE_ALL_USER_TAGS_FROM_LIST' },
    ),
  };

  return {
    reminders: () => ({
      ...loaders('REMINDERS', {}, 'load', 'loadDue'),
      subscribe: makeSubscribe('REMINDERS', {}, event => event.changes),
    }),
    reminder: ({ uuid }: { uuid: string }) =>
      builders({ uuid }, { create: 'CREATE_REMINDER', update: 'UPDATE_REMINDER', deprecate: 'DEPRECATE_REMINDER' }),
    recurrenceRules: ({ listId }: InList) => builders({ listId }, { create: 'CREATE_RECURRENCE_RULE' }),
    recurrenceRule: ({ listId, id }: ResourceIdentifiers['RECURRENCE_RULE']) => ({
      ...loaders('RECURRENCE_RULE', { listId, id }, 'load'),
      ...builders({ listId, id }, { deprecate: 'DEPRECATE_RECURRENCE_RULE' }),
    }),
    userTags: () => userTags,
    userTagAssignments: () => userTagAssignments,
  };
}
