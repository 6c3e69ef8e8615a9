import type { Entry } from '@/shared/records/entry';
import { firstIndexWhere } from '@/shared/firstIndexWhere';

export type GroupId = string | number | null;

export interface EntryGroup {
  id: GroupId;
  /** Null for a group without a title row. */
  title: string | null;
  listEntries: readonly Entry[];
}

/**
 * Divides sorted entries into groups. It searches for the places where the group changes, and so looks at few entries.
 */
export function groupEntries(
  listEntries: readonly Entry[],
  groupBy: (listEntry: Entry) => GroupId,
  titleOf: (groupId: GroupId, listEntry: Entry) => string | null,
): EntryGroup[] {
  const groups: EntryGroup[] = [];
  for (let start = 0; start < listEntries.length;) {
    const first = listEntries[start]!;
    const id = groupBy(first);
    const end = firstIndexWhere(listEntries, entry => groupBy(entry) !== id, start + 1);
    groups.push({ id, title: titleOf(id, first), listEntries: listEntries.slice(start, end) });
    start = end;
  }
  return groups;
}
