/*
 * Serves reading, editing, publishing, moving, trashing and deleting lists. Handlers find the list
 * that the path names in `c.list`, and most changes go through `updateList`, so that publishing
 * and trashing are just new values in the record. A set `deprecated_at` means that the list is in
 * the trash, and only from there can it be deleted for good. The GET routes answer through
 * `listAsSeenBy`, which gets no user id when an open route is called by a guest.
 */
import { elementCategories } from '@/shared/constants/elementCategories';
import { listVisibilityTypes } from '@/shared/constants/resources';
import { viewTypes } from '@/shared/constants/viewTypes';
import { listChangesToStore } from '@/shared/edits/changesToStore';
import { Refusal } from '../core/Refusal';
import { color, filledText, integer, mergeBaseOf, nullable, oneOf, optional, record, text } from '../core/shapes';
import { stamp } from '../core/stamp';
import { withinSettings, withinSize } from '../core/withinSize';
import { openRoute, route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { listsOf, requireWorkspace, roleInList, roleInWorkspace } from '../sharing/rights';
import { checkAddonSettings } from './checkAddonSettings';
import { listAsSeenBy } from './listAsSeenBy';
import { deleteList, nextSortOrder, updateList } from './listChanges';
import { placeList } from './placeList';
import { isInbox } from './resourceTags';
import { bringLostListsHome, placeAtHome } from './sendHome';
import { lists, workspaces } from './tables';

/**
 * A `nullable` value can be cleared with null, while one that is just `optional` can be left out
 * but not emptied that way.
 */
const listShape = {
  name: optional(filledText()),
  description: nullable(text()),
  iconClassNames: nullable(text(255)),
  iconColor: nullable(color),
  iconBackgroundColor: nullable(color),
  itemName: nullable(text(255)),
  itemNamePlural: nullable(text(255)),
  defaultViewModus: optional(oneOf(Object.values(viewTypes))),
  settings: optional(record),
  mergeBase: mergeBaseOf('settings'),
};

export const listRoutes = [
  openRoute('GET elementcategories', () => [...elementCategories]),
  route('GET users/me/lists', c => listsOf(c, c.user.id).map(list => listAsSeenBy(c, c.user.id, list))),
  openRoute('GET lists/:listAllId', c => listAsSeenBy(c, c.user?.id, c.list)),
  route('PUT lists/:listAllId', c => {
    const edit = c.body(listShape);
    // Once before they are merged, which takes longest.
    withinSettings(edit.settings, c.list.settings);
    const changes = withinSize(listChangesToStore(c.list, edit));
    // Merging can make the settings larger than what was sent, so they are measured again. The
    // add-ons too are checked as they will be stored.
    withinSettings(changes.settings, c.list.settings);
    checkAddonSettings(c.list.settings, changes.settings);
    return updateList(c, c.list, changes);
  }),

  route('PUT lists/:listAllId/visibility', c =>
    updateList(c, c.list, c.body({ visibility: oneOf(Object.values(listVisibilityTypes)) })),
  ),
  route('PUT lists/:listAllId/publish', c => updateList(c, c.list, { isPublic: true })),
  route('PUT lists/:listAllId/unpublish', c => updateList(c, c.list, { isPublic: false })),

  route('PUT lists/:listAllId/move/:targetWorkspaceAllId', c => {
    // Left out, it keeps the list last in its new folder. Null puts the list first, as -1 does.
    const { beforeAnchorId } = c.body({ beforeAnchorId: nullable(integer) });
    const { id: workspaceId } = requireWorkspace(c, c.params.targetWorkspaceAllId, 'createListsInWorkspace');
    if (isInbox(c.list)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_STAYS');
    // The new folder must be stored first, because `placeList` sorts among the lists of the folder
    // that its argument names.
    const list = updateList(c, c.list, { workspaceId, sortOrder: nextSortOrder(c, workspaceId) });
    return beforeAnchorId === undefined ? list : placeList(c, list, beforeAnchorId ?? -1);
  }),

  route('DELETE lists/:listAllId', c => {
    if (isInbox(c.list)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_IS_NEEDED');
    return updateList(c, c.list, { deprecated_at: stamp(c) });
  }),

  route('PUT deprecated-lists/:listAllId/restore', c => {
    // A repeated request finds nothing to restore, so it changes nothing and still gets the list.
    if (!c.list.deprecated_at) return c.list;
    // A folder that is itself in the trash does not count. If the folder is there, `false` is
    // spread below, which adds nothing to the change.
    const isFolderThere = workspaces(c).find(c.list.workspaceId, { deprecated_at: null });
    return updateList(c, c.list, { deprecated_at: null, ...(!isFolderThere && placeAtHome(c, c.list)) });
  }),

  route('DELETE deprecated-lists/:listAllId', c => {
    if (!c.list.deprecated_at) throw new Refusal('BAD_REQUEST', 'Only a list in the trash can be deleted for good.');
    deleteList(c, c.list);
    return c.list;
  }),

  bringLostListsHome,

  onRepeatedAnswer((c, answered) => {
    // The record is read anew, since it may have changed after the first answer. A role is
    // required even if the list is published. Null means that the record is gone or closed to the
    // user by now, undefined that the answer was neither a list nor a folder.
    if ('isBuilding' in answered) {
      const list = lists(c).find(answered.uuid);
      return list && roleInList(c, c.user.id, list) ? listAsSeenBy(c, c.user.id, list) : null;
    }
    if (!('isDefault' in answered)) return undefined;
    const workspace = workspaces(c).find(answered.uuid);
    return workspace && roleInWorkspace(c, c.user.id, workspace.id) ? workspace : null;
  }),
];
