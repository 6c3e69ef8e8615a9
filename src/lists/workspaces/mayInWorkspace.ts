import type { PermissionName } from '@/shared/constants/roles';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

/** Called in markup, it follows the user's role. */
export const mayInWorkspace = ({ id }: { id: number }, ...permissions: PermissionName[]): boolean =>
  hasPermissions({ workspaceId: id, permissions });
