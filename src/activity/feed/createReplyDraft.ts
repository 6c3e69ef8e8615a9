import type { Activity } from '@/shared/records/activity';
import { sessionStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import { replyToActivity, startOfReply } from './comments';

/** The entries in which this page has begun replies, by the keys of these drafts. */
const places = new Map<string, string | null>();

/** Removes the replies that were begun in an entry, and gives their texts. */
export const takeReplyDrafts = (listEntryUuid: string): string[] =>
  [...places].flatMap(([key, uuid]) => (uuid === listEntryUuid ? sessionStore.takeAll(key) : []));

/** The reply to one activity. It outlasts the dialogs that show it, and goes when it was posted. */
export function createReplyDraft(activity: Activity) {
  const key = `voxnik-reply-input-${activity.uuid}`;
  places.set(key, activity.listEntryUUID);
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
