import type { PublicUser } from '@/shared/records/user';

export interface MemberInvite {
  name: string;
  email: string;
}

/** Somebody with an account, or somebody who is to get a mail. */
export type MemberChoice = { user: PublicUser } | { invite: MemberInvite };
