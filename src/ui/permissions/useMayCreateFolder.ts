import { VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { followOrganizationFound } from './followOrganizationFound';
import { hasPermissions } from './hasPermissions';

/** Only an organization can forbid its people to make folders. */
export function useMayCreateFolder(): boolean {
  const organization = useController(scope =>
    followOrganizationFound(scope, VoxnikOrganizationService().getOrganizationOfCurrentUser),
  ).getValue();
  return (
    !organization || hasPermissions({ organizationId: organization.id, permissions: ['createWorkspaceInOrganization'] })
  );
}
