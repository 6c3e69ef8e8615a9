/** Keeps a workspace whole when its name holds the query, else with those of its lists whose names do. */
export function filterWorkspacesWithLists<Workspace extends { name: string; lists: readonly { name: string }[] }>(
  workspaces: readonly Workspace[],
  query: string,
): readonly Workspace[] {
  if (!query) return workspaces;
  const matches = ({ name }: { name: string }) => name.toLowerCase().includes(query.toLowerCase());
  return workspaces.flatMap(workspace => {
    if (matches(workspace)) return workspace;
    const lists = workspace.lists.filter(matches);
    return lists.length > 0 ? { ...workspace, lists } : [];
  });
}
