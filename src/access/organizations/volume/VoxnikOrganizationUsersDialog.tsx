import { useState } from 'preact/hooks';
import { PagedRows } from '@/access/members/PagedRows';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { roleById } from '@/shared/constants/roles';
import { ApiRestClient, ToastService, VoxnikConfirmService, VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { createVolumeDetails, type VolumeParams } from './createVolumeDetails';
import { Facts, VolumePage } from './VolumePage';
import { peopleOf, type PersonInVolume } from './volumeInWords';

const danger = { okButtonClass: 'voxnik-button-danger' } as const;

async function acquire(organizationId: number, { id }: PersonInVolume): Promise<void> {
  await VoxnikConfirmService().confirm({
    ...danger,
    title: t('ORGANIZATION_ACQUIRE_USER'),
    text: t('ORGANIZATION_ACQUIRE_USER_CONFIRM_MESSAGE'),
    okButtonText: t('BUTTONS.ACQUIRE'),
  });
  await ApiRestClient()('POST organizations/:organizationId/acquisition', {
    params: { organizationId },
    body: { userId: id },
  });
}

async function remove(organizationId: number, { id, fullname }: PersonInVolume): Promise<void> {
  await VoxnikConfirmService().confirm({
    ...danger,
    title: t('ORGANIZATIONS.REMOVE_USER_CONFIRMATION.TITLE'),
    text: t('ORGANIZATIONS.REMOVE_USER_CONFIRMATION.TEXT', { user: fullname }),
    okButtonText: t('ORGANIZATIONS.REMOVE_USER_CONFIRMATION.REMOVE_BUTTON'),
  });
  await ApiRestClient()('DELETE organizations/:organizationId/users/:userId/accesses', {
    params: { organizationId, userId: id },
  });
}

function reportRemoval(error: unknown): void {
  if (error instanceof DialogClosed) return;
  ToastService().create({
    type: 'error',
    title: t('ORGANIZATIONS.ERRORS.USER_COULD_NOT_BE_REMOVED'),
    message: describeError(error),
    showOkayButton: true,
  });
}

const namesOf = (held: PersonInVolume['lists']) =>
  held.map(({ id, name, isOwner }) => (isOwner ? <b key={id}>{name}</b> : name));

function Standing({ person }: { person: PersonInVolume }) {
  const role = person.roleId && roleById(person.roleId);
  return (
    <>
      {role && t(role.translateId)}
      {person.groups.length > 0 && (
        <Facts header={t('GROUPS')}>{person.groups.map(VoxnikOrganizationService().getGroupName)}</Facts>
      )}
      {person.workspaces.length > 0 && <Facts header={t('QUOTAS.WORKSPACES')}>{namesOf(person.workspaces)}</Facts>}
      {person.lists.length > 0 && <Facts header={t('QUOTAS.LISTS')}>{namesOf(person.lists)}</Facts>}
      {person.isOwner && (
        <span class="voxnik-organization-facts">
          {t('ORGANIZATION_USERS_DIALOG.ERROR_MESSAGES.CANNOT_REMOVE_OWNERS')}
        </span>
      )}
    </>
  );
}

function People(params: VolumeParams) {
  const { id: organizationId, showAsOrganization } = params.organization;
  const details = useController(createVolumeDetails, params);
  const [isRemoving, setRemoving] = useState(false);
  const mayAcquire =
    showAsOrganization && hasPermissions({ organizationId, permissions: ['acquireOrganizationUsers'] });
  const mayRemove = hasPermissions({
    organizationId,
    permissions: ['removeUsersFromWorkspacesAndListsOfOrganization'],
  });

  function startRemoval(person: PersonInVolume) {
    if (isRemoving) return;
    setRemoving(true);
    remove(organizationId, person)
      .then(details.load, reportRemoval)
      .finally(() => setRemoving(false));
  }

  return (
    <VolumePage details={details}>
      {volume => (
        <PagedRows items={peopleOf(volume)}>
          {person => (
            <VoxnikUiListRow
              key={person.id}
              title={person.fullname}
              subTitle={<Standing person={person} />}
              right={
                !person.isMember && (
                  <>
                    {mayAcquire && (
                      <Button
                        size="small"
                        kind="quiet"
                        aria-label={t('ORGANIZATION_ACQUIRE_PERSON', { name: person.fullname })}
                        onClick={() => void acquire(organizationId, person).catch(reportDialogFailure)}
                      >
                        {t('BUTTONS.ACQUIRE')}
                      </Button>
                    )}
                    {mayRemove && !person.isOwner && (
                      <Button
                        size="small"
                        kind="quiet"
                        class="voxnik-color-dangerzone"
                        aria-label={t('CONTROLS.PERSONS.REMOVE_PERSON', { name: person.fullname })}
                        disabled={isRemoving}
                        onClick={() => startRemoval(person)}
                      >
                        {t('BUTTONS.REMOVE')}
                      </Button>
                    )}
                  </>
                )
              }
            />
          )}
        </PagedRows>
      )}
    </VolumePage>
  );
}

/** Everybody with a role in the organization, its folders or its lists. Outsiders can be taken in or removed. */
export const VoxnikOrganizationUsersDialog = (params: VolumeParams) =>
  createDialog({ title: t('ORGANIZATION_USERS_DIALOG.HEADING'), body: () => <People {...params} /> });
