/*
 * Creates, edits and deletes comments on entries and on whole lists. Each action first changes the
 * draft, then sends the request, and the server's answer finally replaces the comment that was
 * shown. Comments on entries also move the entry's comment_count, guided by a number worked out in
 * prepare. That number must be set before the optimistic step runs, since the step compares the
 * entry against it.
 */
import { authorOf } from '@/shared/activities/authorOf';
import { activityTypes } from '@/shared/constants/activityTypes';
import { isError } from '@/shared/constants/errorCodes';
import type { Activity } from '@/shared/records/activity';
import type { IsoTime } from '@/shared/records/base';
import type { NewComment } from '@/shared/requests/activityRequests';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ByUuidInList } from '../../core/protocol/resources';
import type { Data, Draft } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { optional, text, time } from '../parameters';

/**
 * The part that both creating actions have in common, so that one set of helpers serves them.
 */
interface CommentAction {
  identifiers: ByUuidInList;
  payload: NewComment;
  timestamp: IsoTime;
}

const { TYPE, CREATED_IN } = activityTypes;

/**
 * Used for the request and for the comment shown meanwhile, so both carry the same uuid and
 * creation time. A created_at in the payload wins over the action's timestamp.
 */
const bodyOf = ({ identifiers, payload, timestamp }: CommentAction) => ({
  message: payload.message,
  uuid: identifiers.uuid,
  created_at: payload.created_at ?? timestamp,
});

/** Like an entry, a comment has no `id` before it is saved. */
function addComment(draft: Draft, listId: number, action: CommentAction, place: Partial<Activity>): void {
  const [list, user] = [draft.lists.get(listId), draft.currentUser.get()];
  // A comment already held under this uuid is left alone, so a replay can't overwrite the server's
  // version with the provisional one.
  if (!list || !user || draft.activities(listId).get(action.identifiers.uuid)) return;
  draft.activities(listId).set({
    ...bodyOf(action),
    ...place,
    updated_at: action.timestamp,
    deprecated_at: null,
    type: TYPE.COMMENT,
    isBulk: false,
    workspaceId: list.workspaceId,
    listId,
    listShortId: list.shortId,
    listName: list.name,
    ...authorOf(user),
  } as Activity);
}

/** If an earlier try has made the comment, the synchronization brings it. */
const unlessMade = (creation: Promise<Activity>) =>
  creation.catch((error: unknown) => (isError(error, 'RESOURCE_ALREADY_EXISTS') ? null : Promise.reject(error)));

/** The answer names another list if the entry was moved there, with its comments. */
function takeInComment(draft: Draft, comment: Activity | null): void {
  // The answer is null when unlessMade has swallowed the error, and then the shown comment simply
  // stays.
  if (comment?.listId) draft.activities(comment.listId).set(comment);
}

/**
 * Comments on a list have no entry uuid and give undefined here.
 */
const commentedEntry = (data: Data, listId: number, uuid: string | null | undefined) =>
  uuid ? presentEntry(data, listId, uuid) : undefined;

const isHeld = (data: Data, { identifiers: { listId, uuid } }: { identifiers: ByUuidInList }) =>
  Boolean(data.activities(listId).get(uuid));

/**
 * Both creating actions spread this. A comment can be shown only if the user and the list are
 * held, because addComment copies its author and list details from them.
 */
const newComment = {
  creates: ({ identifiers }: CommentAction) => [identifiers.uuid],
  isOptimisticUpdatePossible: (data: Data, { identifiers }: CommentAction) =>
    Boolean(data.currentUser.get() && data.lists.get(identifiers.listId)),
};

