import { isTimezone } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, flag, nullable, optional, record, text } from '../core/shapes';
import { bearerToken, setTokenCookie } from '../http/identifyCaller';
import { checked } from '../http/readInput';
import { openRoute, slowOpenRoute } from '../http/route';
import { mailVerification } from './accountMails';
import { requireWayIn } from '../organizations/signInRules';
import { addressInUse, heldAddress, isBelieved } from './addresses';
import { credentials } from './credentials';
import { forgetDevice } from './devices';
import { redeemLink, requireLink } from './mailLinks';
import { invitedPerson, newcomer, openAccount } from './openAccount';
import { ownUser } from './ownUser';
import { hashNewPassword, isPasswordOf, passwordShape } from './passwords';
import { endSessions } from './sessions';
import { signIn } from './signIn';
import { redeemSecondFactor } from './twoFactor';
import { emails, primaryEmailOf, users } from './users';

/** The invited address, which nobody has registered by now. */
function requireInvitation(c: Change, secret: string) {
  const email = emails(c).get(requireLink(c, 'invitation', secret).emailId);
  if (heldAddress(c, email.email)) throw addressInUse();
  return email;
}

function acceptInvitation(c: Change, secret: string) {
  const email = requireInvitation(c, secret);
  redeemLink(c, 'invitation', secret);
  emails(c).update(email.id, { isVerified: true });
  return invitedPerson(c, email);
}

export const signInRoutes = [
  slowOpenRoute(
    'POST auth/register',
    async call => {
      const body = call.body({
        fullname: filledText(100),
        email: nullable(text()),
        password: passwordShape,
        timezone: nullable(text(100)),
        passedUrlParams: nullable(record),
      });
      const { hash, language } = checked(body.passedUrlParams, { hash: nullable(text()), language: nullable(text()) });
      const fullname = body.fullname.trim();
      const timezone = body.timezone && isTimezone(body.timezone) ? body.timezone : undefined;
      const passwordHash = await hashNewPassword(call, body.password);
      return call.change(c => {
        const person = hash ? acceptInvitation(c, hash) : newcomer(c, fullname, body.email ?? '');
        const user = openAccount(c, person, { fullname, passwordHash, language, timezone });
        if (!hash) mailVerification(c, primaryEmailOf(c, user.id)!);
        return ownUser(c, user.id);
      });
    },
    { isRateLimited: true },
  ),

  openRoute('GET auth/invitations/:hash', c => void requireInvitation(c, c.params.hash)),

  slowOpenRoute(
    'POST auth/login',
    async call => {
      const body = call.body({ emailOrUsername: text(255), password: passwordShape, token: nullable(text(100)) });
      const name = body.emailOrUsername.trim();
      const userId = heldAddress(call, name)?.userId ?? users(call).first({ username: name })?.id;
      if (!(await isPasswordOf(call, userId, body.password)) || !userId) throw new Refusal('LOGIN_FAILED');
      requireWayIn(call, userId, 'password');
      const primary = primaryEmailOf(call, userId)!;
      if (!isBelieved(call, primary)) throw new Refusal('FORBIDDEN', 'REFUSALS.CONFIRM_EMAIL_ADDRESS');
      return call.change(c => {
        if (credentials(c).get(userId).isTwoFactorEnabled) redeemSecondFactor(c, userId, body.token);
        return { user: ownUser(c, userId), token: signIn(c, userId) };
      });
    },
    { isRateLimited: true },
  ),

  openRoute('GET auth/currentuser', c => {
    const token = bearerToken(c.http.request);
    if (token && !c.user) throw new Refusal('SESSION_INVALID');
    const { setCookie } = c.query({ setCookie: optional(flag) });
    if (token && setCookie && c.callerKind === 'session') setTokenCookie(c, token);
    return c.user && ownUser(c, c.user.id);
  }),

  openRoute('POST auth/logout', c => {
    const { deviceToken } = c.body({ deviceToken: nullable(text()) });
    const token = bearerToken(c.http.request);
    if (deviceToken) forgetDevice(c, deviceToken);
    if (token) endSessions(c, { token });
    setTokenCookie(c, null);
  }),
];
