import type { Access } from '@/shared/records/access';
import { userDeleting, userReplaced, type UserRow, users } from '../accounts/users';
import type { Change } from '../core/change';
import { lists } from '../lists/tables';
import { removeAccess, scopeOf, setRole } from './accessChanges';
import { accesses, listsOf, roleInList, roleInWorkspace } from './rights';

/** `to` takes over these accesses of `from`, keeping any role of their own, and the tasks in these lists. */
export function replacePerson(c: Change, from: UserRow, to: UserRow, taken: Access[], listIds: number[]): void {
  for (const access of taken) {
    const scope = scopeOf(access);
    const ownRole =
      'listId' in scope
        ? roleInList(c, to.id, lists(c).get(scope.listId))
        : roleInWorkspace(c, to.id, scope.workspaceId);
    if (!ownRole) setRole(c, scope, to.id, access.roleId);
  }
  userReplaced.emit(c, { from, to, listIds });
  for (const access of taken) removeAccess(c, access);
}

/** An invited person or placeholder has turned out to be `to`, and ceases to exist. */
export function mergePerson(c: Change, from: UserRow, to: UserRow): void {
  const listIds = listsOf(c, from.id).map(list => list.id);
  // Roles in lists come first: a role in their workspace would already count there, and theirs would be skipped.
  replacePerson(c, from, to, accesses(c).all({ userId: from.id, organizationId: null }, 'listId IS NULL, id'), listIds);
  userDeleting.emit(c, from);
  users(c).delete({ id: from.id });
}
