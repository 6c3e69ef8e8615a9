/*
 * Answers the requests that list, grant, change and remove roles on lists and workspaces,
 * invitations included. Each route wraps its list or workspace in a scope, so the same functions
 * serve both kinds. New members pass through `letIn`, and writing is left to `setRoleOf` and
 * `removeAccess`, which also tell the devices concerned. Owner roles are neither given nor taken
 * away here. The last entry deals with answers to repeated requests.
 */
import { type RoleId, rolesOfScope } from '@/shared/constants/roles';
import type { Access, AccessesWithHolders } from '@/shared/records/access';
import { mailInvitation } from '../accounts/accountMails';
import { primaryEmailOf, publicUser, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, integer, nullable, optional, text, uuid } from '../core/shapes';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists, workspaces } from '../lists/tables';
import { groups } from '../organizations/tables';
import {
  accessGranted,
  type Holder,
  holderOf,
  holdersAmong,
  removeAccess,
  type Scope,
  scopeOf,
  setRoleOf,
  withHolders,
} from './accessChanges';
import { invitePerson } from './invitePerson';
import { knownPerson } from './knownPerson';
import { accesses, requireList, requireOrganization, requireWorkspace } from './rights';

/**
 * The body arrives as sent. A handler must pass it through `checked` with its own shape before
 * using a value.
 */
type Request = UserChange & { uncheckedBody: unknown };

const isOwnerRole = (roleId: RoleId) => roleId === 'listOwner' || roleId === 'workspaceOwner';

/**
 * Without a wanted role the scope's admin role is taken, such as `listAdmin` for a list. A role of
 * the other kind is not found among the scope's roles, so `workspaceAdmin` on a list is refused
 * just like an owner role.
 */
function assignableRole(scope: Scope, wanted: string | null | undefined): RoleId {
  const kind = 'listId' in scope ? 'list' : 'workspace';
  const role = rolesOfScope(kind).find(({ id }) => id === (wanted ?? `${kind}Admin`));
  if (!role || isOwnerRole(role.id)) throw new Refusal('BAD_REQUEST', 'REFUSALS.ROLE_NOT_GIVEN_HERE');
  return role.id;
}

function members(c: UserChange, scope: Scope): AccessesWithHolders {
  const all = accesses(c).all(scope);
  return { accesses: all, ...holdersAmong(c, all) };
}

/** Who is in already keeps their role, unless another is named; an owner keeps it in any case. */
function letIn(c: UserChange, scope: Scope, holder: Holder, wanted?: string | null, accessUuid?: string): Access {
  // Checked before looking for an existing access, so an unsuitable role is refused even for
  // somebody who is already in.
  const roleId = assignableRole(scope, wanted);
  const held = accesses(c).first({ ...scope, ...holder });
  // Somebody with `listUser` who is shared with again, without a role, stays `listUser` and is not
  // raised to the default `listAdmin`.
  if (held && (!wanted || isOwnerRole(held.roleId))) return held;
  const access = setRoleOf(c, scope, holder, roleId, accessUuid);
  // A changed role is no new admission, so only a first access raises the event.
  if (!held) accessGranted.emit(c, access);
  return access;
}

/** One of the organization to which the list or workspace belongs, by somebody who may see its groups. */
function sharedGroup(c: UserChange, scope: Scope, groupId: number): number {
  const workspaceId = 'listId' in scope ? lists(c).get(scope.listId).workspaceId : scope.workspaceId;
  const { organizationId } = workspaces(c).get(workspaceId);
  // A workspace outside any organization has no groups to share with.
  if (!organizationId) throw new Refusal('NOT_FOUND');
  requireOrganization(c, organizationId, 'getOrganizationAccesses');
  // The search is limited to this organization, so a group of another one is not found by its id.
  return groups(c).get(groupId, { organizationId }).id;
}

function share(c: Request, scope: Scope) {
  const shape = {
    uuid: optional(uuid),
    userId: nullable(integer),
    userUuid: optional(uuid),
    groupId: nullable(integer),
    roleId: nullable(text()),
  };
  const body = checked(c.uncheckedBody, shape);
  // Comes before the holder is looked up, so a used uuid is refused whoever the request names.
  if (body.uuid && accesses(c).find(body.uuid)) throw new Refusal('RESOURCE_ALREADY_EXISTS');
  const userAllId = body.userUuid ?? body.userId;
  // The two sides are equal when both a user and a group are named, or neither, and both cases are
  // refused. For a user, the uuid takes precedence over the number.
  if ((userAllId == null) === (body.groupId == null))
    throw new Refusal('BAD_REQUEST', 'Name either a user or a group.');
  const holder =
    body.groupId == null ? { userId: knownPerson(c, userAllId!).id } : { groupId: sharedGroup(c, scope, body.groupId) };
  return withHolders(c, letIn(c, scope, holder, body.roleId, body.uuid));
}

