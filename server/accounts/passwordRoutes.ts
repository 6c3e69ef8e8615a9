/*
 * Lets a person replace their password, either through a mailed reset link or, while signed in, by
 * giving the old one. Both ways hash the new password before the change opens, since the
 * derivation is asynchronous and slow, and the change itself then runs without waiting. Inside it,
 * replacePassword stores the hash and ends the other ways into the account.
 */
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { nullable, text } from '../core/shapes';
import { openRoute, slowOpenRoute, slowRoute } from '../http/route';
import { mailPasswordChanged, mailPasswordReset } from './accountMails';
import { heldAddress } from './addresses';
import { credentials } from './credentials';
import { confirmAddress } from './emailRoutes';
import { mailLinks, redeemLink } from './mailLinks';
import { hashNewPassword, passwordShape, requirePassword } from './passwords';
import { endSessions } from './sessions';
import { signIn } from './signIn';
import { emails, passwordReplaced, users } from './users';

const newPassword = { newPassword: passwordShape, newPasswordConfirmation: passwordShape };
const limited = { isRateLimited: true };

/**
 * Ends whatever somebody who knew the old password could still use: sessions, the API key, outside apps, and links to
 * addresses that they have added.
 */
function replacePassword(c: Change, userId: number, passwordHash: string, resetThrough?: string) {
  credentials(c).update(userId, { passwordHash, apiKeyHash: null, sealedApiKey: null });
  // The primary address loses only its reset links, so a pending verification of it still works. A
  // further address loses its links of every purpose.
  for (const { id: emailId, isPrimary } of emails(c).all({ userId }))
    mailLinks(c).delete(isPrimary ? { emailId, purpose: 'reset' } : { emailId });
  endSessions(c, { userId });
  passwordReplaced.emit(c, { userId, resetThrough });
  mailPasswordChanged(c, userId);
}

export const passwordRoutes = [
  openRoute(
    'POST auth/passwordreset/init',
    c => {
      const email = heldAddress(c, c.body({ email: text() }).email.trim());
      if (!email) throw new Refusal('NOT_FOUND', 'REFUSALS.NO_ACCOUNT_WITH_ADDRESS');
      mailPasswordReset(c, email);
    },
    limited,
  ),

  slowOpenRoute(
    'PUT auth/passwordreset/finish',
    async call => {
      const body = call.body({ ...newPassword, userShortId: text(), hash: text() });
      const passwordHash = await hashNewPassword(call, body.newPassword, body.newPasswordConfirmation);
      // Redeeming the link, confirming its address and storing the password belong to one change,
      // so they take effect together.
      return call.change(c => {
        const email = redeemLink(c, 'reset', body.hash);
        if (users(c).get(email.userId).shortId !== body.userShortId) throw new Refusal('HASH_INVALID');
        confirmAddress(c, email);
        replacePassword(c, email.userId, passwordHash, email.email);
      });
    },
    limited,
  ),

  slowRoute(
    'PUT users/me/changePassword',
    async call => {
      const body = call.body({ ...newPassword, oldPassword: nullable(passwordShape) });
      const passwordHash = await hashNewPassword(call, body.newPassword, body.newPasswordConfirmation);
      // A null old password is enough only for an account that has none; otherwise it is compared
      // as an empty text and refused.
      await requirePassword(call, call.user.id, body.oldPassword);
      return call.change(c => {
        // This must come before signIn, because it ends all sessions of the user and would take
        // the new one along.
        replacePassword(c, c.user.id, passwordHash);
        return { token: signIn(c, c.user.id) };
      });
    },
    limited,
  ),
];
