import { X509Certificate } from 'node:crypto';
import { mapValues } from 'es-toolkit';
import type { SamlSettings } from '@/shared/records/access';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { filledText, flag, nullable, optional, text } from '../core/shapes';
import { route } from '../http/route';
import { requireOrganization } from '../sharing/rights';
import { organizationDetails, organizationsFor } from './organizationRecords';
import { requireSomeWayIn } from './signInRules';
import { type OrganizationRow, organizations } from './tables';
import { tellMembers } from './tellMembers';

const mayBe = optional(flag);

const permissionFlags = {
  canUsersDeleteThemselves: mayBe,
  canUsersChangeTheirEmails: mayBe,
  canUsersChangeTheirNames: mayBe,
  canUsersChangeTheirUsernames: mayBe,
  canUsersLoginWithPassword: mayBe,
  canUsersLoginWithGoogle: mayBe,
  canUsersLoginWithFacebook: mayBe,
  canUsersLoginWithMicrosoft: mayBe,
  canUsersLoginWithTrello: mayBe,
  allowManualProvisioning: mayBe,
};

/** The screens show a change only once every member's device, the caller's too, has been asked to read it. */
function update(c: UserChange & { organizationId: number }, changes: Partial<OrganizationRow>) {
  requireSomeWayIn(c, organizations(c).update(c.organizationId, changes));
  tellMembers(c, c.organizationId);
  return organizationDetails(c);
}

const isWebAddress = (address: string | null) => !!address && /^https?:\/\//i.test(address) && URL.canParse(address);

/** As text in Base64, with or without the lines around it. */
function isCertificate(text: string | null): boolean {
  try {
    return !!new X509Certificate(Buffer.from((text ?? '').replaceAll(/-----[^-]+-----/g, ''), 'base64'));
  } catch {
    return false;
  }
}

/** What is missing or unreadable would keep every member out. */
function requireCompleteSaml({ samlLoginUrl, samlEntityId, samlCertificate }: SamlSettings) {
  if (!isWebAddress(samlLoginUrl)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INVALID_LOGIN_URL');
  if (!samlEntityId) throw new Refusal('BAD_REQUEST', 'REFUSALS.ISSUER_IS_MISSING');
  if (!isCertificate(samlCertificate)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INVALID_CERTIFICATE');
}

/** Nobody can read the secret again: only its hash is stored. */
function updateWithNewSecret(c: UserChange & { organizationId: number }, changes: Partial<OrganizationRow> = {}) {
  const scimSecret = newSecret();
  return { ...update(c, { ...changes, scimSecretHash: hashOf(scimSecret) }), scimSecret };
}

export const settingsRoutes = [
  route('GET users/me/organizations', organizationsFor),
  route('GET users/me/organization-details', organizationDetails),
  route('PUT organizations/:organizationId', c => update(c, c.body({ name: filledText() }))),
  route('PUT organizations/:organizationId/permissions', c => update(c, c.body(permissionFlags))),

  route('PUT organizations/:organizationId/saml', c => {
    const changes = c.body({
      samlIsEnabled: mayBe,
      samlLoginUrl: nullable(text(2000)),
      samlEntityId: nullable(text(2000)),
      samlCertificate: nullable(text(20_000)),
      samlProvisionUsers: mayBe,
    });
    // Blanks around what was pasted would make it differ from what the provider sends.
    const trimmed = mapValues(changes, value => (typeof value === 'string' ? value.trim() : value)) as typeof changes;
    const organization = update(c, trimmed);
    if (organization.samlIsEnabled) requireCompleteSaml(organization);
    return organization;
  }),

  route('PUT organizations/:organizationId/scim', c => {
    const { scimIsEnabled } = c.body({ scimIsEnabled: flag });
    if (!scimIsEnabled) return update(c, { scimIsEnabled });
    // The provider deletes members, and whoever holds its secret can do the same.
    requireOrganization(c, c.organizationId, 'deleteOrganizationUsers');
    const hasSecret = organizations(c).get(c.organizationId).scimSecretHash !== null;
    return hasSecret ? update(c, { scimIsEnabled }) : updateWithNewSecret(c, { scimIsEnabled });
  }),
  route('PUT organizations/:organizationId/scim/secret', c => updateWithNewSecret(c)),
];
