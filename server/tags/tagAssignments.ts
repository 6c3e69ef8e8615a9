/*
 * Keeps which tags a person has put on which entry, and tells that person's devices when this
 * changes. `changeTags` handles one entry and `untag` many; both work out a new `tagIds` array,
 * store it within the given change and end in `announce`, which marks the change time and pushes
 * the records.
 */
import { groupBy } from 'es-toolkit';
import type { UserTagAssignment } from '@/shared/records/userTag';
import type { Change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { table } from '../core/table';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { mayInList } from '../sharing/rights';

type Assignment = UserTagAssignment & { id: number };

export const tagAssignments = table<Assignment>('tagAssignments');

type Tagged = { id: number; listId: number };

function announce(c: Change, userId: number, changed: Assignment[]) {
  // `changed` must not be empty, as its last record gives the time. The mark is set even when the
  // filter below leaves nothing to push.
  userChanges.mark(c, userId, 'userTagAssignments', changed.at(-1)!.updated_at);
  const data = changed.filter(({ listId }) => mayInList(c, userId, lists(c).get(listId), 'getListEntries'));
  if (data.length) pushToUsers(c, [userId], { modelName: 'tagAssignments', action: 'update', data });
}

/** One record per person and entry, which stays when its last tag goes. */
export function changeTags(
  c: Change,
  userId: number,
  entry: Tagged,
  edit: (tagIds: number[]) => number[],
): UserTagAssignment {
  const held = tagAssignments(c).first({ userId, listEntryId: entry.id });
  // The set drops repeated ids and keeps their first places: [4, 7, 4] is stored as [4, 7].
  const tagIds = [...new Set(edit(held?.tagIds ?? []))];
  const assignment = held
    ? tagAssignments(c).update(held.id, { tagIds })
    : tagAssignments(c).insert({ userId, listId: entry.listId, listEntryId: entry.id, tagIds });
  announce(c, userId, [assignment]);
  return assignment;
}

/** Takes these tags off the entries; without `gone` all of them. Returns the records that changed. */
export function untag(c: Change, assignments: Assignment[], gone?: ReadonlySet<number>): UserTagAssignment[] {
  const changed = assignments.flatMap(({ id, tagIds }) => {
    const kept = gone ? tagIds.filter(tagId => !gone.has(tagId)) : [];
    // Records that lose nothing are neither written nor announced: [4, 7] without 9 stays as it
    // is, and so does an empty one.
    return kept.length < tagIds.length ? [tagAssignments(c).update(id, { tagIds: kept })] : [];
  });
  for (const own of Object.values(groupBy(changed, ({ userId }) => userId))) announce(c, own[0]!.userId, own);
  return changed;
}
