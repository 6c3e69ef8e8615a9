/*
 * Shows one user of the organization with profile facts, addresses, personal role and groups, and
 * offers adding to a group and deletion. The user record comes from the caller, but the
 * memberships are worked out from the followed groups, so they change when those groups do. Adding
 * and removing both go through changeRights on the group concerned, because the membership is held
 * in the group's userIds. Deletion runs through the dialog's work helper, which supplies the props
 * for its row.
 */
import { t } from '@/localization/t';
import type { OrganizationUser } from '@/shared/records/access';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikConfirmService, VoxnikOrganizationService, VoxnikStore } from '@/shell/services';
import { useController, useObservable } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import type { OrganizationTab } from '../OrganizationTab';
import { changeRights, mayProvision } from './changeRights';
import { followGroups } from './followPeople';
import { FooterRows } from './FooterRows';
import { MembershipSection } from './MembershipSection';
import { RoleSection } from './RoleSection';
import { SelectOrganizationGroupDialog } from './SelectOrganizationGroupDialog';

interface Params extends OrganizationTab {
  user: OrganizationUser;
}

/**
 * A read-only row: the translated name stands above the value, and nothing here can be edited.
 */
const Fact = ({ name, value }: { name: TextKey; value: string }) => (
  <VoxnikUiListRow superTitle={t(name)} title={value} />
);

function User({ dialog, organization$, user }: Params & { dialog: DialogHandle }) {
  const { id: userId, fullname, username, initials, emails } = user;
  const organization = organization$.getValue();
  const organizationId = organization.id;
  // Falls back to an empty list while no groups are known, so the groups section is left out until
  // then.
  const known = useController(followGroups, organizationId).value$.getValue() ?? [];
  // Keeps the groups that list this user directly. A user who is only in a subgroup does not make
  // the parent group appear here.
  const groups = known.filter(({ userIds }) => userIds.includes(userId));
  // Groups the user is already in are blocked in the picker: membership in groups 3 and 8 gives
  // [3, 8]. The picker receives it as an observable, like the organization.
  const disabledGroupIds$ = useObservable<readonly number[]>(groups.map(({ id }) => id));
  const { deleteRow } = useDialogWork(dialog);

  // The group varies per row or choice while the user stays fixed, so the requests are bound per
  // group id at the moment of use.
  const membershipIn = (groupId: number) => VoxnikStore().organizationGroup({ id: groupId, organizationId });
  // Decides about removing from groups. It is combined per row with isAllUsers, since nobody can
  // be taken out of the group of all users here.
  const mayChangeGroups = hasPermissions({ organizationId, permissions: ['updateOrganizationGroupMemberships'] });
  // Asks about the same permission as above, but through mayProvision, so showing the add row and
  // showing the remove buttons are decided separately.
  const mayAdd = mayProvision(organization, 'updateOrganizationGroupMemberships');
  // The organization's owner is never offered for deletion here, whatever rights the viewer has.
  // The role is tested first, so the permission is not even looked up for an owner.
  const mayDelete = user.roleId !== 'organizationOwner' && mayProvision(organization, 'deleteOrganizationUsers');

  // Passed to deleteRow instead of being called from a click handler here, so running it and
  // dealing with its failure are left to that helper. A rejection at any step keeps the later ones
  // from running.
  async function remove() {
    // Stands before the confirmation, so that if it throws nobody is asked to confirm a deletion
    // that will not be sent.
    requireConnection();
    await VoxnikConfirmService().confirmDelete({
      title: t('DELETE_ORGANIZATION_USER'),
      text: t('DELETE_ORGANIZATION_USER_MESSAGE', { user: fullname }),
    });
    // Awaited, so this function finishes only after the request has succeeded.
    await VoxnikStore().deleteOrganizationUser({ organizationId, userId });
  }

  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection>
            <Fact name="PROFILE.SETTINGS.FULL_NAME" value={fullname} />
            <Fact name="PROFILE.SETTINGS.USERNAME" value={username} />
            <Fact name="PROFILE.SETTINGS.INITIALS" value={initials} />
          </VoxnikUiListSection>
          <VoxnikUiListSection header={t('PROFILE.SETTINGS.EMAIL.TITLE')}>
            {emails.map(({ id, email, isPrimary }) => (
              <VoxnikUiListRow
                key={id}
                icon="vx vx-mail"
                title={email}
                right={isPrimary && t('PROFILE.SETTINGS.EMAIL.PRIMARY')}
              />
            ))}
          </VoxnikUiListSection>
          <RoleSection organizationId={organizationId} holder={{ userId }} header="PERSONAL_ROLE" />
          <MembershipSection
            header="GROUPS"
            items={groups}
            left={() => <Icon name="vx vx-3members" />}
            nameOf={group => VoxnikOrganizationService().getGroupName(group)}
            removeText="REMOVE_USER_FROM_GROUP"
            canBeRemoved={({ isAllUsers }) => mayChangeGroups && !isAllUsers}
            remove={({ id }) => changeRights(membershipIn(id).removeUser({ userId }))}
          />
        </VoxnikUiList>
      </DialogContent>
      {(mayAdd || mayDelete) && (
        <FooterRows>
          {mayAdd && (
            <DialogToggle
              containerKey={dialog.containerKey}
              open={() =>
                SelectOrganizationGroupDialog({
                  organization$,
                  disabledGroupIds$,
                  includeAllUsersGroup: false,
                  title: t('ADD_USER_NAME_TO_GROUP', { user: fullname }),
                })
              }
              onResult={({ id }) => changeRights(membershipIn(id).addUser({ userId }))}
            >
              {toggle => (
                <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('ADD_USER_TO_GROUP')} disclosure />
              )}
            </DialogToggle>
          )}
          {mayDelete && <VoxnikUiListRow title={t('DELETE_USER')} {...deleteRow(remove)} />}
        </FooterRows>
      )}
    </>
  );
}

/** One member of the organization. Resolves once they have been deleted. */
export const OrganizationUserDialog = (params: Params) =>
  createDialog({ title: params.user.fullname, body: ({ dialog }) => <User dialog={dialog} {...params} /> });
