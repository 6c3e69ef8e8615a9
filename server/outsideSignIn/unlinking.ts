import { ownUser } from '../accounts/ownUser';
import { hasPassword } from '../accounts/passwords';
import { passwordReplaced, users } from '../accounts/users';
import { Refusal } from '../core/Refusal';
import { route } from '../http/route';
import { providerLinks } from './providerLinks';
import { providers } from './providers';

export const unlinking = [
  route('DELETE users/me/providers/:providerUUID', c => {
    const userId = c.user.id;
    providerLinks(c).delete({ id: providerLinks(c).get(c.params.providerUUID, { userId }).id });
    if (!hasPassword(c, userId) && !providerLinks(c).first({ userId, provider: [...providers(c).keys()] }))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.ONLY_WAY_TO_SIGN_IN');
    return ownUser(c, users(c).update(userId).id);
  }),

  // A reset hands the account to the person who reads the address's mail. Links of somebody who had only claimed that
  // address must not let them in any more.
  passwordReplaced.on((c, { userId, resetThrough }) => {
    if (!resetThrough) return;
    for (const { id, vouchedAddress } of providerLinks(c).all({ userId }))
      if (vouchedAddress?.toLowerCase() !== resetThrough.toLowerCase()) providerLinks(c).delete({ id });
  }),
];
