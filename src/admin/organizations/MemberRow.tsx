/*
 * Draws one user of an organization as a list row, and lends its address formatting to the
 * organization list.
 */
import { t } from '@/localization/t';
import { roleById } from '@/shared/constants/roles';
import type { OrganizationUser } from '@/shared/records/access';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';

/**
 * Two addresses are joined as "a, b"; an empty list gives an empty string.
 */
export const addressesOf = ({ emails }: Pick<OrganizationUser, 'emails'>): string =>
  emails.map(({ email }) => email).join(', ');

/**
 * When roleById finds no role, the raw id is shown instead of a translated name.
 */
const roleName = (roleId: string | null) => {
  const role = roleById(roleId);
  return role ? t(role.translateId) : roleId;
};

export const MemberRow = ({ user, showRole }: { user: OrganizationUser; showRole?: boolean }) => (
  <VoxnikUiListRow
    left={<VoxnikUserProfile user={user} imageWidth={24} />}
    title={user.fullname}
    subTitle={addressesOf(user)}
    right={showRole && roleName(user.roleId)}
  />
);
