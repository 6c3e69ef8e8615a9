/*
 * Shows the role that one user or one group holds in an organization and, where the viewer may
 * change it, opens a dropdown of the roles to give. The organization's accesses are followed, and
 * the holder's entry among them decides the title, the option the dropdown starts with and the
 * kind of change to send. A choice goes to assign, which removes, updates or creates an access
 * through changeRights. The component keeps no role of its own, so the row changes only when the
 * followed accesses do.
 */
import { t } from '@/localization/t';
import { rolesOfScope, type RoleId } from '@/shared/constants/roles';
import type { TextKey } from '@/shared/texts/TextKey';
import { newUuid } from '@/shared/uuid';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { changeRights } from './changeRights';
import { followAccesses } from './followPeople';

interface RoleOption {
  id: RoleId | 'no-user-organization-role';
  translateId: TextKey;
  descriptionTranslateId: TextKey;
}

interface Props {
  organizationId: number;
  /**
   * The key that is present tells a user from a group, and the component branches on it.
   */
  holder: { userId: number } | { groupId: number };
  header: TextKey;
  footer?: TextKey;
}

/**
 * Stands for having no access entry. Its id is not a role, so assign turns it into a removal and
 * must not send it as a roleId.
 */
const noOwnRole: RoleOption = {
  id: 'no-user-organization-role',
  translateId: 'DEFAULT',
  descriptionTranslateId: 'ROLE_DESCRIPTIONS.NO_USER_ORGANIZATION_ROLE',
};

export const roleInOrganization = (roleId: RoleId | null | undefined) =>
  rolesOfScope('organization').find(({ id }) => id === roleId);

/** The role of a user or a group in the organization. Users can also have none but those of their groups. */
export function RoleSection({ organizationId, holder, header, footer }: Props) {
  const accesses = useController(followAccesses, organizationId).value$.getValue();
  const isUser = 'userId' in holder;
  const access = accesses?.find(({ userId, groupId }) =>
    isUser ? userId === holder.userId : groupId === holder.groupId,
  );
  // A user without an access gets noOwnRole, a group without one gets undefined and so no title.
  const role: RoleOption | undefined = roleInOrganization(access?.roleId) ?? (isUser ? noOwnRole : undefined);
  const title = role && t(role.translateId);
  // Until the accesses are loaded, a user's role looks like none and a choice would create an
  // access beside the existing one, so the row stays plain. It also stays plain for an owner.
  const mayAssign =
    accesses &&
    role?.id !== 'organizationOwner' &&
    hasPermissions({ organizationId, permissions: ['updateOrganizationAccesses'] });

  async function assign(chosen: RoleOption | null) {
    // A dropdown that is closed without a choice gives the role that it began with.
    if (!chosen || chosen.id === role?.id) return;
    const { create, update, delete: remove } = VoxnikStore().organizationAccesses({ organizationId });
    if (chosen.id === 'no-user-organization-role') await (access && changeRights(remove({ uuid: access.uuid })));
    else if (access) await changeRights(update({ uuid: access.uuid, roleId: chosen.id }));
    else if (isUser) await changeRights(create({ uuid: newUuid(), userId: holder.userId, roleId: chosen.id }));
  }

  // The owner role is left out, so it can't be given here, just as mayAssign keeps it from being
  // replaced.
  const openRoles = () =>
    VoxnikUiSelectDialog<RoleOption>({
      titleTranslateId: 'ROLES_TITLE',
      options: [
        ...(isUser ? [noOwnRole] : []),
        ...rolesOfScope('organization').filter(({ id }) => id !== 'organizationOwner'),
      ],
      initialOption: role,
      key: 'id',
      getTitleForOption: ({ translateId }) => t(translateId),
      getSubTitleForOption: ({ descriptionTranslateId }) => t(descriptionTranslateId),
    });

  return (
    <VoxnikUiListSection header={t(header)} footer={footer && t(footer)}>
      {mayAssign ? (
        <DialogToggle mode="dropdown" open={openRoles} onResult={assign}>
          {toggle => <VoxnikUiListRow {...toggle} title={title} disclosure />}
        </DialogToggle>
      ) : (
        <VoxnikUiListRow title={title} />
      )}
    </VoxnikUiListSection>
  );
}
