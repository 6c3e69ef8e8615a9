import type { Context } from '../core/Context';
import { hashOf } from '../core/secrets';
import { accessTokens, connections, grants } from './tables';

export function grantOfAccessToken(c: Context, token: string) {
  const found = accessTokens(c).first({ tokenHash: hashOf(token) });
  if (!found || found.expires <= c.clock.now()) return undefined;
  return grants(c).get(connections(c).get(found.connectionId).grantId);
}
