// Unsent comments lie in the tab's session store, which a sign-out clears.
import { eventBus } from '@/shared/eventBus';
import { sessionStore } from '@/shell/device/storage';
import type { Scope } from '@/shell/Scope';
import type { CommentPlace } from './comments';

export const getStorageKeyForCommentInput = ({ listId, listEntryUuid }: CommentPlace) =>
  listEntryUuid ? `voxnik-list-entry-comment-input-${listEntryUuid}` : `voxnik-list-comment-input-${listId}`;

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