// The entry's new number of comments is fixed at dispatch. Counted up at each replay, it would be one too high when the
// push with the entry arrives before the one with the comment.
export const commentActions = {
  ...actionHandler('CREATE_LIST_ENTRY_COMMENT', {
    ...newComment,
    resource: 'LIST_ENTRY_COMMENT',
    payloadValidation: { message: text, uuid: text, created_at: optional(time) },
    // With 4 comments on the entry the prepared count is 5. An entry that isn't held counts as
    // having none, which gives 1.
    prepare: (data, { identifiers: { listId, listEntryUuid } }) => ({
      count: (commentedEntry(data, listId, listEntryUuid)?.comment_count ?? 0) + 1,
    }),
    optimistic(draft, action) {
      const { listId, listEntryUuid } = action.identifiers;
      // From here on the entry's own listId is used, falling back to the action's only if no entry
      // was found.
      const entry = commentedEntry(draft, listId, listEntryUuid);
      const place = {
        created_in: CREATED_IN.LIST_ENTRY,
        listEntryUUID: entry?.uuid ?? listEntryUuid,
        listEntryShortId: entry?.shortId ?? null,
        listEntryDisplayString: entry?.displayString ?? null,
      };
      addComment(draft, entry?.listId ?? listId, action, place);
      // With a prepared count of 5, an entry at 4 goes up to 5, while one already at 5 or more is
      // left alone.
      if (!entry || entry.comment_count >= action.prepared.count) return;
      draft
        .entries(entry.listId)
        .set({ ...entry, comment_count: entry.comment_count + 1, updated_at: action.timestamp });
    },
    save: ({ rest }, action) =>
      unlessMade(
        rest('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
          params: { listAllId: action.identifiers.listId, entryAllId: action.identifiers.listEntryUuid },
          body: bodyOf(action),
        }),
      ),
    applyAnswer: takeInComment,
    getErrorMessage: (_, { payload: { message } }) =>
      failure('STORE.ERROR_MESSAGES.CREATE_ENTRY_COMMENT_FAILED', { message }),
  }),

  ...actionHandler('CREATE_LIST_COMMENT', {
    ...newComment,
    resource: 'LIST_COMMENT',
    payloadValidation: { message: text, uuid: text, created_at: time },
    // No entry is involved, so there is no count to prepare or to raise.
    optimistic: (draft, action) =>
      addComment(draft, action.identifiers.listId, action, { created_in: CREATED_IN.LIST }),
    save: ({ restPreventSockets }, action) =>
      unlessMade(
        restPreventSockets('POST users/me/lists/:listAllId/activities', {
          params: { listAllId: action.identifiers.listId },
          body: bodyOf(action),
        }),
      ),
    getErrorMessage: (_, { payload: { message } }) =>
      failure('STORE.ERROR_MESSAGES.CREATE_LIST_COMMENT_FAILED', { message }),
  }),

  ...actionHandler('UPDATE_LIST_COMMENT', {
    resource: 'LIST_COMMENT',
    payloadValidation: { message: text, listEntryUuid: optional(text) },
    isOptimisticUpdatePossible: isHeld,
    optimistic(draft, { identifiers: { listId, uuid }, payload: { message }, timestamp }) {
      const comment = draft.activities(listId).get(uuid);
      // A comment already marked as deleted isn't edited.
      if (comment && !comment.deprecated_at)
        draft.activities(listId).set({ ...comment, message, updated_at: timestamp });
    },
    save: ({ rest }, { identifiers: { listId, uuid }, payload: { message } }) =>
      rest('PUT lists/:listAllId/activities/:activityAllId', {
        params: { listAllId: listId, activityAllId: uuid },
        body: { message },
      }),
    applyAnswer: takeInComment,
    // The typed text is passed along with the failure.
    getErrorMessage: (_, { payload: { message } }) =>
      failure('STORE.ERROR_MESSAGES.UPDATE_LIST_COMMENT_FAILED', { message }),
  }),

  ...actionHandler('DEPRECATE_LIST_COMMENT', {
    resource: 'LIST_COMMENT',
    // The count is one lower than now but never below zero: 3 gives 2, and 0 stays 0.
    prepare(data, { identifiers: { listId, uuid } }) {
      const entry = commentedEntry(data, listId, data.activities(listId).get(uuid)?.listEntryUUID);
      return { listEntryUuid: entry?.uuid, count: Math.max(0, (entry?.comment_count ?? 0) - 1) };
    },
    isOptimisticUpdatePossible: isHeld,
    optimistic(draft, { identifiers: { listId, uuid }, prepared, timestamp }) {
      const comment = draft.activities(listId).get(uuid);
      if (!comment || comment.deprecated_at) return;
      // The comment is marked, not removed, so it is still held and getErrorMessage can find its
      // text.
      draft.activities(listId).set({ ...comment, deprecated_at: timestamp });
      const entry = commentedEntry(draft, listId, comment.listEntryUUID);
      // Mirrors the check on creation. With a prepared count of 2, an entry at 3 goes down to 2,
      // and one already at 2 or less keeps its number.
      if (!entry || entry.comment_count <= prepared.count) return;
      draft.entries(entry.listId).set({ ...entry, comment_count: entry.comment_count - 1, updated_at: timestamp });
    },
    save: ({ rest }, { identifiers: { listId, uuid } }) =>
      unlessGone(
        rest('DELETE lists/:listAllId/activities/:activityAllId', {
          params: { listAllId: listId, activityAllId: uuid },
        }),
      ),
    applyAnswer: takeInComment,
    // A comment that is no longer held gives a failure without a message text.
    getErrorMessage: (data, { identifiers: { listId, uuid } }) =>
      failure('STORE.ERROR_MESSAGES.DEPRECATE_LIST_COMMENT_FAILED', {
        message: data.activities(listId).get(uuid)?.message ?? undefined,
      }),
  }),
};
