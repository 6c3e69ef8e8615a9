import type { UserTagAssignment } from '@/shared/records/userTag';
import type { Change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { table } from '../core/table';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { mayInList } from '../sharing/rights';

export const tagAssignments = table<UserTagAssignment & { id: number }>('tagAssignments');

type Tagged = { id: number; listId: number };

/** One record per person and entry, which stays when its last tag goes. */
export function changeTags(
  c: Change,
  userId: number,
  entry: Tagged,
  edit: (tagIds: number[]) => number[],
): UserTagAssignment {
  const held = tagAssignments(c).first({ userId, listEntryId: entry.id });
  const tagIds = [...new Set(edit(held?.tagIds ?? []))];
  const assignment = held
    ? tagAssignments(c).update(held.id, { tagIds })
    : tagAssignments(c).insert({ userId, listId: entry.listId, listEntryId: entry.id, tagIds });
  userChanges.mark(c, userId, 'userTagAssignments', assignment.updated_at);
  if (mayInList(c, userId, lists(c).get(entry.listId), 'getListEntries'))
    pushToUsers(c, [userId], { modelName: 'tagAssignments', action: 'update', data: [assignment] });
  return assignment;
}

/** Takes the tags off these entries; without `tagId` all of them. Returns the records that changed. */
export const untag = (c: Change, assignments: UserTagAssignment[], tagId?: number): UserTagAssignment[] =>
  assignments.flatMap(({ userId, listId, listEntryId, tagIds }) => {
    const kept = tagId === undefined ? [] : tagIds.filter(id => id !== tagId);
    return kept.length < tagIds.length ? [changeTags(c, userId, { id: listEntryId, listId }, () => kept)] : [];
  });