/** Mails the link once more to a member who has not joined yet. */
function inviteAgain(c: UserChange, scope: Scope, userId: number) {
  // Somebody who is not a member, has already registered or has no address ends in the same
  // `NOT_FOUND`, so the answer does not tell which it was.
  const person = accesses(c).first({ ...scope, userId }) && users(c).get(userId);
  const email = person && !person.registered_at && primaryEmailOf(c, userId);
  if (!email) throw new Refusal('NOT_FOUND');
  if (!mailInvitation(c, email, [scope])) throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.INVITED_TOO_OFTEN');
  return publicUser(c, person);
}

function invite(c: Request, scope: Scope) {
  // Read on its own first, because it decides between two kinds of request: with a `userId` the
  // mail is repeated and the other fields are ignored, without one an address is required.
  const { userId } = checked(c.uncheckedBody, { userId: optional(integer) });
  if (userId !== undefined) return inviteAgain(c, scope, userId);
  const shape = { name: nullable(text(100)), email: text(), roleId: nullable(filledText()) };
  const { name, email, roleId } = checked(c.uncheckedBody, shape);
  // The access belongs to one person, so the list of users holds just the invited one. An address
  // that is already in keeps its role unless the request names another.
  return withHolders(c, letIn(c, scope, { userId: invitePerson(c, scope, name, email).id }, roleId)).users[0]!;
}

function changeRole(c: Request, scope: Scope, accessAllId: string) {
  // Looked up within the scope, so an access of another list or workspace cannot be changed
  // through this path.
  const access = accesses(c).get(accessAllId, scope);
  const roleId = assignableRole(scope, checked(c.uncheckedBody, { roleId: text() }).roleId);
  if (isOwnerRole(access.roleId)) throw new Refusal('BAD_REQUEST', 'REFUSALS.OWNER_KEEPS_ROLE');
  return { access: setRoleOf(c, scope, holderOf(access), roleId) };
}

/** Everybody may leave. */
function requireRightToRemove(c: UserChange, scope: Scope, userId: number | null) {
  // Removing one's own access needs no further right. A group's access has `userId` null, which
  // never equals the caller, so removing it needs the right even for the group's members.
  if (userId === c.user.id) return;
  if ('listId' in scope) requireList(c, scope.listId, 'deprecateListAccesses');
  else requireWorkspace(c, scope.workspaceId, 'deprecateWorkspaceAccesses');
}

function remove(c: UserChange, access: Access) {
  // The right is checked first, so somebody without it learns nothing about who the owner is. An
  // owner who wants to leave passes this check and is stopped by the next.
  requireRightToRemove(c, scopeOf(access), access.userId);
  if (isOwnerRole(access.roleId)) throw new Refusal('BAD_REQUEST', 'REFUSALS.OWNER_STAYS');
  return { access: removeAccess(c, access) };
}

export const accessRoutes = [
  route('GET lists/:listAllId/accesses', c => members(c, { listId: c.list.id })),
  route('POST lists/:listAllId/accesses', c => share(c, { listId: c.list.id })),
  route('POST lists/:listAllId/invites', c => invite(c, { listId: c.list.id })),
  route('PUT lists/:listAllId/accesses/:accessAllId', c => changeRole(c, { listId: c.list.id }, c.params.accessAllId)),
  route('DELETE lists/:listAllId/accesses/:accessAllId', c =>
    remove(c, accesses(c).get(c.params.accessAllId, { listId: c.list.id })),
  ),

  route('GET workspaces/:workspaceAllId/accesses', c => members(c, { workspaceId: c.workspace.id })),
  route('POST workspaces/:workspaceAllId/accesses', c => share(c, { workspaceId: c.workspace.id })),
  route('POST workspaces/:workspaceAllId/invites', c => invite(c, { workspaceId: c.workspace.id })),
  route('PUT workspaces/:workspaceAllId/accesses/:accessAllId', c =>
    changeRole(c, { workspaceId: c.workspace.id }, c.params.accessAllId),
  ),
  route('DELETE workspaces/:workspaceAllId/accesses/:accessAllId', c =>
    remove(c, accesses(c).get(c.params.accessAllId, { workspaceId: c.workspace.id })),
  ),

  // The lists that the person owns stay theirs.
  route('DELETE workspaces/:workspaceAllId/users/:userAllId', c => {
    const scope = { workspaceId: c.workspace.id };
    const userId = users(c).get(c.params.userAllId).id;
    requireRightToRemove(c, scope, userId);
    // A role on a list stands apart from the one on its workspace, so the ids of the lists are
    // needed to find those accesses too.
    const listId = lists(c)
      .all(scope)
      .map(list => list.id);
    // Owned lists are skipped and not refused, so owning one does not keep a person from being
    // removed from the workspace.
    for (const access of accesses(c).all({ userId, listId })) if (!isOwnerRole(access.roleId)) removeAccess(c, access);
    // Goes through `remove`, so the owner of the workspace is refused here.
    for (const access of accesses(c).all({ ...scope, userId })) remove(c, access);
  }),

  onRepeatedAnswer((c, record) => {
    const access = accesses(c).find(record.uuid);
    const wasTaken = 'deprecated_at' in record && record.deprecated_at !== null;
    // Gives null when the record is an access that was in force but can no longer be found. A
    // record that already reports a removal is expected to be gone, so for it, as for records of
    // other kinds, the plain result of the search is returned.
    return !access && 'accessType' in record && !wasTaken ? null : access;
  }),
];
