import type { CacheProvider, Profile } from '@node-saml/node-saml';
import { MINUTE } from '@/shared/dates/zonedTime';
import { samlAddresses } from '@/shared/samlAddresses';
import { isoTime } from '../../core/Clock';
import type { Context } from '../../core/Context';
import { Refusal } from '../../core/Refusal';
import { seal, unseal } from '../../core/secrets';
import { type Identity, type Provider, textOf } from '../../outsideSignIn/Provider';
import type { OrganizationRow } from '../tables';

/** Sealed in a request's id, by which the server knows its own requests without storing those that nobody answers. */
interface SentRequest {
  samlState: string;
  sentAt: string;
}

/** As XML wants an id: it begins with no digit, and has neither "+" nor "/". */
const requestIdOf = (c: Context, sent: SentRequest) =>
  `_${Buffer.from(seal(c, JSON.stringify(sent)), 'base64').toString('base64url')}`;

const readSealed = <Value>(c: Context, sealed: string) => JSON.parse(unseal(c, sealed) ?? '{}') as Partial<Value>;

const readRequestId = (c: Context, id: string) => readSealed<SentRequest>(c, id.slice(1));

/**
 * Sent requests are not stored, so there is nothing to use up here. An answer counts only once because it ends the
 * browser's sign-in attempt.
 */
function sentRequests(c: Context): CacheProvider {
  const timeOf = async (id: string) => readRequestId(c, id).sentAt ?? null;
  return {
    saveAsync: async (_id, value) => ({ value, createdAt: c.clock.now() }),
    getAsync: timeOf,
    consumeAsync: timeOf,
    removeAsync: async id => id,
  };
}

/** Throws when the organization's certificate cannot be read. */
async function serviceProvider(c: Context, organization: OrganizationRow, requestId = '') {
  const { SAML, ValidateInResponseTo } = await import('@node-saml/node-saml');
  const { entityId, acsUrl } = samlAddresses(c.settings.publicUrl, organization.id);
  return new SAML({
    issuer: entityId,
    audience: entityId,
    callbackUrl: acsUrl,
    entryPoint: organization.samlLoginUrl!,
    idpIssuer: organization.samlEntityId!,
    idpCert: organization.samlCertificate!,
    validateInResponseTo: ValidateInResponseTo.always,
    requestIdExpirationPeriodMs: 15 * MINUTE,
    cacheProvider: sentRequests(c),
    generateUniqueId: () => requestId,
    // Answers may sign the assertion or the whole response. The library still refuses one with neither signature.
    wantAssertionsSigned: false,
    wantAuthnResponseSigned: false,
    // The organization decides how people prove who they are, so no particular way is asked for.
    disableRequestedAuthnContext: true,
    acceptedClockSkewMs: MINUTE,
  });
}

const claim = (name: string) => `http://schemas.xmlsoap.org/ws/2005/05/identity/claims/${name}`;

const firstText = (profile: Profile, ...keys: string[]) =>
  keys.map(key => textOf(profile[key])).find(text => text !== undefined);

function identityOf(profile: Profile): Identity {
  const names = [
    firstText(profile, 'firstName', 'givenName', claim('givenname'), 'urn:oid:2.5.4.42'),
    firstText(profile, 'lastName', 'sn', claim('surname'), 'urn:oid:2.5.4.4'),
  ];
  return {
    issuer: profile.issuer,
    subject: profile.nameID,
    name:
      firstText(
        profile,
        'displayName',
        'http://schemas.microsoft.com/identity/claims/displayname',
        'urn:oid:2.16.840.1.113730.3.1.241',
      ) ?? textOf(names.filter(Boolean).join(' ')),
    address: firstText(profile, 'email', claim('emailaddress'), 'nameID'),
    isVouched: true,
  };
}

interface Answer {
  samlAnswer: Identity;
  state: string;
  organizationId: number;
}

/**
 * What the identity provider has made the browser post, as the query with which it is sent on. Posted from another site
 * it comes without our cookie, so whether this browser has asked is seen in the next step. Throws when the answer is
 * not the identity provider's, not for us, or late.
 */
export async function readSamlResponse(c: Context, organization: OrganizationRow, SAMLResponse: string) {
  const provider = await serviceProvider(c, organization);
  const { profile } = await provider.validatePostResponseAsync({ SAMLResponse });
  const { samlState: state } = readRequestId(c, textOf(profile?.inResponseTo) ?? '');
  if (!profile || !state) throw new Error('The identity provider did not say who this is.');
  const answer: Answer = { samlAnswer: identityOf(profile), state, organizationId: organization.id };
  return { state, answer: seal(c, JSON.stringify(answer)) };
}

export const samlProvider = (c: Context, organization: OrganizationRow): Provider => ({
  async begin({ state }) {
    const requestId = requestIdOf(c, { samlState: state, sentAt: isoTime(c.clock.now()) });
    const us = await serviceProvider(c, organization, requestId);
    return { address: await us.getAuthorizeUrlAsync(state, {}), kept: {} };
  },
  async finish({ state }, query) {
    if (query.get('error')) throw new Refusal('PROVIDER_SIGN_IN_FAILED');
    const answer = readSealed<Answer>(c, query.get('answer') ?? '');
    if (!answer.samlAnswer || answer.state !== state || answer.organizationId !== organization.id)
      throw new Error('The identity provider did not say who this is.');
    return answer.samlAnswer;
  },
});
