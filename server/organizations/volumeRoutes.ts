import { uniq } from 'es-toolkit';
import { apps } from '@/shared/constants/apps';
import type { AllId } from '@/shared/records/base';
import { belongsToTodos } from '@/shared/todoTags';
import { mailAcquisition } from '../accounts/accountMails';
import { redeemLink, requireLink } from '../accounts/mailLinks';
import { emails, primaryEmailOf, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { integer, optional, text } from '../core/shapes';
import { files } from '../files/files';
import { route } from '../http/route';
import { lists, workspaces } from '../lists/tables';
import { removeAccess } from '../sharing/accessChanges';
import { accesses, accessTo } from '../sharing/rights';
import { addMember } from './membership';
import { groupRecord } from './groupRecords';
import { groups, members, organizations } from './tables';

/** What is not in the trash, of all apps unless one is named. */
function volumeOf(c: Context, organizationId: number, appType?: string) {
  const isShown = appType === apps.todos.type ? belongsToTodos : () => true;
  const isLive = { deprecated_at: null };
  const folders = workspaces(c)
    .all({ organizationId, ...isLive })
    .filter(isShown);
  const held = lists(c)
    .all({ workspaceId: folders.map(({ id }) => id), ...isLive })
    .filter(isShown);
  const roles = [
    ...accesses(c).all({ workspaceId: folders.map(({ id }) => id) }),
    ...accesses(c).all({ listId: held.map(({ id }) => id) }),
  ];
  return { folders, lists: held, roles };
}

/** Somebody who has roles in the organization's folders or lists without belonging to it. */
function outsiderOf(c: UserChange & { organizationId: number }, userId: AllId) {
  const user = users(c).get(userId);
  const roles = volumeOf(c, c.organizationId).roles.filter(access => access.userId === user.id);
  if (!roles.length || members(c).find(user.id, { organizationId: c.organizationId })) throw new Refusal('NOT_FOUND');
  return { user, roles };
}

/** The link must have been sent to the caller, by this organization. */
function acquisitionLink(c: UserChange, organizationId: number, hash: string) {
  const link = requireLink(c, 'acquisition', hash);
  if (link.organizationId !== organizationId || emails(c).get(link.emailId).userId !== c.user.id)
    throw new Refusal('HASH_INVALID');
}

export const volumeRoutes = [
  route('GET organizations/:organizationId/volume-details', c => {
    const { organizationId } = c;
    const {
      folders,
      lists: held,
      roles,
    } = volumeOf(c, organizationId, c.query({ appType: optional(text(50)) }).appType);
    const ownIds = members(c)
      .all({ organizationId })
      .map(member => member.id);
    return {
      users: users(c)
        .all({ id: uniq([...ownIds, ...roles.flatMap(access => access.userId ?? [])]) })
        .map(({ id, fullname }) => ({ id, fullname })),
      minimalOrganizationUsers: ownIds.map(id => ({
        id,
        roleId: accessTo(c, id, { organizationId })?.roleId ?? null,
      })),
      minimalWorkspaces: folders.map(({ id, name }) => ({ id, name })),
      minimalLists: held.map(({ id, shortId, name, workspaceId }) => ({ id, shortId, name, workspaceId })),
      minimalAccesses: roles.map(({ id, accessType, userId, groupId, workspaceId, listId, roleId }) => ({
        id,
        accessType,
        userId,
        groupId,
        workspaceId,
        listId,
        roleId,
      })),
      groups: groups(c)
        .all({ organizationId })
        .map(group => groupRecord(c, group)),
      minimalFiles: files(c)
        .all({ listId: held.map(({ id }) => id), deprecated_at: null })
        .flatMap(({ id, uuid, shortId, fileName, size, listId, elementId, mimetype, provider }) =>
          listId && elementId ? [{ id, uuid, shortId, fileName, size, listId, elementId, mimetype, provider }] : [],
        ),
    };
  }),

  route('DELETE organizations/:organizationId/users/:userId/accesses', c => {
    const { roles } = outsiderOf(c, c.params.userId);
    if (roles.some(({ roleId }) => roleId === 'workspaceOwner' || roleId === 'listOwner'))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.OWNERS_STAY');
    for (const access of roles) removeAccess(c, access);
  }),

  route(
    'POST organizations/:organizationId/acquisition',
    c => {
      const { user } = outsiderOf(c, c.body({ userId: integer }).userId);
      if (!user.registered_at) throw new Refusal('BAD_REQUEST', 'REFUSALS.NO_ACCOUNT_YET');
      if (members(c).find(user.id)) throw new Refusal('BAD_REQUEST', 'REFUSALS.BELONGS_TO_OTHER_ORGANIZATION');
      mailAcquisition(c, organizations(c).get(c.organizationId), primaryEmailOf(c, user.id)!);
    },
    { isRateLimited: true },
  ),
  route('GET users/me/organization-acquisition/:acquiringOrganizationId/:hash', c => {
    const id = Number(c.params.acquiringOrganizationId);
    acquisitionLink(c, id, c.params.hash);
    return { organization: { id, name: organizations(c).get(id).name } };
  }),
  route('POST users/me/organization-acquisition/confirm', c => {
    const { hash, organizationId } = c.body({ hash: text(), organizationId: integer });
    acquisitionLink(c, organizationId, hash);
    redeemLink(c, 'acquisition', hash);
    addMember(c, organizationId, c.user.id);
  }),
];
