import type { PermissionName } from '@/shared/constants/roles';
import type { List } from '@/shared/records/list';
import { hasPermissions } from './hasPermissions';

/**
 * Whether the user's role in the list, or else the one in its workspace, allows all of this. Called in markup, it
 * follows the roles.
 */
export const mayInList = (list: Pick<List, 'id' | 'workspaceId'>, ...permissions: PermissionName[]): boolean =>
  hasPermissions({ listId: list.id, workspaceId: list.workspaceId, permissions });
