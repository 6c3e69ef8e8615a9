import { Secret, TOTP } from 'otpauth';
import { toDataURL } from 'qrcode';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { hashOf, randomText, seal, unseal } from '../core/secrets';
import { text } from '../core/shapes';
import { countUse } from '../http/rateLimit';
import { route, slowRoute } from '../http/route';
import { credentials } from './credentials';
import { ownUser } from './ownUser';

const period = 30_000;
const setupTime = 15 * 60_000;
const triesPerMinute = 10;

/** Takes a code of the authenticator app or a backup code, each only once. */
export function redeemSecondFactor(c: Change, userId: number, typed: string | null | undefined): void {
  const code = typed?.replaceAll(/\s/g, '').toLowerCase();
  if (!code) throw new Refusal('TWO_FA_NO_TOKEN');
  if (countUse(c, `code of ${userId}`, triesPerMinute).remaining < 0)
    throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.TOO_MANY_TRIES');
  const { sealedTwoFactorSecret, lastTwoFactorStep, backupCodeHashes } = credentials(c).get(userId);
  if (backupCodeHashes.includes(hashOf(code))) {
    credentials(c).update(userId, { backupCodeHashes: backupCodeHashes.filter(hash => hash !== hashOf(code)) });
    return;
  }
  const secret = unseal(c, sealedTwoFactorSecret);
  if (!secret) throw new Refusal('TWO_FA_SECRET_EXPIRED');
  const timestamp = c.clock.now();
  const drift = /^\d{6}$/.test(code) ? new TOTP({ secret }).validate({ token: code, timestamp, window: 1 }) : null;
  const step = Math.floor(timestamp / period) + (drift ?? 0);
  if (drift === null || step <= lastTwoFactorStep) throw new Refusal('TWO_FA_INVALID_TOKEN');
  credentials(c).update(userId, { lastTwoFactorStep: step });
}

function requireState(c: Change, userId: number, isEnabled: boolean) {
  if (credentials(c).get(userId).isTwoFactorEnabled === isEnabled) return;
  throw new Refusal('BAD_REQUEST', `Two factor authentication is ${isEnabled ? 'not' : 'already'} enabled.`);
}

export function switchOffSecondFactor(c: Change, userId: number): void {
  requireState(c, userId, true);
  const off = { isTwoFactorEnabled: false, sealedTwoFactorSecret: null, lastTwoFactorStep: 0, backupCodeHashes: [] };
  credentials(c).update(userId, off);
}

export const twoFactorRoutes = [
  slowRoute('GET users/me/twofactor/setup', async call => {
    const secret = new Secret().base32;
    const qrcode = await toDataURL(new TOTP({ issuer: 'Voxnik', label: call.user.username, secret }).toString());
    return call.change(c => {
      requireState(c, c.user.id, false);
      const twoFactorSetupExpires = c.clock.now() + setupTime;
      credentials(c).update(c.user.id, { sealedTwoFactorSecret: seal(c, secret), twoFactorSetupExpires });
      return { secret, qrcode };
    });
  }),

  route('PUT users/me/twofactor/setup', c => {
    requireState(c, c.user.id, false);
    const { twoFactorSetupExpires } = credentials(c).get(c.user.id);
    if ((twoFactorSetupExpires ?? 0) <= c.clock.now()) throw new Refusal('TWO_FA_SECRET_EXPIRED');
    redeemSecondFactor(c, c.user.id, c.body({ token: text(100) }).token);
    credentials(c).update(c.user.id, { isTwoFactorEnabled: true, twoFactorSetupExpires: null });
    return ownUser(c, c.user.id);
  }),

  route('DELETE users/me/twofactor/setup', c => {
    requireState(c, c.user.id, true);
    redeemSecondFactor(c, c.user.id, c.body({ token: text(100) }).token);
    switchOffSecondFactor(c, c.user.id);
    return ownUser(c, c.user.id);
  }),

  route('GET users/me/twofactor/backup', c => {
    requireState(c, c.user.id, true);
    const codes = Array.from({ length: 10 }, () => randomText(12, 'abcdefghjkmnpqrstuvwxyz23456789'));
    credentials(c).update(c.user.id, { backupCodeHashes: codes.map(hashOf) });
    return codes;
  }),
];
