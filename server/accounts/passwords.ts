import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { findPasswordFault } from '@/shared/text/findPasswordFault';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { text } from '../core/shapes';
import { credentials } from './credentials';

export const passwordShape = text(1024);

/** The most used of the passwords that would pass the rules. */
const commonPassword =
  /^(pass(w[o0]rd|wort)|p@ssw[o0]rd|qwert[yz](uiop)?|welcome|letmein|iloveyou|admin|test|abcd?|a)(1|12|123|1234|12345|123456|1234567|12345678)!?$|^(passw0rd|p@ssw0rd|1q2w3e4r(5t)?|1qaz2wsx|q1w2e3r4|zaq12wsx|trustno1|1234qwer|qwer1234|asdf1234|123456789?0?a|12345678a)$/i;

const derive = (password: string, salt: Buffer, cost: number) =>
  new Promise<Buffer>((resolve, reject) =>
    scrypt(password.normalize(), salt, 32, { N: cost, maxmem: 2 ** 28 }, (error, key) =>
      error ? reject(error) : resolve(key),
    ),
  );

/** Refuses a password that breaks the rules. */
export async function hashNewPassword(c: Context, password: string, confirmation = password): Promise<string> {
  if (password !== confirmation) throw new Refusal('PASSWORD_CHECK_FAILED', 'REFUSALS.PASSWORDS_DIFFER');
  if (findPasswordFault(password)) throw new Refusal('PASSWORD_CHECK_FAILED');
  if (commonPassword.test(password)) throw new Refusal('PASSWORD_BLACKLISTED');
  const salt = randomBytes(16);
  const key = await derive(password, salt, c.settings.passwordCost);
  return ['scrypt', c.settings.passwordCost, salt.toString('base64'), key.toString('base64')].join('$');
}

/** Takes as long for an account that does not exist. False too if the password was changed during the check. */
export async function isPasswordOf(c: Context, userId: number | undefined, password: string): Promise<boolean> {
  const stored = () => (userId === undefined ? undefined : credentials(c).find(userId)?.passwordHash);
  const hash = stored();
  const [, cost = c.settings.passwordCost, salt = '', key] = hash?.split('$') ?? [];
  const derived = await derive(password, Buffer.from(salt, 'base64'), Number(cost));
  return key !== undefined && timingSafeEqual(derived, Buffer.from(key, 'base64')) && hash === stored();
}

export const hasPassword = (c: Context, userId: number): boolean => credentials(c).get(userId).passwordHash !== null;

/**
 * Asks for the password before a change that nobody may make just because a session was left open. An account without a
 * password has none to ask for.
 */
export async function requirePassword(c: Context, userId: number, password: string | null | undefined): Promise<void> {
  if (hasPassword(c, userId) && !(await isPasswordOf(c, userId, password ?? '')))
    throw new Refusal('PASSWORD_CHECK_FAILED', 'REFUSALS.PASSWORD_IS_INCORRECT');
}
