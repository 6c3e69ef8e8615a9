import { mailVerification } from '../accounts/accountMails';
import { isBelieved } from '../accounts/addresses';
import { linksOfLastDay } from '../accounts/mailLinks';
import { endTicket, holderOfTicket } from '../accounts/secondFactorTickets';
import { startSession } from '../accounts/sessions';
import { redeemSecondFactor } from '../accounts/twoFactor';
import { primaryEmailOf } from '../accounts/users';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { nullable, optional, text } from '../core/shapes';
import { openRoute, slowOpenRoute } from '../http/route';
import { requireWayIn } from '../organizations/signInRules';
import { linkFor } from './linkFor';
import { providers } from './providers';
import { sessionFor } from './sessionFor';
import { callbackUrlOf, failure, leaveFor, returnFrom, startQuery, withQuery } from './visits';

const limited = { isRateLimited: true };
const confirmationMailsPerDay = 3;

function providerNamed(c: Context, name: string) {
  const provider = providers(c).get(name);
  if (!provider) throw new Refusal('NOT_FOUND', 'REFUSALS.SIGN_IN_NOT_SET_UP');
  return provider;
}

/** A confirmed address is asked for as ever. */
function admit(c: Change, userId: number, returnTo: string): Record<string, string> {
  const primary = primaryEmailOf(c, userId)!;
  if (isBelieved(c, primary)) return sessionFor(c, userId, returnTo);
  if (linksOfLastDay(c, 'verification', primary) < confirmationMailsPerDay) mailVerification(c, primary);
  return failure('PROVIDER_ADDRESS_UNCONFIRMED');
}

export const outsideSignInRoutes = [
  slowOpenRoute(
    'GET auth/:provider',
    async call => {
      const { provider: name } = call.params;
      return leaveFor(call, name, providerNamed(call, name), call.query(startQuery));
    },
    limited,
  ),

  // A form that another site posts comes without our cookie. The request that it is sent on to has it.
  openRoute('POST auth/:provider/callback', c => {
    providerNamed(c, c.params.provider);
    const field = optional(text(2000));
    const answer = c.body({ state: field, code: field, iss: field, error: field, user: field });
    return withQuery(callbackUrlOf(c, c.params.provider), answer);
  }),

  slowOpenRoute(
    'GET auth/:provider/callback',
    async call => {
      const { provider: name } = call.params;
      return returnFrom(call, name, providerNamed(call, name), (c, identity, { returnTo, language }) => {
        const { link, isNewAccount } = linkFor(c, name, identity, language);
        requireWayIn(c, link.userId, name);
        return { ...admit(c, link.userId, returnTo), didRegister: isNewAccount ? 'true' : undefined };
      });
    },
    limited,
  ),

  openRoute(
    'POST auth/second-factor',
    c => {
      const { ticket, token } = c.body({ ticket: text(100), token: nullable(text(100)) });
      const userId = holderOfTicket(c, ticket);
      if (!userId) throw new Refusal('PROVIDER_SIGN_IN_FAILED');
      redeemSecondFactor(c, userId, token);
      endTicket(c, ticket);
      return { token: startSession(c, userId) };
    },
    limited,
  ),
];
