/*
 * Lets staff look up an account by its address, delete it, or switch off its second factor. Both
 * changing routes first pass the account through `accountToManage`, which refuses before anything
 * is touched.
 */
import { mailSecondFactorDisabled } from '../accounts/accountMails';
import { heldAddress } from '../accounts/addresses';
import { deleteAccount } from '../accounts/installationRoutes';
import { accountRecord } from '../accounts/ownUser';
import { switchOffSecondFactor } from '../accounts/twoFactor';
import { type UserRow, users } from '../accounts/users';
import { type Change, change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { text } from '../core/shapes';
import { route } from '../http/route';
import { accesses } from '../sharing/rights';

/** One stolen staff session must not be able to take over, or get rid of, the others. */
function accountToManage(c: Change, userId: string): UserRow {
  const user = users(c).get(userId);
  // An account whose registration was not completed is answered like one that does not exist.
  if (!user.registered_at) throw new Refusal('NOT_FOUND');
  if (user.isSuperAdmin) throw new Refusal('FORBIDDEN', 'This person is staff, whose accounts only they can change.');
  return user;
}

export const accountRoutes = [
  route('GET users/find-user-by-email', c => {
    // An address that nobody holds gives null as a normal answer, not a refusal.
    const email = heldAddress(c, c.query({ email: text() }).email.trim());
    return email ? accountRecord(c, email.userId) : null;
  }),

  route('DELETE users/:userId', c => {
    const user = accountToManage(c, c.params.userId);
    // This must come before the deletion, or the organization would be left without its owner.
    if (accesses(c).first({ userId: user.id, roleId: 'organizationOwner' }))
      throw new Refusal('FORBIDDEN', 'This person owns an organization, which somebody else must take over first.');
    // The deletion runs as a change made by the account's own user, not by the staff member who
    // asked.
    change(c, { user, appType: c.appType }, deleteAccount);
  }),

  route('DELETE users/:userId/twofactor/setup', c => {
    const { id } = accountToManage(c, c.params.userId);
    switchOffSecondFactor(c, id);
    mailSecondFactorDisabled(c, id);
    // Its new time makes the person's open pages read it again.
    users(c).update(id, {});
    return accountRecord(c, id);
  }),
];
