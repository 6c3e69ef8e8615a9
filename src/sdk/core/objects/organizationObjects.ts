import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { sortGroupsByRole } from '@/shared/sortByRole';
import { newestOnly } from '@/shared/newestOnly';
import type { Access, OrganizationGroup } from '@/shared/records/access';
import type { ById } from '../protocol/resources';
import { builders } from './builders';
import type { PeopleObjects } from './peopleObjects';
import type { Reads } from './Reads';

type InOrganization = { organizationId: number };

/** A group with the role of its access to the organization. */
export type GroupWithRole = OrganizationGroup & Pick<Access, 'roleId'>;

export function organizationObjects({ loaders, makeSubscribe }: Reads, { users, groups, group }: PeopleObjects) {
  const organizationAccesses = ({ organizationId }: InOrganization) => ({
    ...loaders('ACCESSES_PER_ORGANIZATION', { organizationId }, 'load'),
    subscribe: makeSubscribe('ACCESSES_PER_ORGANIZATION', { organizationId }, event => event.accesses),
    ...builders(
      { organizationId },
      {
        create: 'CREATE_ORGANIZATION_ACCESS',
        update: 'UPDATE_ORGANIZATION_ACCESS',
        delete: 'DELETE_ORGANIZATION_ACCESS',
      },
    ),
  });

  function organizationGroups({ organizationId }: InOrganization) {
    const accesses = organizationAccesses({ organizationId });

    async function load(): Promise<GroupWithRole[]> {
      const ofGroups = (await accesses.load()).filter(access => access.groupId);
      if (ofGroups.length === 0) return [];
      const roleIds = new Map(ofGroups.map(access => [access.groupId, access.roleId]));
      return sortGroupsByRole(
        (await groups().load()).flatMap(known => {
          const roleId = roleIds.get(known.id);
          return roleId ? [{ ...known, roleId }] : [];
        }),
      );
    }

    /** Changes that arrive together cause one reload. */
    function subscribe(callback: (groups: GroupWithRole[]) => void) {
      const begin = newestOnly();
      function reloadSoon() {
        const isNewest = begin();
        setTimeout(() => {
          if (isNewest())
            load()
              .then(loaded => isNewest() && callback(loaded))
              .catch(console.error);
        });
      }
      const ends = [groups().subscribe(reloadSoon), accesses.subscribe(reloadSoon)];
      return () => {
        begin();
        ends.forEach(end => end());
      };
    }

    return { load, subscribe, ...builders({ organizationId }, { createGroup: 'CREATE_GROUP' }) };
  }

  function organizationGroup({ id, organizationId }: ById & InOrganization) {
    async function load(): Promise<GroupWithRole> {
      const accesses = await organizationAccesses({ organizationId }).load();
      const access = accesses.find(each => each.groupId === id && each.organizationId === organizationId);
      if (!access) throw VoxnikErrorCodes.NOT_FOUND;
      return { ...(await group({ id }).load()), roleId: access.roleId };
    }

    return {
      load,
      loadUsers: async () => users().loadByIds((await load()).userIds),
      loadSubgroups: async () => groups().loadByIds((await load()).subgroupIds),
      ...builders(
        { id, organizationId },
        {
          update: 'UPDATE_GROUP',
          delete: 'DELETE_GROUP',
          addUser: 'ADD_GROUP_USER',
          removeUser: 'REMOVE_GROUP_USER',
          addSubgroup: 'ADD_GROUP_SUBGROUP',
          removeSubgroup: 'REMOVE_GROUP_SUBGROUP',
        },
      ),
    };
  }

  return {
    organization: ({ id }: ById) => loaders('ORGANIZATION', { id }, 'loadActivities'),
    organizationAccesses,
    organizationGroups,
    organizationGroup,
    organizationUser: ({ id, organizationId }: ById & InOrganization) => ({
      loadGroups: async () =>
        (await organizationGroups({ organizationId }).load()).filter(each => each.userIds.includes(id)),
    }),
  };
}
