/*
 * Answers the requests about folders and the lists in them. `c.workspace` is the folder that the
 * path names. Routes made with `openRoute` also run without a signed-in user, so they decide
 * themselves what a guest gets to see. Writing is left to the functions for folder and list
 * changes.
 */
import type { List } from '@/shared/records/list';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, integer, nullable, optional, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { openRoute, route } from '../http/route';
import { requireRightToMakeFolders } from '../organizations/belongings';
import { changingReach, reachOf } from '../sharing/reach';
import { knowsWorkspace, mayInList, membersOfWorkspace, roleInList } from '../sharing/rights';
import { listAsSeenBy } from './listAsSeenBy';
import { createList, updateList, updateLists } from './listChanges';
import { listOfEarlierTry, workspaceOfEarlierTry } from './madeByEarlierTry';
import { liveLists, placeList } from './placeList';
import { isDefaultFolder } from './resourceTags';
import { placeAtHome } from './sendHome';
import { lists } from './tables';
import { createWorkspace, updateWorkspace } from './workspaceChanges';

/**
 * A guest has no id here and gets published lists at most. Each list is then shaped for its
 * reader.
 */
const visibleLists = (c: Change, workspaceId: number) =>
  liveLists(c, workspaceId)
    .filter(list => mayInList(c, c.user?.id, list, 'getList', { orPublished: true }))
    .map(list => listAsSeenBy(c, c.user?.id, list));

const newResource = { name: filledText(), uuid: optional(uuid) };

export const workspaceRoutes = [
  route('GET users/me/workspacesWithLists', c => reachOf(c, c.user.id).workspaces),
  route('POST workspaces', c => {
    const body = c.body(newResource);
    // A repeated request with the same uuid finds the folder of the first try and only renames it,
    // so no second one is made. This comes before the check of the right, which a repeat does not
    // need.
    const made = workspaceOfEarlierTry(c, body.uuid);
    if (made) return updateWorkspace(c, made, { name: body.name });
    requireRightToMakeFolders(c);
    return createWorkspace(c, body);
  }),
  openRoute('GET workspaces/:workspaceAllId', c =>
    c.user && knowsWorkspace(c, c.user.id, c.workspace.id) ? c.workspace : { ...c.workspace, description: null },
  ),

  route('PUT workspaces/:workspaceAllId', c =>
    updateWorkspace(c, c.workspace, c.body({ name: optional(filledText()), description: nullable(text()) })),
  ),

  route('DELETE workspaces/:workspaceAllId', c => {
    if (isDefaultFolder(c.workspace)) throw new Refusal('BAD_REQUEST', 'REFUSALS.DEFAULT_FOLDER_IS_NEEDED');
    // Measured by who made the folder, not by who sends the request.
    const isOwn = (list: List) => list.created_by === c.workspace.created_by;
    // Skips only the owner's lists that are deleted already, which keep their earlier time. Other
    // people's lists leave even when deleted, or their archive would lose them: Ann's Rent gets a
    // stamp, while Bob's deleted Old moves to his default folder.
    const leaving = lists(c)
      .all({ workspaceId: c.workspace.id })
      .filter(list => !isOwn(list) || !list.deprecated_at);
    updateLists(
      c,
      leaving.map(list => [list, isOwn(list) ? { deprecated_at: stamp(c) } : placeAtHome(c, list)]),
    );
    // The members are read before the callback runs, so they are those from before the deletion.
    return changingReach(c, membersOfWorkspace(c, c.workspace.id), () =>
      updateWorkspace(c, c.workspace, { deprecated_at: stamp(c) }),
    );
  }),

  openRoute('GET workspaces/:workspaceAllId/lists', c => visibleLists(c, c.workspace.id)),

  route('GET workspaces/:workspaceAllId/deprecated-lists', c =>
    lists(c)
      .select('WHERE workspaceId = ? AND deprecated_at IS NOT NULL ORDER BY deprecated_at DESC', [c.workspace.id])
      .filter(list => roleInList(c, c.user.id, list))
      .map(list => listAsSeenBy(c, c.user.id, list)),
  ),

  route('POST workspaces/:workspaceAllId/lists', c => {
    const body = c.body(newResource);
    const made = listOfEarlierTry(c, body.uuid);
    return made ? updateList(c, made, { name: body.name }) : createList(c, { ...body, workspaceId: c.workspace.id });
  }),

  route('PUT workspaces/:workspaceAllId/lists/sort', c => {
    const { toSortId, beforeAnchorId } = c.body({ toSortId: integer, beforeAnchorId: nullable(integer) });
    // Searched among the visible lists, so a list of another folder and one hidden from the caller
    // are refused alike.
    const moved = visibleLists(c, c.workspace.id).find(list => list.id === toSortId);
    if (!moved) throw new Refusal('NOT_FOUND');
    // Null, for no anchor, is passed on as -1.
    placeList(c, moved, beforeAnchorId ?? -1);
    return visibleLists(c, c.workspace.id);
  }),
];
