/*
 * Builds the page that decides how users and groups get into an organization: by hand, through
 * SAML sign-in or through SCIM. The first two are switches that save directly, each in its own
 * way, and SCIM has a row that tells its state and opens a separate dialog. The state shown comes
 * from the organization record and not from the page.
 */
import { t } from '@/localization/t';
import { VoxnikOrganizationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from '../OrganizationTab';
import { PermissionSwitch } from '../PermissionSwitch';
import { SwitchRow } from '../SwitchRow';
import { OrganizationSCIMDialog } from './OrganizationSCIMDialog';
import { TabPage } from '../TabPage';

function Provisioning({ dialog: { containerKey }, ...tab }: OrganizationTab & { dialog: DialogHandle }) {
  // The SAML switch can be moved only while samlIsEnabled is true, but it shows the stored
  // samlProvisionUsers in either case: with false and true it is on and disabled. Saving sends
  // that one setting alone, so the request does not restate the rest of the SAML configuration.
  const { id: organizationId, samlIsEnabled, samlProvisionUsers, scimIsEnabled } = tab.organization$.getValue();
  return (
    <TabPage lead={t('ORGANIZATION_PROVISIONING_EXPLANATION_TEXT')}>
      <VoxnikUiListSection>
        <PermissionSwitch
          {...tab}
          flag="allowManualProvisioning"
          title={t('ORGANIZATION_PERMISSIONS.ALLOW_MANUAL_PROVISIONING')}
        />
        <SwitchRow
          isOn={samlProvisionUsers}
          disabled={!samlIsEnabled}
          title={t('SAML_PROVISION_USERS')}
          save={willBeOn =>
            VoxnikOrganizationService().updateSAMLConfig({ organizationId, config: { samlProvisionUsers: willBeOn } })
          }
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection header="SCIM 2.0">
        <DialogToggle containerKey={containerKey} open={() => OrganizationSCIMDialog(tab)}>
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              title={t(scimIsEnabled ? 'SCIM_PROVISIONING_ENABLED' : 'SCIM_PROVISIONING_DISABLED')}
              disclosure
            />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
    </TabPage>
  );
}

/** How people and groups come into the organization. */
export const OrganizationProvisioningDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('PROVISIONING'), body: ({ dialog }) => <Provisioning dialog={dialog} {...tab} /> });
