// Unsent comments lie in the tab's session store, which a sign-out clears.
import type { ActionFailedEvent } from '@/sdk/core/protocol/events';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventBus } from '@/shared/eventBus';
import { sessionStore } from '@/shell/device/storage';
import type { Scope } from '@/shell/Scope';
import type { CommentPlace } from './comments';

export const getStorageKeyForCommentInput = ({ listId, listEntryUuid }: CommentPlace) =>
  listEntryUuid ? `voxnik-list-entry-comment-input-${listEntryUuid}` : `voxnik-list-comment-input-${listId}`;

/** Announces the key of a draft when a text was put back into it. */
export const returnsToDrafts = ChangeCallbackMixin<string>();

/**
 * Puts a text back into its draft, before anything that was typed since. This works whether or not the box is shown.
 */
export function returnToDraft(place: CommentPlace, message: string): void {
  const key = getStorageKeyForCommentInput(place);
  sessionStore.setItem(key, [message, sessionStore.getItem(key)].filter(Boolean).join('\n'));
  returnsToDrafts.triggerChange(key);
}

export function takeCommentDraft(place: CommentPlace): string | null {
  const key = getStorageKeyForCommentInput(place);
  const text = sessionStore.getItem(key);
  sessionStore.removeItem(key);
  return text;
}

const writesComment = ['CREATE_LIST_ENTRY_COMMENT', 'CREATE_LIST_COMMENT', 'UPDATE_LIST_COMMENT'];

/**
 * Keeps a comment as a draft when it could not be saved and the person gave up on it. Comments that never were in the
 * queue are left out: their text is still in the box.
 */
export function keepRefusedComment({ action, actionIsAvailableOffline }: ActionFailedEvent): void {
  if (!actionIsAvailableOffline || !writesComment.includes(action.action)) return;
  const written = { ...action.identifiers, ...(action.payload as object) } as CommentPlace & { message: string };
  returnToDraft(written, written.message);
}

/** An entry that moves to another list gets a new uuid. Its draft goes along, also while no box shows it. */
export function carryDraftsAlong(scope: Scope): void {
  scope.add(
    eventBus.on('voxnik-collection-listentries-removed', entries => {
      for (const { listId, uuid, movedTo } of entries) {
        if (!movedTo) continue;
        const oldKey = getStorageKeyForCommentInput({ listId, listEntryUuid: uuid });
        const draft = sessionStore.getItem(oldKey);
        if (!draft) continue;
        sessionStore.setItem(getStorageKeyForCommentInput({ ...movedTo, listEntryUuid: movedTo.uuid }), draft);
        sessionStore.removeItem(oldKey);
      }
    }),
  );
}
