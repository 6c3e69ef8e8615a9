import { groupBy, uniq } from 'es-toolkit';
import { calledWithOwner, nameWithOwner } from '@/lists/data/calledWithOwner';
import { roles, type RoleId } from '@/shared/constants/roles';
import type { OrganizationVolume } from '@/shared/records/access';

interface Held {
  /** The id of the access. */
  id: number;
  name: string;
  isOwner: boolean;
}

export interface PersonInVolume {
  id: number;
  fullname: string;
  /** An outsider has a role in folders or lists only. */
  isMember: boolean;
  roleId: RoleId | null;
  groups: OrganizationVolume['groups'];
  workspaces: Held[];
  lists: Held[];
  /** Owners cannot be removed. */
  isOwner: boolean;
}

export function peopleOf(volume: OrganizationVolume): PersonInVolume[] {
  const roleIds = new Map(volume.minimalOrganizationUsers.map(({ id, roleId }) => [id, roleId]));
  const accesses = groupBy(volume.minimalAccesses, ({ userId }) => userId ?? 0);
  const names = {
    Workspace: new Map(volume.minimalWorkspaces.map(({ id, name }) => [id, name])),
    List: new Map(volume.minimalLists.map(({ id, name }) => [id, name])),
  };

  return volume.users.map(({ id, fullname }) => {
    const own = accesses[id] ?? [];
    const held = (type: keyof typeof names) =>
      own.flatMap(({ id, accessType, workspaceId, listId, roleId }) => {
        const name = accessType === type && names[type].get((type === 'List' ? listId : workspaceId)!);
        return name ? [{ id, name, isOwner: roleId === 'workspaceOwner' || roleId === 'listOwner' }] : [];
      });
    const [workspaces, lists] = [held('Workspace'), held('List')];
    const roleId = roleIds.get(id) ?? null;
    return {
      id,
      fullname,
      isMember: roleIds.has(id),
      roleId: roleId && roleId in roles ? roleId : null,
      groups: volume.groups.filter(({ userIds }) => userIds.includes(id)),
      workspaces,
      lists,
      isOwner: [...workspaces, ...lists].some(each => each.isOwner),
    };
  });
}

export interface FolderInVolume {
  id: number;
  name: string;
  lists: string[];
  /** Undefined for people whom the answer does not name. */
  members: (string | undefined)[];
  groups: OrganizationVolume['groups'];
}

function foldersCalledWithOwner({ minimalWorkspaces, minimalAccesses }: OrganizationVolume, readerId: number) {
  const accesses = groupBy(minimalAccesses, ({ workspaceId }) => workspaceId ?? 0);
  const folders = minimalWorkspaces.map(folder => ({
    ...folder,
    created_by: accesses[folder.id]?.find(({ roleId }) => roleId === 'workspaceOwner')?.userId ?? readerId,
  }));
  return calledWithOwner(folders, readerId, id => !!accesses[id]?.some(({ userId }) => userId === readerId));
}

export function foldersOf(volume: OrganizationVolume, readerId: number): FolderInVolume[] {
  const fullnames = new Map(volume.users.map(({ id, fullname }) => [id, fullname]));
  const owners = new Map(
    foldersCalledWithOwner(volume, readerId).map(({ id, created_by }) => [id, fullnames.get(created_by)]),
  );
  return volume.minimalWorkspaces.map(({ id, name }) => {
    const lists = volume.minimalLists.filter(({ workspaceId }) => workspaceId === id);
    const listIds = new Set(lists.map(list => list.id));
    const accesses = volume.minimalAccesses.filter(access =>
      access.accessType === 'List' ? listIds.has(access.listId!) : access.workspaceId === id,
    );
    const groupIds = uniq(accesses.flatMap(({ groupId }) => groupId ?? []));
    return {
      id,
      name: nameWithOwner(name, owners.get(id)),
      lists: lists.map(list => list.name),
      members: uniq(accesses.flatMap(({ userId }) => userId ?? [])).map(userId => fullnames.get(userId)),
      groups: groupIds.flatMap(groupId => volume.groups.find(group => group.id === groupId) ?? []),
    };
  });
}
