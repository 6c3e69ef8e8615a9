import type { RoleId } from '../constants/roles';
import type { Identified, IsoTime, Stamped } from './base';
import type { Email, PublicUser } from './user';

export type AccessType = 'List' | 'Workspace' | 'Organization';

/** One role of one user or group on one list, workspace or organization. */
export interface Access extends Identified, Stamped {
  accessType: AccessType;
  userId: number | null;
  groupId: number | null;
  listId: number | null;
  workspaceId: number | null;
  organizationId: number | null;
  roleId: RoleId;
}

/** The current user's role on one resource, groups resolved. */
export interface OwnAccess {
  resourceType: AccessType;
  resourceId: number;
  roleId: RoleId;
  updated_at: IsoTime;
}

export interface Holders {
  users: PublicUser[];
  groups: OrganizationGroup[];
}

export interface AccessesWithHolders extends Holders {
  accesses: Access[];
}

export interface AccessWithHolders extends Holders {
  access: Access;
}

export interface OrganizationFlags {
  canUsersDeleteThemselves: boolean;
  canUsersChangeTheirEmails: boolean;
  canUsersChangeTheirNames: boolean;
  canUsersChangeTheirUsernames: boolean;
  canUsersLoginWithPassword: boolean;
  canUsersLoginWithGoogle: boolean;
  canUsersLoginWithFacebook: boolean;
  canUsersLoginWithMicrosoft: boolean;
  canUsersLoginWithTrello: boolean;
  allowManualProvisioning: boolean;
}

export interface SamlSettings {
  samlIsEnabled: boolean;
  samlLoginUrl: string | null;
  samlEntityId: string | null;
  samlCertificate: string | null;
  samlProvisionUsers: boolean;
}

export interface Organization extends OrganizationFlags, SamlSettings {
  id: number;
  name: string;
  showAsOrganization: boolean;
  volumeDetails: { workspaceIds: number[]; listIds: number[] };
  scimIsEnabled: boolean;
  /** Only in the answer to the request that has made it. */
  scimSecret: string | null;
}

export interface Organizations {
  myOrganizationId: number | null;
  organizations: Organization[];
}

export interface OrganizationGroup {
  id: number;
  name: string;
  description: string | null;
  isAllUsers: boolean;
  userIds: number[];
  subgroupIds: number[];
}

export interface OrganizationUser extends PublicUser {
  emails: Pick<Email, 'id' | 'email' | 'isPrimary'>[];
  roleId: RoleId | null;
  activated: boolean;
  provisioned: boolean;
}

/** What an organization holds, and who gets at it. */
export interface OrganizationVolume {
  /** Its members, and everybody else with an access to its workspaces or lists. */
  users: Pick<PublicUser, 'id' | 'fullname'>[];
  minimalOrganizationUsers: { id: number; roleId: RoleId | null }[];
  minimalWorkspaces: { id: number; name: string }[];
  minimalLists: { id: number; shortId: string; name: string; workspaceId: number }[];
  minimalAccesses: Pick<Access, 'id' | 'accessType' | 'userId' | 'groupId' | 'workspaceId' | 'listId' | 'roleId'>[];
  groups: Pick<OrganizationGroup, 'id' | 'name' | 'isAllUsers' | 'userIds'>[];
  minimalFiles: {
    id: number;
    uuid: string;
    shortId: string;
    fileName: string;
    size: number;
    listId: number;
    elementId: number;
    mimetype: string | null;
    provider: string | null;
  }[];
}

export interface OAuthClient {
  id: number;
  name: string;
  url: string | null;
  redirectUri: string;
  isPublic: boolean;
  privacyPolicyUrl: string | null;
  termsOfServiceUrl: string | null;
  isFirstParty: boolean;
  created_at: IsoTime;
  connected_at?: IsoTime;
}

export interface Webhook extends Identified {
  triggerType: number;
  userId: number;
  workspaceId: number | null;
  listId: number | null;
  listEntryId: number | null;
  url: string;
  provider: string | null;
  locale: string;
  created_by: number;
}
