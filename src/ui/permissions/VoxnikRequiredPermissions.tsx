import type { ComponentChildren } from 'preact';
import type { PermissionQuestion } from '@/sdk/core/objects/permissionChecks';
import { AuthenticationService } from '@/shell/services';
import { hasPermissions } from './hasPermissions';

interface Props extends PermissionQuestion {
  /** The id of a user who needs no permission, such as the one whom a row is about. */
  ignorePermissionsFor?: number | null;
  children: ComponentChildren;
}

/** Shows its children while the user holds the permissions. */
export function VoxnikRequiredPermissions({ ignorePermissionsFor, children, ...question }: Props) {
  const isExempt =
    ignorePermissionsFor != null && ignorePermissionsFor === AuthenticationService().currentUser$.getValue()?.id;
  return isExempt || hasPermissions(question) ? <>{children}</> : null;
}
