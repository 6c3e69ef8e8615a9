import { unionBy } from 'es-toolkit';
import { showsWorkspaceMembers } from '@/lists/workspaces/showsWorkspaceMembers';
import type { List } from '@/shared/records/list';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { followMembers, type Members } from './followMembers';

/** Those who reach the list through its workspace, whether or not they also have a role in the list. */
export const followWorkspaceMembersOf = (scope: Scope, list: List): Members | undefined =>
  showsWorkspaceMembers(list)
    ? followMembers(scope, VoxnikStore().workspaceAccesses({ workspaceId: list.workspaceId }))
    : undefined;

/** Everybody who reaches the list: its own members, then the rest of its workspace. Null until both are known. */
export function followListUsers(scope: Scope, list: List): Members {
  const own = followMembers(scope, VoxnikStore().listAccesses({ listId: list.id }));
  const around = followWorkspaceMembersOf(scope, list);
  if (!around) return own;
  const users$ = scope.ComputedObservableValue([own.users$, around.users$, around.error$], (first, rest, error) =>
    first && (rest || error) ? unionBy(first, rest ?? [], user => user.id) : null,
  );
  return { ...own, users$ };
}
