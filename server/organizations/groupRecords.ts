/*
 * Builds the records that the routes return for groups, each joined with the ids of its direct
 * members.
 */
import type { OrganizationGroup } from '@/shared/records/access';
import type { Context } from '../core/Context';
import { type GroupRow, groupMembers, groups } from './tables';

export function groupRecord(c: Context, { id, name, description, isAllUsers }: GroupRow): OrganizationGroup {
  // Direct entries alone: whoever is in a subgroup appears in the subgroup's record, not in this
  // one.
  const inside = groupMembers(c).all({ groupId: id });
  return {
    id,
    name,
    description,
    isAllUsers,
    userIds: inside.flatMap(member => member.userId ?? []),
    subgroupIds: inside.flatMap(member => member.subgroupId ?? []),
  };
}

export const groupRecords = (c: Context, ids: readonly number[]): OrganizationGroup[] =>
  ids.length
    ? groups(c)
        .all({ id: ids })
        .map(group => groupRecord(c, group))
    : [];
