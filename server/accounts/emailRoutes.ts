import type { Change, UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { text } from '../core/shapes';
import { openRoute, route } from '../http/route';
import { requireFreedom } from '../organizations/memberFreedoms';
import { mayUse } from '../organizations/signInRules';
import { mergePerson } from '../sharing/replacePerson';
import { mailVerification } from './accountMails';
import { addressInUse, checkedAddress, heldAddress, invitedAddress } from './addresses';
import { credentials } from './credentials';
import { redeemLink } from './mailLinks';
import { ownUser } from './ownUser';
import { signIn } from './signIn';
import { type EmailRow, emails, primaryEmailOf, users } from './users';

/** The address's owner has proved to read its mail, and so gets whatever it was invited to. */
export function confirmAddress(c: Change, email: EmailRow): void {
  if ((heldAddress(c, email.email) ?? email).id !== email.id) throw addressInUse();
  emails(c).update(email.id, { isVerified: true });
  const invited = invitedAddress(c, email.email);
  if (invited) mergePerson(c, users(c).get(invited.userId), users(c).get(email.userId));
}

const ownEmail = (c: UserChange & { params: { emailAllId: string } }) =>
  emails(c).get(c.params.emailAllId, { userId: c.user.id });

export const emailRoutes = [
  openRoute('PUT emails/:emailAllId/verify', c => {
    const email = emails(c).find(c.params.emailAllId);
    if (email?.isVerified) throw new Refusal('NOT_ELIGIBLE', 'REFUSALS.EMAIL_ADDRESS_IS_VERIFIED');
    if (redeemLink(c, 'verification', c.body({ hash: text() }).hash).id !== email?.id)
      throw new Refusal('HASH_INVALID');
    confirmAddress(c, email);
    if (c.user) return { user: ownUser(c, c.user.id) };

    // Only the link to the account's primary address also signs in: a further address may be mistyped, and so belong to
    // a stranger. No link replaces the second factor or an organization's single sign-on.
    const user = ownUser(c, email.userId);
    const isEnough = !credentials(c).get(user.id).isTwoFactorEnabled && mayUse(c, user.id, 'password');
    if (email.isPrimary && isEnough) return { user, token: signIn(c, user.id) };
    const withheld = { api_key: null, trello_token: null, tokens: {}, settings: {} };
    return { user: { ...user, ...withheld, emails: user.emails.filter(each => each.id === email.id) } };
  }),

  route(
    'POST emails/:emailAllId/resendVerificationEmail',
    c => {
      const email = ownEmail(c);
      if (email.isVerified) throw new Refusal('NOT_ELIGIBLE', 'REFUSALS.EMAIL_ADDRESS_IS_VERIFIED');
      mailVerification(c, email);
    },
    { isRateLimited: true },
  ),

  route(
    'POST users/me/emails',
    c => {
      requireFreedom(c, 'canUsersChangeTheirEmails');
      const address = checkedAddress(c.body({ email: text() }).email);
      if (heldAddress(c, address) || emails(c).first({ userId: c.user.id, email: address })) throw addressInUse();
      mailVerification(c, emails(c).insert({ userId: c.user.id, email: address }));
      return ownUser(c, c.user.id);
    },
    { isRateLimited: true },
  ),

  route('PUT emails/:emailAllId/setToPrimary', c => {
    requireFreedom(c, 'canUsersChangeTheirEmails');
    const email = ownEmail(c);
    if (!email.isVerified) throw new Refusal('BAD_REQUEST', 'REFUSALS.VERIFY_EMAIL_ADDRESS_FIRST');
    emails(c).update(primaryEmailOf(c, c.user.id)!.id, { isPrimary: false });
    emails(c).update(email.id, { isPrimary: true });
    return { user: ownUser(c, c.user.id) };
  }),

  route('DELETE emails/:emailAllId', c => {
    requireFreedom(c, 'canUsersChangeTheirEmails');
    const email = ownEmail(c);
    if (email.isPrimary) throw new Refusal('BAD_REQUEST', 'REFUSALS.PRIMARY_EMAIL_ADDRESS_STAYS');
    emails(c).delete({ id: email.id });
    return ownUser(c, c.user.id);
  }),

  route('GET users/isEmailAvailable', c => !heldAddress(c, c.query({ query: text() }).query.trim())),
];
