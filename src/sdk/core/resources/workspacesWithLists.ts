/*
 * Joins workspaces and their lists, which are held in two tables, and splits them again on
 * writing. A list belongs to a workspace through its `workspaceId` alone, so each write here has
 * to keep both tables in step.
 */
import type { List, Workspace, WorkspaceWithLists } from '@/shared/records/list';
import type { Data, Draft } from './Data';

/** In their order. */
export const listsOfWorkspace = (data: Data, workspaceId: number): List[] =>
  data.lists.all().filter(list => list.workspaceId === workspaceId);

export const withLists = (data: Data, workspace: Workspace): WorkspaceWithLists => ({
  ...workspace,
  lists: listsOfWorkspace(data, workspace.id),
});

export const workspacesWithLists = (data: Data): WorkspaceWithLists[] =>
  data.workspaces.all().map(workspace => withLists(data, workspace));

/** A workspace without `lists` keeps the known ones; a trashed one leaves with its lists. */
export function setWorkspace(draft: Draft, { lists, ...workspace }: Workspace & { lists?: List[] | null }): void {
  draft.workspaces.set(workspace);
  // Setting a trashed workspace removes it from its table, so finding nothing here means that it
  // was trashed.
  if (!draft.workspaces.get(workspace.id)) return deleteWorkspace(draft, workspace.id);
  if (!lists) return;
  // An empty `lists` removes all known lists, whereas a missing one has returned above.
  for (const { id } of listsOfWorkspace(draft, workspace.id)) {
    if (!lists.some(list => list.id === id)) draft.lists.delete(id);
  }
  for (const list of lists) draft.lists.set(list);
}

export function deleteWorkspace(draft: Draft, workspaceId: number): void {
  draft.workspaces.delete(workspaceId);
  for (const { id } of listsOfWorkspace(draft, workspaceId)) draft.lists.delete(id);
}

export function replaceWorkspacesWithLists(draft: Draft, workspaces: WorkspaceWithLists[]): void {
  draft.workspaces.replace(workspaces.map(({ lists: _, ...workspace }) => workspace));
  // Lists of trashed workspaces are left out, as their workspace does not stay in the table
  // either.
  draft.lists.replace(workspaces.flatMap(workspace => (workspace.deprecated_at ? [] : workspace.lists)));
}
