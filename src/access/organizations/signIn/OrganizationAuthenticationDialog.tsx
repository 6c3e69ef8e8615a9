/*
 * Builds the page on which an organization chooses how its members sign in: by password, through
 * third-party providers or by single sign-on. The password switch acts on the page itself, while
 * the other two sections only sum up the current state and open a dialog of their own. All of them
 * receive the same tab, so they work on the same organization$ observable.
 */
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from '../OrganizationTab';
import { PermissionSwitch } from '../PermissionSwitch';
import { OrganizationSAMLDialog } from './OrganizationSAMLDialog';
import { providerSwitches } from './providerSwitches';
import { TabPage } from '../TabPage';
import { ThirdPartyAuthenticationDialog } from './ThirdPartyAuthenticationDialog';

/**
 * The dialog is taken out of the properties, so that the rest can be passed on as a plain
 * OrganizationTab. Its containerKey goes to the toggles that open the further dialogs.
 */
function Authentication({ dialog: { containerKey }, ...tab }: OrganizationTab & { dialog: DialogHandle }) {
  const organization = tab.organization$.getValue();
  // When this is empty, the whole third-party section is left out.
  const offered = providerSwitches();
  // Each provider names the flag of the organization that turns it on. The subtitle lists just
  // these: with two offered and one enabled it shows one name, and an empty text gives way to
  // NO_SELECTION. A provider that is enabled but not offered does not appear.
  const enabled = offered.filter(({ flag }) => organization[flag]);
  return (
    <TabPage lead={t('ORGANIZATION_AUTHENTICATION_EXPLANATION_TEXT')}>
      <VoxnikUiListSection header={t('PASSWORD')}>
        <PermissionSwitch {...tab} flag="canUsersLoginWithPassword" title={t('PASSWORD_AUTH_PERMISSION_DESCRIPTION')} />
      </VoxnikUiListSection>
      {offered.length > 0 && (
        <VoxnikUiListSection header={t('THIRD_PARTY_AUTH_TITLE')}>
          <DialogToggle containerKey={containerKey} open={() => ThirdPartyAuthenticationDialog(tab)}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                title={t('ENABLED_THIRD_PARTY_LOGINS')}
                subTitle={joinWords(enabled.map(({ provider }) => provider.displayName)) || t('NO_SELECTION')}
                disclosure
              />
            )}
          </DialogToggle>
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection header={t('SSO_AUTH_TITLE')}>
        <DialogToggle containerKey={containerKey} open={() => OrganizationSAMLDialog(tab)}>
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              title={t(organization.samlIsEnabled ? 'SSO_AUTH_ENABLED' : 'SSO_AUTH_DISABLED')}
              disclosure
            />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
    </TabPage>
  );
}

/** How members sign in. */
export const OrganizationAuthenticationDialog = (tab: OrganizationTab) =>
  createDialog({ title: t('AUTHENTICATION'), body: ({ dialog }) => <Authentication dialog={dialog} {...tab} /> });
