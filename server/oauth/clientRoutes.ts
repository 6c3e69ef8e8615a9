import type { OAuthCredentials } from '@/shared/requests/oAuthRequests';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { filledText, flag, nullable, optional, text } from '../core/shapes';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { clientRecord, clients } from './tables';

const mostClients = 100;
const address = text(2000);

const detailsShape = {
  clientName: optional(filledText()),
  redirectUri: optional(address),
  isPublic: optional(flag),
  clientUrl: nullable(address),
  privacyPolicyUrl: nullable(address),
  termsOfServiceUrl: nullable(address),
};

/** Each of an app's addresses is opened from our page, where any other scheme could run a script. */
function webAddress(typed: string): string {
  const hasScheme = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(typed);
  const whole = hasScheme ? typed : `https://${typed}`;
  if (!/^https?:\/\/[^\s/\\@?#]+([/?#]\S*)?$/i.test(whole) || !URL.canParse(whole))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.APP_NEEDS_WEB_ADDRESSES');
  return whole;
}

/** An empty text is stored as null. Otherwise the app would pass for a trusted one. */
const addressOrNone = (typed: string | null | undefined) =>
  typed === undefined ? undefined : typed?.trim() ? webAddress(typed.trim()) : null;

function readDetails(body: unknown) {
  const given = checked(body, detailsShape);
  if (given.redirectUri?.includes('#')) throw new Refusal('BAD_REQUEST', 'REFUSALS.REDIRECT_URI_HAS_FRAGMENT');
  return {
    name: given.clientName?.trim(),
    redirectUri: given.redirectUri === undefined ? undefined : webAddress(given.redirectUri.trim()),
    isPublic: given.isPublic,
    url: addressOrNone(given.clientUrl),
    privacyPolicyUrl: addressOrNone(given.privacyPolicyUrl),
    termsOfServiceUrl: addressOrNone(given.termsOfServiceUrl),
  };
}

function register(c: UserChange & { uncheckedBody: unknown }, userId: number | null): OAuthCredentials {
  const { name, redirectUri, ...details } = readDetails(c.uncheckedBody);
  if (!name || !redirectUri) throw new Refusal('MISSING_PARAMETERS', 'REFUSALS.APP_NEEDS_NAME_AND_URI');
  if (clients(c).count({ userId }) >= mostClients)
    throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_APPS', { count: mostClients });
  const clientSecret = newSecret();
  const { uuid } = clients(c).insert({ ...details, name, redirectUri, userId, secretHash: hashOf(clientSecret) });
  return { clientId: uuid, clientSecret };
}

/** Staff look after the first-party clients, and after nobody else's. */
function ownClient(c: UserChange & { params: { clientId: string } }) {
  const firstParty = c.user.isSuperAdmin ? clients(c).find(c.params.clientId, { userId: null }) : undefined;
  return firstParty ?? clients(c).get(c.params.clientId, { userId: c.user.id });
}

export const clientRoutes = [
  route('GET users/me/oauth/clients', c => clients(c).all({ userId: c.user.id }).map(clientRecord)),
  route('POST oauth/clients', c => register(c, c.user.id)),
  route('GET admin/oauth/first-party-clients', c => clients(c).all({ userId: null }).map(clientRecord)),
  route('POST admin/oauth/first-party-clients', c => register(c, null)),

  route('PUT oauth/clients/:clientId', c =>
    clientRecord(clients(c).update(ownClient(c).id, readDetails(c.uncheckedBody))),
  ),
  route('DELETE oauth/clients/:clientId', c => void clients(c).delete({ id: ownClient(c).id })),

  route('DELETE oauth/secrets/:clientId', c => {
    const clientSecret = newSecret();
    return { clientId: clients(c).update(ownClient(c).id, { secretHash: hashOf(clientSecret) }).uuid, clientSecret };
  }),
];
