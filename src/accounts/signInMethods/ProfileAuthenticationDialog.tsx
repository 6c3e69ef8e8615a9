import { dateLocaleHumanized } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import { signInProviders } from '@/shared/constants/signInProviders';
import type { User } from '@/shared/records/user';
import { AuthenticationService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ProviderIcon } from '@/ui/icons/ProviderIcon';
import { TwoFactorAuthenticationDialog } from '../twoFactor/TwoFactorAuthenticationDialog';
import { ChangePasswordDialog } from './ChangePasswordDialog';

type Connection = User['providers'][number];

function isOnlyWayIn({ uuid }: Connection) {
  const { isPasswordGenerated, providers } = AuthenticationService().requireUser();
  const setUp = serverSetup$.getValue().signInProviders ?? [];
  return isPasswordGenerated && !providers.some(other => other.uuid !== uuid && setUp.includes(other.provider));
}

async function removeAuthProvider(connection: Connection, provider: string) {
  const title = t('PROFILE.SETTINGS.PROVIDERS.CONFIRM_DELETE_TITLE', { provider });
  if (isOnlyWayIn(connection)) {
    const text = t('PROFILE.SETTINGS.PROVIDERS.ONLY_WAY_IN', { provider });
    await VoxnikConfirmService().confirm({ title, text, okButtonText: t('PROFILE.SETTINGS.PASSWORD.SET') });
    return ChangePasswordDialog().open();
  }
  const text = t('PROFILE.SETTINGS.PROVIDERS.CONFIRM_DELETE_TEXT', { provider });
  await VoxnikConfirmService().confirmDelete({ title, text, okButtonText: t('BUTTONS.REMOVE') });
  requireConnection();
  await dispatchAndExplain(VoxnikStore().currentUser().deprecateProvider({ providerUUID: connection.uuid }));
}

function ConnectionRow({ connection }: { connection: Connection }) {
  const provider = Object.values(signInProviders).find(({ name }) => name === connection.provider);
  const name = provider?.displayName ?? connection.provider;
  return (
    <VoxnikUiListRow
      ref={useFocusHandOver()}
      left={provider && <ProviderIcon provider={provider} />}
      title={name}
      subTitle={dateLocaleHumanized(connection.created_at)}
      rightOnHover
      right={
        <Button
          icon="vx vx-close"
          label={t('PROFILE.SETTINGS.PROVIDERS.CONFIRM_DELETE_TITLE', { provider: name })}
          onClick={() => removeAuthProvider(connection, name).catch(reportDialogFailure)}
        />
      }
    />
  );
}

function TwoFactorRow() {
  const isEnabled = AuthenticationService().requireUser().isTwoFactorAuthenticationEnabled;
  return (
    <DialogToggle mode="modal" open={TwoFactorAuthenticationDialog}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          kind="action"
          icon="vx vx-private"
          multiline
          title={t('2FA.TITLE')}
          subTitle={t('2FA.DESCRIPTION')}
          right={t(isEnabled ? 'PROFILE.SETTINGS.SOUND.ENABLED' : 'PROFILE.SETTINGS.SOUND.DISABLED')}
        />
      )}
    </DialogToggle>
  );
}

function SignInMethods() {
  const { providers } = AuthenticationService().requireUser();
  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        {providers.length > 0 && (
          <VoxnikUiListSection header={t('THIRD_PARTY_AUTH_TITLE')}>
            {providers.map(connection => (
              <ConnectionRow key={connection.uuid} connection={connection} />
            ))}
          </VoxnikUiListSection>
        )}
        <VoxnikUiListSection>
          <DialogToggle mode="modal" open={ChangePasswordDialog}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                kind="action"
                icon="vx vx-private"
                title={t('PROFILE.SETTINGS.PASSWORD.BUTTON')}
              />
            )}
          </DialogToggle>
          <TwoFactorRow />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The ways into the account: outside providers, the password and the second factor. */
export const ProfileAuthenticationDialog = () => createDialog({ title: t('AUTHENTICATION'), body: SignInMethods });
