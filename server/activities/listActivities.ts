/*
 * Records what happens to workspaces, fields and lists, through one listener for each of their
 * change events. All three share `happeningsOf` for creation, trashing, restoring and renaming,
 * and add what is special to them: a field's type, a list's publishing and its move to another
 * workspace. A field's activities are filed under the list that it belongs to.
 */
import { activityTypes } from '@/shared/constants/activityTypes';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { List, Workspace } from '@/shared/records/list';
import { fieldChanged } from '../fields/announceFields';
import { schemaOf } from '../fields/schemaOf';
import { listChanged } from '../lists/listChanges';
import { workspaces } from '../lists/tables';
import { workspaceChanged } from '../lists/workspaceChanges';
import { type Happening, recordActivities } from './recordActivity';

const { TYPE } = activityTypes;

type Named = Pick<List & Workspace, 'name' | 'deprecated_at'>;

/** The creation, trashing, restoring or renaming of a workspace, list or field. */
function happeningsOf(after: Named, before: Named | null): Happening[] {
  if (!before) return [{ type: TYPE.CREATED_AT }];
  // Trashing or restoring hides a renaming made in the same change, as the function returns before
  // names are compared.
  if (!before.deprecated_at !== !after.deprecated_at)
    return [{ type: after.deprecated_at ? TYPE.DEPRECATED_AT : TYPE.RESTORED_AT }];
  const name = { valueFrom: before.name, valueTo: after.name };
  return before.name === after.name ? [] : [{ type: TYPE.UPDATED_AT, changedData: { name } }];
}

export const listActivities = [
  workspaceChanged.on((c, { workspace, before }) => recordActivities(c, workspace, happeningsOf(workspace, before))),

  fieldChanged.on((c, { element, before }) => {
    const happenings = happeningsOf(element, before);
    // A new field is compared with itself, so its creation does not also count as a change of
    // type.
    const [valueFrom, valueTo] = [before ?? element, element].map(field => elementCategoryOf(field)?.displayName);
    if (valueFrom !== valueTo)
      happenings.push({ type: TYPE.UPDATED_AT, changedData: { elementcategory: { valueFrom, valueTo } } });
    // Naming the element makes `recordActivities` file these under the field instead of the list.
    const inField = happenings.map(happening => ({ ...happening, element }));
    recordActivities(c, schemaOf(c, element.listId).list, inField);
  }),

  listChanged.on((c, { list, before }) => {
    recordActivities(c, list, happeningsOf(list, before));
    // A list that is public from the start has no `before`, and so gets its creation only.
    if (before && before.isPublic !== list.isPublic)
      recordActivities(c, list, [{ type: list.isPublic ? TYPE.PUBLISHED_LIST : TYPE.UNPUBLISHED_LIST }]);
    if (!before || before.workspaceId === list.workspaceId) return;
    const { id, shortId, uuid, name } = workspaces(c).get(list.workspaceId);
    // Activities store their workspace's names in their own rows, so the list's whole history has
    // to be rewritten to follow it into the new workspace.
    c.db.run(
      `UPDATE activities SET workspaceId = ?, workspaceShortId = ?, workspaceUUID = ?, workspaceName = ?,
        workspaceDeprecated_at = NULL WHERE listId = ?`,
      [id, shortId, uuid, name, list.id],
    );
  }),
];
