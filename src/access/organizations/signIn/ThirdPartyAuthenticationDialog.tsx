import { ProviderIcon } from '@/ui/icons/ProviderIcon';
import { t } from '@/localization/t';
import { createDialog } from '@/ui/dialogs/createDialog';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { OrganizationTab } from '../OrganizationTab';
import { PermissionSwitch } from '../PermissionSwitch';
import { providerSwitches } from './providerSwitches';
import { TabPage } from '../TabPage';

/** Through which outside providers members may sign in. */
export const ThirdPartyAuthenticationDialog = (tab: OrganizationTab) =>
  createDialog({
    title: t('THIRD_PARTY_AUTH_TITLE'),
    body: () => (
      <TabPage>
        <VoxnikUiListSection>
          {providerSwitches().map(({ flag, provider }) => (
            <PermissionSwitch
              key={flag}
              {...tab}
              flag={flag}
              left={<ProviderIcon provider={provider} />}
              title={provider.displayName}
            />
          ))}
        </VoxnikUiListSection>
      </TabPage>
    ),
  });
