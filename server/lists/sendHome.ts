import { defaultApp } from '@/shared/constants/apps';
import { listVisibilityTypes } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { type Change, change } from '../core/change';
import { onStart } from '../core/lifetime';
import { accesses } from '../sharing/rights';
import { homeFolder } from './homeFolder';
import { nextSortOrder, updateLists } from './listChanges';
import { lists } from './tables';

/** What changes in a list that moves to its owner's default folder. Others who are in there were not invited to it. */
export function placeAtHome(c: Change, list: List): Partial<List> {
  const { id: workspaceId } = homeFolder(c, list.created_by);
  const isShared = accesses(c)
    .all({ workspaceId })
    .some(access => access.userId !== list.created_by);
  const visibility = isShared ? listVisibilityTypes.LIST_MEMBERS : list.visibility;
  return { workspaceId, visibility, sortOrder: nextSortOrder(c, workspaceId) };
}

export const sendHome = (c: Change, moving: readonly List[]): List[] =>
  updateLists(
    c,
    moving.map(list => [list, placeAtHome(c, list)]),
  );

/** Earlier versions deleted a folder with other people's lists in it, and no screen led back to them. */
export const bringLostListsHome = onStart(server => {
  const lost = lists(server).select(
    `JOIN workspaces ON workspaces.id = workspaceId
      WHERE workspaces.deprecated_at IS NOT NULL AND workspaces.created_by != lists.created_by ORDER BY lists.id`,
  );
  if (!lost.length) return;
  try {
    change(server, { user: null, appType: defaultApp.type }, c => sendHome(c, lost));
  } catch (error) {
    console.error(error);
  }
});
