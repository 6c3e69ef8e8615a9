import type { Activity } from '@/shared/records/activity';
import { sessionStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import { replyToActivity, startOfReply } from './comments';

/** The reply to one activity. It outlasts the dialogs that show it, and goes when it was posted. */
export function createReplyDraft(activity: Activity) {
  const key = `voxnik-reply-input-${activity.uuid}`;
  const start = startOfReply(activity);
  const text$ = new ObservableValue(sessionStore.getItem(key) ?? start);
  text$.onChange(text =>
    ['', start.trim()].includes(text.trim()) ? sessionStore.removeItem(key) : sessionStore.setItem(key, text),
  );

  return {
    text$,

    /** Gives nothing for a blank text. */
    async send(): Promise<Activity | undefined> {
      const message = text$.getValue().trim();
      if (!message) return undefined;
      const comment = await replyToActivity(message, activity);
      sessionStore.removeItem(key);
      return comment;
    },
  };
}
