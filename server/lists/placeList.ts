/*
 * Keeps the lists of a folder in order and tells the members of each list whose number changes.
 */
import type { List } from '@/shared/records/list';
import type { Change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { membersOfList } from '../sharing/rights';
import { pushList } from './pushList';
import { lists } from './tables';

export const liveLists = (c: Change, workspaceId: number) =>
  lists(c).all({ workspaceId, deprecated_at: null }, 'sortOrder, id');

/** Puts the list below its anchor, or first if that is -1 or gone, and numbers its workspace's lists from 1. */
export function placeList(c: Change, moved: List, beforeAnchorId: number): List {
  const order = liveLists(c, moved.workspaceId).filter(list => list.id !== moved.id);
  // A missing anchor gives -1 and so place 0. In A, B, C with anchor B, index 1 becomes place 2,
  // right below B.
  const place = order.findIndex(list => list.id === beforeAnchorId) + 1;
  for (const [index, list] of order.toSpliced(place, 0, moved).entries()) {
    if (list.sortOrder === index + 1) continue;
    const data = lists(c).update(list.id, { sortOrder: index + 1 });
    userChanges.mark(c, membersOfList(c, data), 'lists', data.updated_at);
    // The moved list gets its own 'sort' push after the loop, even if its number stayed the same.
    if (list !== moved) pushList(c, membersOfList(c, data), 'update', data);
  }
  const data = lists(c).get(moved.id);
  pushList(c, membersOfList(c, data), 'sort', data, { beforeAnchorId, sortData: { beforeAnchorId } });
  return data;
}
