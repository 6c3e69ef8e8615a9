import type { ActionFailedEvent } from '@/sdk/core/protocol/events';
import type { Activity } from '@/shared/records/activity';
import type { NewComment } from '@/shared/requests/activityRequests';
import { sessionStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { getStorageKeyForCommentInput } from './commentDrafts';
import { postComment, type CommentPlace } from './comments';

/** The text of a comment box. It outlasts the box and a reload, and a comment that fails returns to it. */
export function createCommentDraft(scope: Scope, place: { readonly current: CommentPlace }) {
  const voxnik = VoxnikStore();
  const key = () => getStorageKeyForCommentInput(place.current);
  const text$ = new ObservableValue(sessionStore.getItem(key()) ?? '');
  // Not ended with the scope: a failure may come after the box has gone.
  text$.onChange(text => (text ? sessionStore.setItem(key(), text) : sessionStore.removeItem(key())));

  const takeBack = (message: string) => text$.setValue([message, text$.getValue()].filter(Boolean).join('\n'));

  /** The comment of this box that the server has refused, while the person is asked about it. */
  let refused: string | undefined;
  function onRefusal({ action: { action, identifiers, payload } }: ActionFailedEvent) {
    const isComment = action === 'CREATE_LIST_ENTRY_COMMENT' || action === 'CREATE_LIST_COMMENT';
    const isOfThisBox = isComment && getStorageKeyForCommentInput(identifiers as CommentPlace) === key();
    refused = isOfThisBox ? (payload as NewComment).message : undefined;
  }
  scope.add(voxnik.onActionFailed(onRefusal));
  scope.add(voxnik.onActionRetrySucceeded(() => (refused = undefined)));
  scope.add(
    voxnik.onActionDropped(() => {
      if (refused) takeBack(refused);
      refused = undefined;
    }),
  );

  return {
    text$,

    /** Empties the box at once, ready for the next comment. Gives nothing for a blank text. */
    async send(): Promise<Activity | undefined> {
      const message = text$.getValue().trim();
      if (!message) return undefined;
      text$.setValue('');
      try {
        return await postComment(place.current, message);
      } catch (error) {
        takeBack(message);
        throw error;
      }
    },
  };
}
