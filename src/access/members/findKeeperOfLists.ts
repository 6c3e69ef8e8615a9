import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import { accessTypes } from '@/shared/constants/resources';
import type { Organization } from '@/shared/records/access';
import { VoxnikOrganizationService, VoxnikStore } from '@/shell/services';

/**
 * The organization to which the user's lists go with the account, or null where they are deleted. Fails, in the server's
 * words, for an owner whose account cannot be deleted.
 */
export async function findKeeperOfLists(): Promise<Organization | null> {
  const organization = await VoxnikOrganizationService().getOrganizationOfCurrentUser();
  if (!organization) return null;
  const { id: organizationId } = organization;
  const roles = await VoxnikStore().accesses().load();
  const own = roles.find(role => role.resourceType === accessTypes.ORGANIZATION && role.resourceId === organizationId);
  if (own?.roleId !== 'organizationOwner') return organization;
  const members = await VoxnikStore().getOrganizationUsers({ organizationId });
  if (members.length > 1) throw describedError('FORBIDDEN', t('REFUSALS.OWNER_OF_ORGANIZATION'));
  return null;
}
