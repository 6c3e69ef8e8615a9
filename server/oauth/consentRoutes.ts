import { MINUTE } from '@/shared/dates/zonedTime';
import { passwordReplaced } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { oneOf, optional, text } from '../core/shapes';
import { openRoute, route } from '../http/route';
import { mayReturnTo, withQuery } from './redirectAddresses';
import { clientRecord, clients, connections, grants, pendingRequests } from './tables';

/** Long enough to sign in, or to register. */
const requestLifetime = 30 * MINUTE;
const codeLifetime = MINUTE;
const connectionsPerGrant = 50;

const authorizationShape = {
  client_id: text(100),
  redirect_uri: optional(text(4000)),
  response_type: optional(oneOf(['code'])),
  state: optional(text(2000)),
  prompt: optional(text(100)),
  code_challenge: optional({ type: 'string', customCheck: (value: string) => /^[\w-]{43}$/.test(value) } as const),
  code_challenge_method: optional(text(100)),
};

function pendingRequest(c: Context, requestKey: string) {
  const request = pendingRequests(c).first({ keyHash: hashOf(requestKey) });
  const client = request && clients(c).get(request.clientId);
  if (!client || request.expires <= c.clock.now()) throw new Refusal('OAUTH_REQUEST_EXPIRED');
  return { request, client };
}

export const consentRoutes = [
  // A faulty request is shown, never sent back: anybody can register an app, and so use our address to lead to theirs.
  openRoute(
    'GET oauth/authorize',
    c => {
      const query = c.query(authorizationShape);
      const client = clients(c).first({ uuid: query.client_id });
      if (!client) throw new Refusal('BAD_REQUEST', 'REFUSALS.APP_NOT_REGISTERED');
      const returnAddress = query.redirect_uri || client.redirectUri;
      if (!mayReturnTo(client, returnAddress)) throw new Refusal('BAD_REQUEST', 'REFUSALS.REDIRECT_URI_DIFFERS');
      if (query.code_challenge ? query.code_challenge_method !== 'S256' : client.isPublic)
        throw new Refusal('BAD_REQUEST', 'This app must send a PKCE code challenge with the method S256.');

      const requestKey = newSecret();
      c.db.run('DELETE FROM oAuthRequests WHERE expires <= ?', [c.clock.now()]);
      pendingRequests(c).insert({
        clientId: client.id,
        keyHash: hashOf(requestKey),
        redirectUri: withQuery(returnAddress, 'state', query.state),
        prompt: query.prompt,
        codeChallenge: query.code_challenge,
        expires: c.clock.now() + requestLifetime,
      });
      return `${c.settings.publicUrl}/authorize?requestKey=${requestKey}`;
    },
    { isRateLimited: true },
  ),

  route('GET oauth/requestData/:requestKey', c => {
    const { request, client } = pendingRequest(c, c.params.requestKey);
    const hasExistingToken = grants(c).count({ userId: c.user.id, clientId: client.id }) > 0;
    return { client: clientRecord(client), prompt: request.prompt, hasExistingToken, redirectUri: request.redirectUri };
  }),

  route('POST oauth/authorize', c => {
    const { id, clientId, redirectUri, codeChallenge } = pendingRequest(
      c,
      c.body({ requestKey: text() }).requestKey,
    ).request;
    pendingRequests(c).delete({ id });
    const parties = { userId: c.user.id, clientId };
    const grantId = (grants(c).first(parties) ?? grants(c).insert(parties)).id;
    const outdated = connections(c).all({ grantId }, 'refreshHash IS NULL, updated_at DESC').slice(connectionsPerGrant);
    connections(c).delete({ id: outdated.map(connection => connection.id) });

    const code = newSecret();
    const codeExpires = c.clock.now() + codeLifetime;
    connections(c).insert({ grantId, redirectUri, codeChallenge, codeHash: hashOf(code), codeExpires });
    return { redirectUri: withQuery(redirectUri, 'code', code) };
  }),

  route('GET users/me/oauth/clients-with-access', c =>
    grants(c)
      .all({ userId: c.user.id })
      .map(grant => ({ ...clientRecord(clients(c).get(grant.clientId)), connected_at: grant.created_at })),
  ),

  route('DELETE users/me/oauth/client-access/:clientId', c => {
    const client = clients(c).find(c.params.clientId);
    if (client) grants(c).delete({ userId: c.user.id, clientId: client.id });
  }),

  passwordReplaced.on((c, { userId }) => void grants(c).delete({ userId })),
];
