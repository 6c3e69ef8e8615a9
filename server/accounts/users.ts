import { countBy } from 'es-toolkit';
import type { Identified, IsoTime } from '@/shared/records/base';
import type { Email, PublicUser, UserSettings } from '@/shared/records/user';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { table } from '../core/table';

/** A person as stored. Never an answer: `publicUser` and `ownUser` make those. */
export interface UserRow extends Identified {
  fullname: string;
  username: string;
  initials: string;
  description: string | null;
  imageLink: string | null;
  isImagePreferred: boolean;
  timezone: string;
  locale: string;
  isSuperAdmin: boolean;
  /** The formats, which hold in every app. Read settings through `settingsOf`. */
  userSettings: UserSettings;
  /** All other settings, by app type. */
  appSettings: Record<string, UserSettings>;
  /** The installed apps. */
  appTypes: string[];
  wantsNewsletter: boolean;
  invited_by: number | null;
  terms_accepted_at: IsoTime | null;
  privacy_policy_accepted_at: IsoTime | null;
  /** Null for somebody who is only invited, or a placeholder. */
  registered_at: IsoTime | null;
  created_at: IsoTime;
  updated_at: IsoTime;
}

export interface EmailRow extends Email {
  userId: number;
}

export const users = table<UserRow, Exclude<keyof UserRow, 'fullname' | 'username' | 'initials'>>('users', {
  isRemembered: true,
});
export const emails = table<EmailRow, 'isPrimary' | 'isVerified'>('emails', { isRemembered: true });

/** A person's name or picture has changed. */
export const profileChanged = event<UserRow>();

/** A person has a new API key: what was set up with the old one must end. */
export const apiKeyReplaced = event<{ userId: number }>();

/** A person's password was changed or reset: whatever else lets somebody into the account must end. */
export const passwordReplaced = event<{
  userId: number;
  /** The address whose mail led to a reset. */
  resetThrough?: string;
}>();

/** Just before a person is deleted, with all rows that refer to them by `ON DELETE CASCADE`. */
export const userDeleting = event<UserRow>();

/** In these lists, whatever names the invited person or placeholder `from` must now name `to`. */
export const userReplaced = event<{ from: UserRow; to: UserRow; listIds: number[] }>();

function asPublic(user: UserRow, emailCount: number): PublicUser {
  const { id, shortId, uuid, fullname, username, initials, imageLink, isImagePreferred, registered_at } = user;
  const names = { displayname: fullname, fullname, username, initials };
  return { id, shortId, uuid, ...names, imageLink, isImagePreferred, registered_at, emailCount };
}

export const publicUser = (c: Context, user: UserRow): PublicUser =>
  asPublic(user, emails(c).count({ userId: user.id }));

/** Those of them who still exist. */
export function publicUsers(c: Context, ids: Iterable<number>): PublicUser[] {
  const userId = [...ids];
  const emailCounts = countBy(emails(c).all({ userId }), email => email.userId);
  return users(c)
    .all({ id: userId })
    .map(user => asPublic(user, emailCounts[user.id] ?? 0));
}

export const primaryEmailOf = (c: Context, userId: number) => emails(c).first({ userId, isPrimary: true });
