import { isEqual, uniqBy } from 'es-toolkit';
import type { List, Workspace, WorkspaceWithLists } from '@/shared/records/list';

// Each change gives a new array, which keeps the records that have not changed.

/** A list that is still being built is announced without a sort order. */
const rankOf = (list: Partial<List>) => list.sortOrder ?? Number.MAX_VALUE;

/**
 * Adds or replaces a workspace, but removes no list: that takes the list's own event. Otherwise a list on its way to
 * another workspace would vanish for a moment, and a placeholder, which the data layer does not know, for good.
 */
export function withWorkspace(workspaces: WorkspaceWithLists[], workspace: Workspace & { lists?: List[] }) {
  const cached = workspaces.find(({ id }) => id === workspace.id);
  const lists = uniqBy([...(workspace.lists ?? []), ...(cached?.lists ?? [])], list => list.uuid);
  const changed = { ...workspace, lists };
  const arrived = new Set(workspace.lists?.map(list => list.uuid));
  const left = changeLists(workspaces, each => each.lists.filter(list => !arrived.has(list.uuid)));
  return cached ? left.map(each => (each.id === workspace.id ? changed : each)) : [...left, changed];
}

export const withoutWorkspace = (workspaces: WorkspaceWithLists[], workspace: Workspace) =>
  workspaces.filter(({ id }) => id !== workspace.id);

/** Gives the very same array when no list differs. */
function changeLists(workspaces: WorkspaceWithLists[], change: (workspace: WorkspaceWithLists) => List[]) {
  const changed = workspaces.map(workspace => {
    const lists = change(workspace);
    return isEqual(lists, workspace.lists) ? workspace : { ...workspace, lists };
  });
  return changed.every((workspace, index) => workspace === workspaces[index]) ? workspaces : changed;
}

const others = (lists: List[], list: List) => lists.filter(({ uuid }) => uuid !== list.uuid);

export const withoutList = (workspaces: WorkspaceWithLists[], list: List) =>
  changeLists(workspaces, ({ lists }) => others(lists, list));

/** A list whose new workspace is not known yet stays in its old one until then. */
export function withList(workspaces: WorkspaceWithLists[], list: List, beforeAnchorId?: number | null) {
  const home =
    workspaces.find(({ id }) => id === list.workspaceId) ??
    workspaces.find(({ lists }) => lists.some(({ uuid }) => uuid === list.uuid));
  return changeLists(workspaces, ({ id, lists }) => {
    const rest = others(lists, list);
    if (id !== home?.id) return rest;
    if (beforeAnchorId != null) return rest.toSpliced(rest.findIndex(each => each.id === beforeAnchorId) + 1, 0, list);
    const place = lists.findIndex(({ uuid }) => uuid === list.uuid);
    return rest.toSpliced(place < 0 ? rest.length : place, 0, list).sort((a, b) => rankOf(a) - rankOf(b));
  });
}
