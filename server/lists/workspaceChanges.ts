/*
 * Creates and updates folders and spreads the news. Both functions write first and then emit
 * `workspaceChanged` with the saved folder. An update of a live folder also marks the change time
 * of everyone who knows it and pushes the folder to them.
 */
import { accessTypes } from '@/shared/constants/resources';
import type { Workspace } from '@/shared/records/list';
import type { Change, UserChange } from '../core/change';
import { userChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { pushToUsers } from '../live/pushes';
import { members } from '../organizations/tables';
import { changingReach } from '../sharing/reach';
import { accesses, membersOfList, membersOfWorkspace } from '../sharing/rights';
import { ownTag, templateOf } from './resourceTags';
import { lists, workspaces } from './tables';

/** `before` is null for a new one. */
export const workspaceChanged = event<{ workspace: Workspace; before: Workspace | null }>();

/** Its members, and those of its lists. */
export function whoKnowsWorkspace(c: Context, workspaceId: number): Set<number> {
  // Membership of a deleted list alone is no reason to hear of the folder.
  const live = lists(c).all({ workspaceId, deprecated_at: null });
  return new Set([...membersOfWorkspace(c, workspaceId), ...live.flatMap(list => membersOfList(c, list))]);
}

/** Owned by the caller and their organization, and unless `values` says otherwise tagged for the caller's app. */
export function createWorkspace(c: UserChange, values: Partial<Workspace> & { name: string }): Workspace {
  const userId = c.user.id;
  // The folder and its owner's access are inserted within one callback, so that the caller's
  // change of reach covers both.
  const workspace = changingReach(c, [userId], () => {
    const resourceTags = [ownTag(c, templateOf(c).workspaceTag)];
    const organizationId = members(c).find(userId)?.organizationId;
    // The order of the spread matters: `values` can replace the tags, but not the creator or the
    // organization, which come after it.
    const made = workspaces(c).insert({ resourceTags, ...values, created_by: userId, organizationId });
    accesses(c).insert({ accessType: accessTypes.WORKSPACE, workspaceId: made.id, userId, roleId: 'workspaceOwner' });
    return made;
  });
  workspaceChanged.emit(c, { workspace, before: null });
  return workspace;
}

export function updateWorkspace(c: Change, before: Workspace, changes: Partial<Workspace>): Workspace {
  const workspace = workspaces(c).update(before.id, changes);
  // A deletion is not announced here; the route that deletes wraps this call in `changingReach`
  // for the members. The event below is emitted in either case.
  if (!workspace.deprecated_at) {
    const userIds = whoKnowsWorkspace(c, workspace.id);
    userChanges.mark(c, userIds, 'workspaces', workspace.updated_at);
    pushToUsers(c, userIds, {
      modelName: 'workspace',
      action: 'update',
      data: workspace,
      workspaceIdentifier: before.id,
    });
  }
  workspaceChanged.emit(c, { workspace, before });
  return workspace;
}
