import { accessTypes } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import type { Change, UserChange } from '../core/change';
import { listChanges, userChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { checkRooms } from '../live/pushes';
import { changingReach } from '../sharing/reach';
import { accesses, membersOfList, membersOfWorkspace } from '../sharing/rights';
import { furnishList } from './furnishList';
import { pushClosing, pushList } from './pushList';
import { ownTag, templateOf } from './resourceTags';
import { lists } from './tables';

/** Also for moving, trashing and restoring. `before` is null for a new list, which has its fields by then. */
export const listChanged = event<{ list: List; before: List | null }>();

/** Just before a list is deleted for good, with all rows that refer to it by `ON DELETE CASCADE`. */
export const listDeleting = event<List>();

export function nextSortOrder(c: Context, workspaceId: number): number {
  const [highest] = c.db.column<number | null>('SELECT max(sortOrder) FROM lists WHERE workspaceId = ?', [workspaceId]);
  return Math.floor(highest ?? 0) + 1;
}

/**
 * Owned by the caller, last in its workspace, and unless `values` says otherwise tagged for the caller's app. `furnish`
 * makes its fields and views, before anybody learns of the list.
 */
export function createList(
  c: UserChange,
  values: Partial<List> & Pick<List, 'name' | 'workspaceId'>,
  furnish: (c: UserChange, list: List) => void = furnishList,
): List {
  const userId = c.user.id;
  const list = changingReach(c, [userId, ...membersOfWorkspace(c, values.workspaceId)], () => {
    const made = lists(c).insert({
      resourceTags: [ownTag(c, templateOf(c).listTag)],
      sortOrder: nextSortOrder(c, values.workspaceId),
      ...values,
      created_by: userId,
    });
    accesses(c).insert({ accessType: accessTypes.LIST, listId: made.id, userId, roleId: 'listOwner' });
    furnish(c, made);
    for (const kind of ['listElements', 'views', 'listAccesses'] as const) listChanges.mark(c, made.id, kind);
    return lists(c).get(made.id);
  });
  listChanged.emit(c, { list, before: null });
  return list;
}

const decidesWhoSeesIt = (changes: Partial<List>) =>
  ['workspaceId', 'visibility', 'deprecated_at'].some(key => key in changes);

/** Stores the changes and tells everybody who sees the lists, sees them now, or no longer does. */
export function updateLists(c: Change, wanted: readonly (readonly [List, Partial<List>])[]): List[] {
  const changed = wanted.map(([{ id }, changes]) => ({ before: lists(c).get(id), changes }));
  for (const { before, changes } of changed)
    if (before.isPublic && (changes.isPublic === false || changes.deprecated_at)) pushClosing(c, before);
  const concerned = changed
    .flatMap(({ before, changes }) => (decidesWhoSeesIt(changes) ? [before, { ...before, ...changes }] : []))
    .flatMap(list => (list.deprecated_at ? [] : membersOfList(c, list)));
  const store = () => changed.map(({ before, changes }) => ({ before, list: lists(c).update(before.id, changes) }));
  const stored = concerned.length ? changingReach(c, concerned, store) : store();
  for (const { before, list } of stored) {
    if (list.isPublic !== before.isPublic) checkRooms(c);
    if (!list.deprecated_at && !before.deprecated_at) {
      userChanges.mark(c, membersOfList(c, list), 'lists', list.updated_at);
      pushList(c, membersOfList(c, list), 'update', list);
    }
    listChanged.emit(c, { list, before });
  }
  return stored.map(({ list }) => list);
}

export const updateList = (c: Change, list: List, changes: Partial<List>): List =>
  updateLists(c, [[list, changes]])[0]!;

export function deleteList(c: Change, list: List): void {
  listDeleting.emit(c, list);
  changingReach(c, membersOfList(c, list), () => lists(c).delete({ id: list.id }));
}
