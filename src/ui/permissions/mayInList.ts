import type { PermissionName } from '@/shared/constants/roles';
import type { List } from '@/shared/records/list';
import { hasPermissions } from './hasPermissions';

/** By the role on the list, else by the one on its workspace. Called in markup, it follows them. */
export const mayInList = (list: Pick<List, 'id' | 'workspaceId'>, ...permissions: PermissionName[]): boolean =>
  hasPermissions({ listId: list.id, workspaceId: list.workspaceId, permissions });
