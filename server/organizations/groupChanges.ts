import { uniqBy } from 'es-toolkit';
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
  // Its members also lose what they reached through the groups that contain it.
  changingReach(c, usersOfGroup(c, id), () => groups(c).delete({ id }));
  announceGroups(c, containing);
  record(c, organizationId, 'REMOVED_GROUP_FROM_ORGANIZATION', { group }, by);
}

type Part = { userId: number } | { subgroupId: number };

const namesOf = (c: Change, part: Part) =>
  'userId' in part ? { user: users(c).get(part.userId) } : { subgroup: groups(c).get(part.subgroupId) };

const peopleIn = (c: Change, part: Part) => ('userId' in part ? [part.userId] : usersOfGroup(c, part.subgroupId));

const key = (part: Part) => Object.entries(part).join();

/** Those of `parts` that are, or are not, directly in the group. */
function partsOf(c: Change, group: GroupRow, parts: Part[], isInside: boolean): Part[] {
  const inside = new Set(
    groupMembers(c)
      .all({ groupId: group.id })
      .map(({ userId, subgroupId }) => key(userId ? { userId } : { subgroupId: subgroupId! })),
  );
  return uniqBy(parts, key).filter(part => inside.has(key(part)) === isInside);
}

function requireAddable(c: Change, { id, organizationId }: GroupRow, part: Part) {
  if ('userId' in part) return void members(c).get(part.userId, { organizationId });
  requireEditable(groups(c).get(part.subgroupId, { organizationId }));
  if (groupsWithin(c, part.subgroupId).includes(id)) throw new Refusal('BAD_REQUEST', 'REFUSALS.GROUP_IN_ITSELF');
}

/** Only members and groups of the same organization. Somebody who is in already stays in. */
export function addToGroup(c: Change, group: GroupRow, part: Part | Part[], by?: Source): void {
  requireEditable(group);
  const { id: groupId, organizationId } = group;
  const parts = [part].flat();
  for (const each of parts) requireAddable(c, group, each);
  const added = partsOf(c, group, parts, false);
  if (!added.length) return;
  const people = added.flatMap(each => peopleIn(c, each));
  changingReach(c, people, () => {
    for (const each of added) groupMembers(c).insert({ groupId, ...each });
  });
  announceGroups(c, around(c, group), people);
  for (const each of added) {
    const event = 'userId' in each ? 'ADDED_USER_TO_GROUP' : 'ADDED_SUBGROUP_TO_GROUP';
    record(c, organizationId, event, { group, ...namesOf(c, each) }, by);
  }
}

export function removeFromGroup(c: Change, group: GroupRow, part: Part | Part[], by?: Source): void {
  requireEditable(group);
  const removed = partsOf(c, group, [part].flat(), true);
  if (!removed.length) return;
  const people = removed.flatMap(each => peopleIn(c, each));
  changingReach(c, people, () => {
    for (const each of removed) groupMembers(c).delete({ groupId: group.id, ...each });
  });
  announceGroups(c, around(c, group));
  for (const each of removed) {
    const event = 'userId' in each ? 'REMOVED_USER_FROM_GROUP' : 'REMOVED_SUBGROUP_FROM_GROUP';
    record(c, group.organizationId, event, { group, ...namesOf(c, each) }, by);
  }
}
