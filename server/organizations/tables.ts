import type { IsoTime } from '@/shared/records/base';
import type { OrganizationFlags, SamlSettings } from '@/shared/records/access';
import { table } from '../core/table';

type Times = Record<'created_at' | 'updated_at', IsoTime>;

/** As stored. Never an answer: `organizationFor` makes those. */
export interface OrganizationRow extends OrganizationFlags, SamlSettings, Times {
  id: number;
  name: string;
  /** Mail domains in lower case. An identity provider speaks for their addresses alone. */
  domains: string[];
  showAsOrganization: boolean;
  scimIsEnabled: boolean;
  scimSecretHash: string | null;
}

export interface MemberRow extends Times {
  /** The user's. */
  id: number;
  organizationId: number;
  /** Somebody who is not keeps all roles, but cannot get in. */
  isActive: boolean;
  /** Null for somebody who was created by hand or has joined. */
  provisioned_by: 'saml' | 'scim' | null;
  /** What the identity provider calls the person. */
  externalId: string | null;
  userName: string | null;
  givenName: string | null;
  familyName: string | null;
}

export interface GroupRow extends Times {
  id: number;
  organizationId: number;
  name: string;
  description: string | null;
  isAllUsers: boolean;
  externalId: string | null;
}

/** Either a user or a subgroup. The group of all users has a row for each of them. */
export interface GroupMemberRow {
  id: number;
  groupId: number;
  userId: number | null;
  subgroupId: number | null;
}

const isRemembered = { isRemembered: true };

export const organizations = table<OrganizationRow, Exclude<keyof OrganizationRow, 'name'>>(
  'organizations',
  isRemembered,
);
export const members = table<MemberRow, 'isActive'>('organizationMembers', isRemembered);
export const groups = table<GroupRow, 'isAllUsers'>('organizationGroups', isRemembered);
export const groupMembers = table<GroupMemberRow>('groupMembers', isRemembered);
