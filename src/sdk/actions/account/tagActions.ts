import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { UserTagAssignment } from '@/shared/records/userTag';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { TagOnEntry } from '../../core/protocol/actions/PersonalActions';
import type { Data, Draft } from '../../core/resources/Data';
import { assignmentKey } from '../../core/resources/tables';
import { referredEntry, referTo, type EntryReference } from '../entries/entryReference';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { number, text } from '../parameters';

type TagAction = { payload: TagOnEntry; prepared: EntryReference };

const onAssignments = {
  resource: 'USER_TAG_ASSIGNMENTS',
  payloadValidation: { listId: number, listEntryId: number, tagId: number },
  prepare: (data: Data, { payload }: Pick<TagAction, 'payload'>) => referTo(data, payload.listId, payload.listEntryId),
} as const;

const paramsOf = ({ payload, prepared }: TagAction) => ({
  listAllId: payload.listId,
  entryAllId: prepared.listEntryUuid ?? payload.listEntryId,
  tagAllId: payload.tagId,
});

function placeOf(data: Data, { payload: { listId, listEntryId }, prepared }: TagAction) {
  const entry = referredEntry(data, listId, prepared);
  return entry ? { listId: entry.listId, listEntryId: entryIdOf(entry) } : { listId, listEntryId };
}

function assign(draft: Draft, action: TagAction): void {
  const [place, user] = [placeOf(draft, action), draft.currentUser.get()];
  const held = draft.userTagAssignments.get(assignmentKey(place));
  if (!user || held?.tagIds.includes(action.payload.tagId)) return;
  const tagIds = [...(held?.tagIds ?? []), action.payload.tagId];
  // Only the server gives an assignment its uuid.
  draft.userTagAssignments.set({ ...held, ...place, userId: user.id, tagIds } as UserTagAssignment);
}

function remove(draft: Draft, action: TagAction): void {
  const held = draft.userTagAssignments.get(assignmentKey(placeOf(draft, action)));
  if (held) draft.userTagAssignments.set({ ...held, tagIds: held.tagIds.filter(id => id !== action.payload.tagId) });
}

export const tagActions = {
  ...actionHandler('CREATE_USER_TAG', {
    resource: 'USER_TAGS',
    payloadValidation: { name: { ...text, customCheck: name => name !== '' }, colorHex: text },
    save: ({ rest }, { payload }) => rest('POST users/me/tags', { body: payload }),
    getErrorMessage: () => failure('USER_ADD_ONS.USER_TAGS.FAILED.CREATE'),
  }),

  ...actionHandler('UPDATE_USER_TAGS', {
    resource: 'USER_TAGS',
    save: ({ rest }, { payload }) => rest('PUT users/me/tags', { body: payload }),
    /** The answer holds all tags as they were when it was sent. As the whole set, it would remove any made since. */
    applyAnswer(draft, tags, { payload }) {
      for (const { uuid, deprecated_at } of payload.tags) if (uuid && deprecated_at) draft.userTags.delete(uuid);
      for (const tag of tags ?? []) draft.userTags.set(tag);
    },
  }),

  ...actionHandler('ASSIGN_USER_TAG', {
    ...onAssignments,
    optimistic: assign,
    save: ({ rest }, action) =>
      rest('POST users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', { params: paramsOf(action) }),
    getErrorMessage: () => failure('USER_ADD_ONS.USER_TAGS.FAILED.ASSIGN'),
  }),

  ...actionHandler('REMOVE_USER_TAG', {
    ...onAssignments,
    optimistic: remove,
    save: ({ rest }, action) =>
      unlessGone(
        rest('DELETE users/me/lists/:listAllId/entries/:entryAllId/tags/:tagAllId', { params: paramsOf(action) }),
      ),
    getErrorMessage: () => failure('USER_ADD_ONS.USER_TAGS.FAILED.REMOVE'),
  }),

  ...actionHandler('REMOVE_ALL_USER_TAGS_FROM_LIST', {
    resource: 'USER_TAG_ASSIGNMENTS',
    changesManyEntries: true,
    payloadValidation: { listId: number },
    save: ({ rest }, { payload }) =>
      rest('DELETE users/me/lists/:listAllId/tags/', { params: { listAllId: payload.listId } }),
    directResponse: data => data.userTagAssignments.all(),
  }),
};
