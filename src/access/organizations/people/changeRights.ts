import type { ActionName, ActionObjectOf } from '@/sdk/core/protocol/actions';
import type { PermissionName } from '@/shared/constants/roles';
import type { Organization } from '@/shared/records/access';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

/** Roles and memberships wait for no connection: somebody who only looked removed would go on reading meanwhile. */
export async function changeRights<A extends ActionName>(action: ActionObjectOf<A>) {
  requireConnection();
  return dispatchAndExplain(action);
}

/** Nobody does so by hand where an identity provider alone decides on users and groups. */
export const mayProvision = ({ id, allowManualProvisioning }: Organization, permission: PermissionName): boolean =>
  allowManualProvisioning && hasPermissions({ organizationId: id, permissions: [permission] });
