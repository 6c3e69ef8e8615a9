import type { User } from '@/shared/records/user';
import type { HostContext } from '../HostContext';
import type { Commands } from '../protocol/commands';

/** Calls about the own account that go straight to the server. */
export function accountCommands({ rest, write }: HostContext) {
  /** A link from a mail may be opened while somebody else is signed in, or nobody. */
  const keepIfCurrent = (user: User) =>
    write(draft => {
      if (draft.currentUser.get()?.id === user.id) draft.currentUser.set(user);
    });

  return {
    async changeTimezone(timezone) {
      const user = await rest('PUT users/me/changeTimezone', { body: { timezone } });
      await keepIfCurrent(user);
      return user;
    },
    async verifyEmail({ emailAllId, timestamp, hash }) {
      const answer = await rest('PUT emails/:emailAllId/verify', { params: { emailAllId }, body: { timestamp, hash } });
      await keepIfCurrent(answer.user);
      return answer;
    },
    async setEmailToPrimary({ emailId }) {
      const answer = await rest('PUT emails/:emailAllId/setToPrimary', { params: { emailAllId: emailId } });
      await keepIfCurrent(answer.user);
      return answer;
    },
    completePasswordReset: body => rest('PUT auth/passwordreset/finish', { body }),
    registerDevice: body => rest('POST users/me/devices', { body }),
    addResourceTags: resourceTags => rest('POST users/me/resource-tags', { body: { resourceTags } }),
    removeResourceTags: resourceTags => rest('DELETE users/me/resource-tags', { body: { resourceTags } }),
  } satisfies Partial<Commands>;
}
