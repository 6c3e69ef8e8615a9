import type { Access, OrganizationGroup } from '@/shared/records/access';
import type { PublicUser } from '@/shared/records/user';
import type { NewAccess } from '@/shared/requests/accountRequests';
import type { Action } from '../actions';
import type { ById, InList, None } from '../resources';

type InWorkspace = { workspaceId: number };
type InOrganization = { organizationId: number };
type OnGroup<Payload = None> = Action<ById & InOrganization, Payload, OrganizationGroup>;

/** Without `roleId` the server gives its default role. */
type Grant = NewAccess & { uuid: string };
type RoleChange = Pick<Access, 'uuid' | 'roleId'>;

/** A write on accesses is answered with all accesses of its list, workspace or organization. */
export interface AccessActions {
  CREATE_LIST_ACCESS: Action<InList, Grant, Access[]>;
  UPDATE_LIST_ACCESS: Action<InList, RoleChange, Access[]>;
  DELETE_LIST_ACCESS: Action<InList, { uuid: string }, Access[]>;
  REPLACE_LIST_USER: Action<InList, { userId: number; replacementUserId: number; replacementUserUuid?: string }, void>;
  CREATE_WORKSPACE_ACCESS: Action<InWorkspace, Grant, Access[]>;
  UPDATE_WORKSPACE_ACCESS: Action<InWorkspace, RoleChange, Access[]>;
  DELETE_WORKSPACE_ACCESS: Action<InWorkspace, { uuid: string }, Access[]>;
  CREATE_ORGANIZATION_ACCESS: Action<InOrganization, RoleChange & { userId: number }, Access[]>;
  UPDATE_ORGANIZATION_ACCESS: Action<InOrganization, RoleChange, Access[]>;
  DELETE_ORGANIZATION_ACCESS: Action<InOrganization, { uuid: string }, Access[]>;
  INVITE_UNREGISTERED_USER: Action<ById, { email: string; name: string }, PublicUser>;

  CREATE_GROUP: Action<InOrganization, { name: string }, OrganizationGroup>;
  UPDATE_GROUP: OnGroup<{ name?: string; description?: string | null }>;
  DELETE_GROUP: OnGroup;
  ADD_GROUP_USER: OnGroup<{ userId: number }>;
  REMOVE_GROUP_USER: OnGroup<{ userId: number }>;
  ADD_GROUP_SUBGROUP: OnGroup<{ subgroupId: number }>;
  REMOVE_GROUP_SUBGROUP: OnGroup<{ subgroupId: number }>;
}
