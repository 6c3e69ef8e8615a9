/*
 * Turns SCIM provisioning for an organization on or off and shows what the identity provider needs
 * for it: the base URL and the bearer token. Whether it is on comes from the organization record,
 * but a token comes only in the answer to switching or resetting and is held in local state. The
 * details are rendered only while SCIM is on, and the token section only for those who may
 * connect.
 */
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { VoxnikOrganizationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import type { OrganizationTab } from '../OrganizationTab';
import { SwitchRow } from '../SwitchRow';
import { CopyRow } from './CopyRow';
import { serverAddress } from './serverAddress';
import { TabPage } from '../TabPage';

function ScimSettings({ organization$ }: OrganizationTab) {
  const { id: organizationId, scimIsEnabled } = organization$.getValue();
  // The only place where the page keeps the token. Once the dialog is gone it can't be shown
  // again, and a new one takes a reset.
  const [newSecret, setNewSecret] = useState<string | null>(null);
  // Needed for switching on and for the token, but not for switching off. Without it, the switch
  // can be moved while SCIM is on, and is disabled as soon as it is off.
  const mayConnect = hasPermissions({ organizationId, permissions: ['deleteOrganizationUsers'] });

  async function resetSecret() {
    // Comes before the request, so that no new secret is generated without a connection. Failures
    // here and in the request reach the catch in the row's click handler.
    requireConnection();
    // The state is set only after the answer, so a failed reset leaves a token that is already
    // shown in place.
    setNewSecret((await VoxnikOrganizationService().generateSCIMSecret({ organizationId })).scimSecret);
  }
  return (
    <TabPage lead={t('ORGANIZATION_SCIM_EXPLANATION_TEXT')}>
      <VoxnikUiListSection footer={!mayConnect && t('SCIM_IS_FOR_OWNER')}>
        <SwitchRow
          isOn={scimIsEnabled}
          disabled={!scimIsEnabled && !mayConnect}
          title={t('ENABLED')}
          save={async willBeOn => {
            const config = { scimIsEnabled: willBeOn };
            const { scimSecret } = await VoxnikOrganizationService().updateSCIMConfig({ organizationId, config });
            // An answer without a secret, as may come when switching off, must not overwrite the
            // one in the state.
            if (scimSecret) setNewSecret(scimSecret);
          }}
        />
      </VoxnikUiListSection>
      {scimIsEnabled && (
        <>
          <VoxnikUiListSection header="Base URL">
            <CopyRow text={`${serverAddress()}/api/scim/v2/organizations/${organizationId}/`} />
          </VoxnikUiListSection>
          {mayConnect && (
            <VoxnikUiListSection header="Bearer Token" footer={t('SCIM_SECRET_IS_SHOWN_ONCE')}>
              {newSecret && <CopyRow text={newSecret} />}
              <VoxnikUiListRow
                kind="action"
                title={t('BUTTONS.RESET')}
                onClick={() => void resetSecret().catch(reportDialogFailure)}
              />
            </VoxnikUiListSection>
          )}
        </>
      )}
    </TabPage>
  );
}

/** Lets the identity provider create, change and remove people and groups. */
export const OrganizationSCIMDialog = (tab: OrganizationTab) =>
  createDialog({ title: 'SCIM 2.0', body: () => <ScimSettings {...tab} /> });
