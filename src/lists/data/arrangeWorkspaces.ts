import { t } from '@/localization/t';
import type { RoleId } from '@/shared/constants/roles';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { UserSettings } from '@/shared/records/user';

type Order = UserSettings['sortedWorkspaceIds'];

/** Gathers the lists that were shared without their workspace. It is never stored. */
export interface SharedListsWorkspace {
  id: -1;
  isSharedListsWorkspace: true;
  name: string;
  lists: (List & { workspaceName: string })[];
}

export type NavigationWorkspace = (WorkspaceWithLists & { isSharedListsWorkspace?: undefined }) | SharedListsWorkspace;

/** Those that the user has not placed come last, by name. */
export function inUsersOrder(workspaces: WorkspaceWithLists[], order: Order): WorkspaceWithLists[] {
  const placeOf = (id: number) => (order?.includes(id) ? order.indexOf(id) : (order?.length ?? 0));
  return workspaces.toSorted((a, b) => {
    const [nameA, nameB] = [a.name.toLowerCase(), b.name.toLowerCase()];
    return placeOf(a.id) - placeOf(b.id) || Number(nameA > nameB) - Number(nameA < nameB);
  });
}

export function withSharedLists(
  workspaces: WorkspaceWithLists[],
  roleIds: ReadonlyMap<number, RoleId>,
  titleOf: (workspace: WorkspaceWithLists) => string,
  order: Order,
): NavigationWorkspace[] {
  if (!roleIds.size) return workspaces;
  const own: NavigationWorkspace[] = workspaces.filter(({ id }) => roleIds.has(id));
  const lists = workspaces
    .filter(({ id }) => !roleIds.has(id))
    .flatMap(workspace => workspace.lists.map(list => ({ ...list, workspaceName: titleOf(workspace) })));
  if (!lists.length) return own;
  // The order may still name workspaces that are gone.
  const place = order?.filter(id => id === -1 || own.some(kept => kept.id === id)).indexOf(-1) ?? -1;
  return own.toSpliced(Math.max(place, 0), 0, { id: -1, isSharedListsWorkspace: true, name: t('SHARED_LISTS'), lists });
}
