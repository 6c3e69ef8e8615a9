/*
 * Serves single sign-on over HTTP: finding a person's organization, leaving for its identity
 * provider, taking the answer, and ending in a session. The lookup gives the login address, the
 * start route sends the browser away, the acs route checks and seals the posted answer, and the
 * callback, in the browser that asked, admits the member. The steps share no stored answer; it
 * travels sealed in the callback's query. The metadata route tells the provider which addresses to
 * use.
 */
import { usernameAllowedCharsRegex } from '@/shared/constants/credentials';
import { samlAddresses } from '@/shared/samlAddresses';
import { heldAddress, invitedAddress } from '../../accounts/addresses';
import { users } from '../../accounts/users';
import type { Context } from '../../core/Context';
import { Refusal } from '../../core/Refusal';
import { optional, text } from '../../core/shapes';
import { openRoute, slowOpenRoute } from '../../http/route';
import { sessionFor } from '../../outsideSignIn/sessionFor';
import { callbackUrlOf, failureOf, leaveFor, returnFrom, startQuery, withQuery } from '../../outsideSignIn/visits';
import { isInDomains, isProtected } from '../membership';
import { members, type OrganizationRow, organizations } from '../tables';
import { admitMember } from './admitMember';
import { readSamlResponse, samlProvider } from './samlProvider';

/**
 * An unknown organization and one with single sign-on switched off get the same refusal.
 */
function connected(c: Context, id: string): OrganizationRow {
  const organization = organizations(c).find(id);
  if (!organization?.samlIsEnabled) throw new Refusal('NOT_FOUND', 'REFUSALS.NO_SINGLE_SIGN_ON');
  return organization;
}

/** As the paths below "auth" name the organization's identity provider. */
const nameOf = ({ id }: OrganizationRow) => `saml/organizations/${id}`;

/** Some identity providers name all groups of the person. */
const longestAnswer = 200_000;

/** Whose identity provider answers for the person. Somebody without an account may get one there. */
function organizationFor(c: Context, emailOrUsername: string): OrganizationRow {
  // An existing account, by address or else by username, goes before an invitation.
  const held = heldAddress(c, emailOrUsername)?.userId ?? users(c).first({ username: emailOrUsername })?.id;
  const member = members(c).find(held ?? invitedAddress(c, emailOrUsername)?.userId ?? '');
  // Only somebody with neither account nor invitation is matched by domain. A person with an
  // account but no organization goes on to the FORBIDDEN below, just as admitMember would refuse
  // the address as in use.
  if (!member && !held) {
    const willing = organizations(c).all({ samlIsEnabled: true, samlProvisionUsers: true });
    const organization = willing.find(each => isInDomains(each, emailOrUsername));
    if (organization) return organization;
    throw new Refusal('NOT_FOUND', 'REFUSALS.NO_ACCOUNT_WITH_NAME');
  }
  // Protected members are turned away already here, since admitMember would refuse them after the
  // detour.
  const organization = member && !isProtected(c, member) ? organizations(c).get(member.organizationId) : undefined;
  if (!organization?.samlIsEnabled) throw new Refusal('FORBIDDEN', 'REFUSALS.NOT_THROUGH_SINGLE_SIGN_ON');
  return organization;
}

export const samlRoutes = [
  openRoute(
    'GET auth/saml',
    c => {
      const emailOrUsername = c.query({ emailOrUsername: text(255) }).emailOrUsername.trim();
      if (!emailOrUsername) throw new Refusal('MISSING_PARAMETERS');
      // Blanks within the name fail both patterns: "b o b" is refused before any table is read.
      if (!/^\S+@\S+$/.test(emailOrUsername) && !usernameAllowedCharsRegex.test(emailOrUsername))
        throw new Refusal('API_VALIDATION_FAILED');
      const { id } = organizationFor(c, emailOrUsername);
      return [{ samlUrl: samlAddresses(c.settings.publicUrl, id).loginUrl }];
    },
    { isRateLimited: true },
  ),

  slowOpenRoute('GET auth/saml/organizations/:samlOrganizationId', async call => {
    const organization = connected(call, call.params.samlOrganizationId);
    const query = call.query(startQuery);
    // Only a window that has begun the sign-in accepts its token. Without a nonce none has, so the browser is sent to
    // the page that begins one.
    if (!query.nonce)
      return withQuery(`${call.settings.publicUrl}/login/sso`, { organizationId: `${organization.id}` });
    return leaveFor(call, nameOf(organization), samlProvider(call, organization), query);
  }),

  slowOpenRoute(
    'POST auth/saml/organizations/:samlOrganizationId/acs',
    async call => {
      const organization = connected(call, call.params.samlOrganizationId);
      const { SAMLResponse, RelayState } = call.body({
        SAMLResponse: text(longestAnswer),
        RelayState: optional(text(100)),
      });
      // Success and failure both go on to the callback, because only there can the browser's own
      // attempt be recognized.
      const callbackUrl = callbackUrlOf(call, nameOf(organization));
      try {
        // Nobody is signed in yet: this passes on the state and the sealed answer, which the
        // callback compares with the attempt.
        return withQuery(callbackUrl, await readSamlResponse(call, organization, SAMLResponse));
      } catch (error) {
        // If this browser has begun the attempt, the next step leads back to where that was.
        return withQuery(callbackUrl, { state: RelayState, error: failureOf(error, nameOf(organization)).errorCode });
      }
    },
    // A form takes three letters for some of them.
    { isRateLimited: true, guestBodyLimit: () => 1.25 * longestAnswer },
  ),

  slowOpenRoute('GET auth/saml/organizations/:samlOrganizationId/callback', async call => {
    const organization = connected(call, call.params.samlOrganizationId);
    // The provider's finish() yields the identity, and only then does the function below admit the
    // member and make the session, so a refusal leaves no session behind.
    return returnFrom(
      call,
      nameOf(organization),
      samlProvider(call, organization),
      (c, identity, { returnTo, language }) => {
        const { userId, isNewAccount } = admitMember(c, organization, identity, language);
        // For a returning member didRegister is undefined and does not appear in the query.
        return { ...sessionFor(c, userId, returnTo), didRegister: isNewAccount ? 'true' : undefined };
      },
    );
  }),

  slowOpenRoute('GET organizations/:samlOrganizationId/saml/metadata', async c => {
    const { generateServiceProviderMetadata } = await import('@node-saml/node-saml');
    // Unlike the routes above, this one does not ask whether single sign-on is enabled, so the
    // provider can be set up before it is switched on.
    const { entityId, acsUrl } = samlAddresses(
      c.settings.publicUrl,
      organizations(c).get(c.params.samlOrganizationId).id,
    );
    c.http.reply.type('application/samlmetadata+xml');
    return Buffer.from(generateServiceProviderMetadata({ issuer: entityId, callbackUrl: acsUrl }));
  }),
];
