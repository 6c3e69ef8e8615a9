import type { Activity } from '@/shared/records/activity';
import { sessionStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { getStorageKeyForCommentInput, returnsToDrafts, returnToDraft } from './commentDrafts';
import { postComment, type CommentPlace } from './comments';

/** The text of a comment box. It outlasts the box and a reload, and a comment that fails returns to it. */
export function createCommentDraft(scope: Scope, place: { readonly current: CommentPlace }) {
  const key = () => getStorageKeyForCommentInput(place.current);
  const stored = () => sessionStore.getItem(key()) ?? '';
  const text$ = new ObservableValue(stored());
  scope.add(text$.onChange(text => (text ? sessionStore.setItem(key(), text) : sessionStore.removeItem(key()))));
  scope.add(returnsToDrafts.onChange(to => to === key() && text$.setValue(stored())));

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
        returnToDraft(place.current, message);
        throw error;
      }
    },
  };
}
