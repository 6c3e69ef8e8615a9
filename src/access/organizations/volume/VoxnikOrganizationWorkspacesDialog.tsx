import { PagedRows } from '@/access/members/PagedRows';
import { t } from '@/localization/t';
import { AuthenticationService, VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { createVolumeDetails, type VolumeParams } from './createVolumeDetails';
import { Facts, VolumePage } from './VolumePage';
import { foldersOf } from './volumeInWords';

function Workspaces(params: VolumeParams) {
  const { getGroupName } = VoxnikOrganizationService();
  const readerId = AuthenticationService().requireUser().id;
  return (
    <VolumePage details={useController(createVolumeDetails, params)}>
      {volume => (
        <PagedRows items={foldersOf(volume, readerId)}>
          {({ id, name, lists, members, groups }) => (
            <VoxnikUiListRow
              key={id}
              icon="vx vx-folder-closed"
              title={name}
              subTitle={
                <>
                  <Facts header={t('QUOTAS.LISTS')}>{lists}</Facts>
                  <Facts header={t('QUOTAS.MEMBERS')}>{members.map(member => member ?? t('UNKOWN_USER'))}</Facts>
                  {volume.groups.length > 0 && <Facts header={t('GROUPS')}>{groups.map(getGroupName)}</Facts>}
                </>
              }
            />
          )}
        </PagedRows>
      )}
    </VolumePage>
  );
}

/** The organization's folders, with their lists and everybody who gets at them. */
export const VoxnikOrganizationWorkspacesDialog = (params: VolumeParams) =>
  createDialog({ title: t('ORGANIZATION_WORKSPACES_DIALOG.HEADING'), body: () => <Workspaces {...params} /> });
