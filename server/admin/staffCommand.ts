/*
 * Gives the staff flag to the account that holds an email address, or takes it away.
 */
import { heldAddress, isBelieved } from '../accounts/addresses';
import { users } from '../accounts/users';
import { Refusal } from '../core/Refusal';
import type { AdminCommand } from './adminCommands';

export const staffCommand: AdminCommand = {
  usage: 'add|remove <email address>',
  run(c, [action, address, ...rest]) {
    // Null stands for a call that doesn't fit the usage, such as "add" without an address or with
    // a word too many.
    if (!address || rest.length || (action !== 'add' && action !== 'remove')) return null;
    const isSuperAdmin = action === 'add';
    const email = heldAddress(c, address);
    if (!email) throw new Refusal('NOT_FOUND', `There is no account with the address ${address}.`);
    // Only adding asks for a confirmed address; removing works without one.
    if (isSuperAdmin && !isBelieved(c, email))
      throw new Refusal('NOT_ELIGIBLE', `Nobody has confirmed the address ${address} yet.`);
    const { fullname } = users(c).update(email.userId, { isSuperAdmin });
    return isSuperAdmin
      ? `${fullname} is staff now, and finds "Admin" in the user menu.`
      : `${fullname} is no longer staff.`;
  },
};
