import { t } from '@/localization/t';
import type { Organization } from '@/shared/records/access';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikOrganizationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuButton } from '@/ui/menus/MenuButton';
import { DeleteAccountRow } from '../leaving/DeleteAccountRow';
import { PrivacyDialog } from '../leaving/PrivacyDialog';
import { EmailSection } from './EmailSection';
import { FormatsSection } from './FormatsSection';
import { NamesSection } from './NamesSection';
import { NewsletterSection } from './NewsletterSection';
import { OnboardingSection } from './OnboardingSection';

function followOrganization(scope: Scope) {
  const organizations = VoxnikOrganizationService();
  const organization$ = new ObservableValue<Organization | null>(null);
  const lookUp = async () => organization$.setValue(await organizations.getOrganizationOfCurrentUser());
  scope.add(organizations.onChange(lookUp));
  void lookUp();
  return organization$;
}

/** An organization forbids something only where its flag is exactly false; a missing flag allows it. */
function Settings({ dialog: { containerKey } }: DialogProps) {
  const organization = useController(followOrganization).getValue();
  const mayLeave = organization?.canUsersDeleteThemselves !== false;
  return (
    <DialogContent>
      <VoxnikUiList>
        <NamesSection organization={organization} />
        {organization?.showAsOrganization && (
          <VoxnikUiListSection header={t('ORGANIZATION')}>
            <VoxnikUiListRow
              icon="fa fa-briefcase"
              title={organization.name}
              right={
                <MenuButton
                  name="organization"
                  context={{ organization }}
                  toggle={{ useAsMaster: true }}
                  kind="quiet"
                  size="small"
                  icon={undefined}
                >
                  {t('ORGANIZATION_DETAILS.MANAGE')}
                </MenuButton>
              }
            />
          </VoxnikUiListSection>
        )}
        <EmailSection mayChange={organization?.canUsersChangeTheirEmails !== false} containerKey={containerKey} />
        <FormatsSection />
        {appConfig.get('supportsNewsletter') && <NewsletterSection />}
        <OnboardingSection />
        {!organization?.showAsOrganization && (
          <VoxnikUiListSection header={t('PROFILE.SETTINGS.PRIVACY.RIGHTS')}>
            <DialogToggle containerKey={containerKey} open={() => PrivacyDialog({ mayLeave })}>
              {toggle => (
                <VoxnikUiListRow {...toggle} kind="action" title={t('PROFILE.SETTINGS.PRIVACY.EXERCISE')} disclosure />
              )}
            </DialogToggle>
          </VoxnikUiListSection>
        )}
        {mayLeave && (
          <VoxnikUiListSection header={t('PROFILE.SETTINGS.LEAVE.TITLE')}>
            <DeleteAccountRow />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const UserProfileSettingsDialog = () => createDialog({ title: () => t('PROFILE.TABS.PROFILE'), body: Settings });
