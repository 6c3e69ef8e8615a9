import { t } from '@/localization/t';
import { VoxnikConfirmService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from './OrganizationTab';
import { PermissionSwitch } from './PermissionSwitch';

const confirmEmailChanges = () =>
  VoxnikConfirmService().confirm({
    title: t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL_CONFIRM_TITLE'),
    text: t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL_CONFIRM_MESSAGE'),
  });

/** What members may change about themselves. */
export const OrganizationPermissionsDialog = (tab: OrganizationTab) =>
  createDialog({
    title: t('PERMISSIONS'),
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection>
            <VoxnikUiListRow kind="information" multiline title={t('ORGANIZATION_PERMISSIONS_EXPLANATION_TEXT')} />
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            <PermissionSwitch
              {...tab}
              flag="canUsersDeleteThemselves"
              text="ORGANIZATION_PERMISSIONS.CAN_USERS_DELETE_THEM_SELF"
            />
            <PermissionSwitch
              {...tab}
              flag="canUsersChangeTheirEmails"
              text="ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL"
              confirm={confirmEmailChanges}
            />
            <PermissionSwitch
              {...tab}
              flag="canUsersChangeTheirNames"
              text="ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_NAME"
            />
            <PermissionSwitch
              {...tab}
              flag="canUsersChangeTheirUsernames"
              text="ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_USERNAME"
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });
