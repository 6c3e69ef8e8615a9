import type { ActionName, ActionObjectOf } from '@/sdk/core/protocol/actions';
import type { PermissionName } from '@/shared/constants/roles';
import type { Organization } from '@/shared/records/access';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

/**
 * Changes of roles and memberships need a connection. Queued offline, somebody would look removed but could still read
 * everything.
 */
export async function changeRights<A extends ActionName>(action: ActionObjectOf<A>) {
  requireConnection();
  return dispatchAndExplain(action);
}

/** False where an identity provider alone decides on users and groups. */
export const mayProvision = ({ id, allowManualProvisioning }: Organization, permission: PermissionName): boolean =>
  allowManualProvisioning && hasPermissions({ organizationId: id, permissions: [permission] });
