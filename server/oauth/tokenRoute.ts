import { unescape } from 'node:querystring';
import { pickBy } from 'es-toolkit';
import { HOUR } from '@/shared/dates/zonedTime';
import type { OAuthTokens, TokenQuestion } from '@/shared/requests/oAuthRequests';
import type { Change } from '../core/change';
import { hashOf, newSecret } from '../core/secrets';
import { isRecord } from '../core/shapes';
import { headerOf } from '../http/identifyCaller';
import { openRoute } from '../http/route';
import { isSamePlace } from './redirectAddresses';
import { accessTokens, type ClientRow, clients, type Connection, connections, grants } from './tables';

const accessLifetime = HOUR;
/** A refresh leaves the earlier tokens alive, for the app's requests that are under way. */
const tokensPerConnection = 10;

const failures = {
  invalid_client: 'The client id or secret is wrong.',
  invalid_request: 'The grant type, code or refresh token is missing.',
  invalid_grant: 'The code or refresh token is wrong, used, expired or revoked.',
  unsupported_grant_type: 'The grant type must be "authorization_code" or "refresh_token".',
};

/** Returned and not thrown, since a refusal would undo the revocation that a stolen code or token brings about. */
type Failure = keyof typeof failures;

function basicCredentials(header = ''): TokenQuestion | undefined {
  const encoded = /^Basic (.*)$/i.exec(header)?.[1];
  if (encoded === undefined) return undefined;
  const [client_id, client_secret] = Buffer.from(encoded, 'base64')
    .toString()
    .split(':', 2)
    .map(part => unescape(part));
  return { client_id, client_secret };
}

/** A public client runs on people's devices and can keep no secret: PKCE stands in for it. */
function authenticate(c: Change, { client_id = '', client_secret }: TokenQuestion): ClientRow | undefined {
  const client = clients(c).first({ uuid: client_id });
  return (client_secret ? client?.secretHash === hashOf(client_secret) : client?.isPublic) ? client : undefined;
}

const isOfClient = (c: Change, connection: Connection, client: ClientRow) =>
  grants(c).get(connection.grantId).clientId === client.id;

/** Begins with its connection's uuid, by which a token that was replaced is still recognized. */
const newRefreshToken = (connection: Connection) => `${connection.uuid}.${newSecret()}`;

function issue(c: Change, { id: connectionId }: Connection, refresh_token: string): OAuthTokens {
  const access_token = newSecret();
  connections(c).update(connectionId, { refreshHash: hashOf(refresh_token) });
  accessTokens(c).insert({ connectionId, tokenHash: hashOf(access_token), expires: c.clock.now() + accessLifetime });
  const outdated = accessTokens(c).all({ connectionId }, 'id DESC').slice(tokensPerConnection);
  accessTokens(c).delete({ id: outdated.map(token => token.id) });
  return { access_token, token_type: 'Bearer', expires_in: accessLifetime / 1000, refresh_token };
}

/** For a code or token that comes a second time: two parties hold it, and nobody can tell which of them is the app. */
function revoke(c: Change, { id }: Connection): Failure {
  connections(c).delete({ id });
  return 'invalid_grant';
}

function exchangeCode(c: Change, client: ClientRow, { code, code_verifier, redirect_uri }: TokenQuestion) {
  if (!code) return 'invalid_request';
  const connection = connections(c).first({ codeHash: hashOf(code) });
  if (!connection || !isOfClient(c, connection, client)) return 'invalid_grant';
  const needsProof = client.isPublic || connection.codeChallenge || code_verifier;
  if (needsProof && (!code_verifier || hashOf(code_verifier) !== connection.codeChallenge)) return 'invalid_grant';
  if (redirect_uri && !isSamePlace(redirect_uri, connection.redirectUri)) return 'invalid_grant';
  if (connection.refreshHash) return revoke(c, connection);
  if (connection.codeExpires <= c.clock.now()) return 'invalid_grant';
  return issue(c, connection, newRefreshToken(connection));
}

/** A public client's refresh token is all that a thief needs, so it works once. Any other keeps its token. */
function refresh(c: Change, client: ClientRow, { refresh_token }: TokenQuestion) {
  if (!refresh_token) return 'invalid_request';
  const connection = connections(c).first({ uuid: refresh_token.split('.')[0]! });
  if (!connection || !isOfClient(c, connection, client)) return 'invalid_grant';
  if (hashOf(refresh_token) !== connection.refreshHash) return revoke(c, connection);
  return issue(c, connection, client.isPublic ? newRefreshToken(connection) : refresh_token);
}

function answer(c: Change, question: TokenQuestion): OAuthTokens | Failure {
  const client = authenticate(c, question);
  if (!client) return 'invalid_client';
  switch (question.grant_type) {
    case 'authorization_code':
    case 'access_token':
      return exchangeCode(c, client, question);
    case 'refresh_token':
      return refresh(c, client, question);
    default:
      return question.grant_type ? 'unsupported_grant_type' : 'invalid_request';
  }
}

export const tokenRoute = openRoute('POST oauth/token', c => {
  const body = isRecord(c.uncheckedBody) ? pickBy(c.uncheckedBody, value => typeof value === 'string') : {};
  const basic = basicCredentials(headerOf(c.http.request, 'authorization'));
  const outcome = answer(c, { ...body, ...basic });
  if (typeof outcome !== 'string') return outcome;
  if (outcome === 'invalid_client' && basic) c.http.reply.code(401).header('www-authenticate', 'Basic realm="Voxnik"');
  else c.http.reply.code(400);
  return { error: outcome, error_description: failures[outcome] };
});
