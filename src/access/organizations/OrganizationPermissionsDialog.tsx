/*
 * Opens a page of switches for what members may change about themselves. Each switch reads its
 * flag from the live organization and saves that flag alone, so the switches do not overwrite one
 * another.
 */
import { t } from '@/localization/t';
import { VoxnikConfirmService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from './OrganizationTab';
import { PermissionSwitch } from './PermissionSwitch';
import { TabPage } from './TabPage';

/**
 * PermissionSwitch awaits this before its update, and only when switching on. A rejection
 * therefore skips the update, and switching off asks nothing.
 */
const confirmEmailChanges = () =>
  VoxnikConfirmService().confirm({
    title: t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL_CONFIRM_TITLE'),
    text: t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL_CONFIRM_MESSAGE'),
  });

/** What members may change about themselves. */
export const OrganizationPermissionsDialog = (tab: OrganizationTab) =>
  createDialog({
    title: t('PERMISSIONS'),
    // The flag name is both the property read and the key sent in the update, so a further switch
    // needs only another element with a key of OrganizationFlags.
    body: () => (
      <TabPage lead={t('ORGANIZATION_PERMISSIONS_EXPLANATION_TEXT')}>
        <VoxnikUiListSection>
          <PermissionSwitch
            {...tab}
            flag="canUsersDeleteThemselves"
            title={t('ORGANIZATION_PERMISSIONS.CAN_USERS_DELETE_THEM_SELF')}
          />
          <PermissionSwitch
            {...tab}
            flag="canUsersChangeTheirEmails"
            title={t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_EMAIL')}
            confirm={confirmEmailChanges}
          />
          <PermissionSwitch
            {...tab}
            flag="canUsersChangeTheirNames"
            title={t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_NAME')}
          />
          <PermissionSwitch
            {...tab}
            flag="canUsersChangeTheirUsernames"
            title={t('ORGANIZATION_PERMISSIONS.CAN_USERS_CHANGE_THEIR_USERNAME')}
          />
        </VoxnikUiListSection>
      </TabPage>
    ),
  });
