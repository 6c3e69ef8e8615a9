import { roles } from '@/shared/constants/roles';
import type { Access, OrganizationGroup } from '@/shared/records/access';
import type { PublicUser } from '@/shared/records/user';
import type { PeopleObjects } from './peopleObjects';

/** A user with the access that counts for them. */
export interface Member extends PublicUser {
  access: Access;
}

const strengthOf = (access: Access) => roles[access.roleId].permissions.length;

/** The users of a group and of its subgroups at any depth. Groups that contain each other are each visited once. */
function userIdsOf(groupId: number, groups: Map<number, OrganizationGroup>): number[] {
  const reached = new Set([groupId]);
  for (const id of reached) groups.get(id)?.subgroupIds.forEach(subgroupId => reached.add(subgroupId));
  return Array.from(reached).flatMap(id => groups.get(id)?.userIds ?? []);
}

/**
 * The users whom the accesses reach. Of two accesses for one holder the later counts; a user's own access wins over
 * those of their groups, and among groups the role with most permissions, then the lowest group id.
 */
export async function resolveUsersForAccesses(people: PeopleObjects, accesses: Access[]): Promise<Member[]> {
  const ofUsers = new Map<number, Access>();
  const ofGroups = new Map<number, Access>();
  for (const access of accesses) {
    if (access.userId) ofUsers.set(access.userId, access);
    else if (access.groupId) ofGroups.set(access.groupId, access);
  }

  const throughGroups = new Map<number, Access>();
  if (ofGroups.size > 0) {
    const groups = new Map((await people.groups().load()).map(group => [group.id, group]));
    for (const [groupId, access] of Array.from(ofGroups).sort(([a], [b]) => a - b)) {
      for (const userId of userIdsOf(groupId, groups)) {
        const held = throughGroups.get(userId);
        if (!held || strengthOf(access) > strengthOf(held)) throughGroups.set(userId, access);
      }
    }
  }

  return (await people.users().load()).flatMap(user => {
    const access = ofUsers.get(user.id) ?? throughGroups.get(user.id);
    return access ? [{ ...user, access }] : [];
  });
}
