import { users } from '../accounts/users';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { announceGroups, removeAccess, setRoleOf } from '../sharing/accessChanges';
import { changingReach } from '../sharing/reach';
import { accesses } from '../sharing/rights';
import { record, type Source } from './auditLog';
import { groupsWithin, usersOfGroup } from './groupReach';
import { type GroupRow, groupMembers, groups, members } from './tables';

interface NewGroup {
  name: string;
  externalId?: string | null;
  /** The source that brings the group, where there is no user. */
  by?: Source;
}

/** It starts with the least role in the organization. */
export function createGroup(c: Change, organizationId: number, { by, ...values }: NewGroup) {
  const group = groups(c).insert({ organizationId, ...values });
  const access = setRoleOf(c, { organizationId }, { groupId: group.id }, 'organizationEditor');
  record(c, organizationId, 'ADDED_GROUP_TO_ORGANIZATION', { group }, by);
  return { group, access };
}

function requireEditable(group: GroupRow) {
  if (group.isAllUsers) throw new Refusal('FORBIDDEN', 'REFUSALS.ALL_USERS_GROUP_STAYS');
}

/** The group, and those that contain it. */
const around = (c: Change, { id, organizationId }: GroupRow): number[] =>
  groups(c)
    .all({ organizationId })
    .flatMap(other => (groupsWithin(c, other.id).includes(id) ? [other.id] : []));

export function updateGroup(
  c: Change,
  group: GroupRow,
  changes: Partial<Pick<GroupRow, 'name' | 'description' | 'externalId'>>,
): GroupRow {
  requireEditable(group);
  const updated = groups(c).update(group.id, changes);
  announceGroups(c, around(c, group));
  return updated;
}

export function deleteGroup(c: Change, group: GroupRow, by?: Source): void {
  requireEditable(group);
  const { id, organizationId } = group;
  const containing = around(c, group).filter(other => other !== id);
  for (const access of accesses(c).all({ groupId: id })) removeAccess(c, access);
  // Some reached more through the groups around it.
  changingReach(c, usersOfGroup(c, id), () => groups(c).delete({ id }));
  announceGroups(c, containing);
  record(c, organizationId, 'REMOVED_GROUP_FROM_ORGANIZATION', { group }, by);
}

type Part = { userId: number } | { subgroupId: number };

const namesOf = (c: Change, part: Part) =>
  'userId' in part ? { user: users(c).get(part.userId) } : { subgroup: groups(c).get(part.subgroupId) };

const peopleIn = (c: Change, part: Part) => ('userId' in part ? [part.userId] : usersOfGroup(c, part.subgroupId));

/** Only members and groups of the same organization. Somebody who is in already stays in. */
export function addToGroup(c: Change, group: GroupRow, part: Part, by?: Source): void {
  requireEditable(group);
  const { id: groupId, organizationId } = group;
  if ('userId' in part) members(c).get(part.userId, { organizationId });
  else {
    requireEditable(groups(c).get(part.subgroupId, { organizationId }));
    if (groupsWithin(c, part.subgroupId).includes(groupId))
      throw new Refusal('BAD_REQUEST', 'REFUSALS.GROUP_IN_ITSELF');
  }
  if (groupMembers(c).count({ groupId, ...part })) return;
  const people = peopleIn(c, part);
  changingReach(c, people, () => groupMembers(c).insert({ groupId, ...part }));
  announceGroups(c, around(c, group), people);
  const event = 'userId' in part ? 'ADDED_USER_TO_GROUP' : 'ADDED_SUBGROUP_TO_GROUP';
  record(c, organizationId, event, { group, ...namesOf(c, part) }, by);
}

export function removeFromGroup(c: Change, group: GroupRow, part: Part, by?: Source): void {
  requireEditable(group);
  if (!groupMembers(c).count({ groupId: group.id, ...part })) return;
  changingReach(c, peopleIn(c, part), () => groupMembers(c).delete({ groupId: group.id, ...part }));
  announceGroups(c, around(c, group));
  const event = 'userId' in part ? 'REMOVED_USER_FROM_GROUP' : 'REMOVED_SUBGROUP_FROM_GROUP';
  record(c, group.organizationId, event, { group, ...namesOf(c, part) }, by);
}
