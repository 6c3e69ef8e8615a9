import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { OAuthClient } from '@/shared/records/access';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { AuthenticationService, RouterService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiClipboardButton } from '@/ui/fields/VoxnikUiClipboardButton';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { OutsideAccounts } from '../connections/OutsideAccounts';
import { createClientList } from './createClientList';
import { ExternalAppDetailsDialog } from './ExternalAppDetailsDialog';
import './secret.css';

function ApiKey() {
  const key = AuthenticationService().requireUser().api_key;
  const [isGenerating, setGenerating] = useState(false);

  async function generateNewApiKey() {
    if (isGenerating) return;
    requireConnection();
    setGenerating(true);
    await dispatchAndExplain(VoxnikStore().currentUser().changeApiKey()).finally(() => setGenerating(false));
  }

  return (
    <VoxnikUiListSection header={t('PROFILE.SETTINGS.API_KEY.TITLE')}>
      {key && (
        <VoxnikUiListRow
          multiline
          title={<code class="voxnik-oauth-secret">{key}</code>}
          right={<VoxnikUiClipboardButton getText={() => key} />}
        />
      )}
      <VoxnikUiListRow
        kind="action"
        title={t('PROFILE.SETTINGS.API_KEY.GENERATE')}
        disabled={isGenerating}
        right={isGenerating && <Spinner />}
        onClick={() => generateNewApiKey().catch(reportDialogFailure)}
      />
    </VoxnikUiListSection>
  );
}

function ExternalApps({ containerKey }: { containerKey: string }) {
  const c = useController(createClientList, 'getOAuthClientsWithAccessToSelf');
  const apps = c.clients$.getValue() ?? [];
  // Offline, the dialog says so already.
  const error = useIsOnline() && c.error$.getValue();
  if (!error && apps.length === 0) return null;

  // Opened without a toggle: disconnecting an app removes its row, and with it the toggle, before the page has closed.
  const openDetails = (client: OAuthClient) =>
    ExternalAppDetailsDialog({ client, onDisconnected: c.load }).open({ containerKey }).catch(reportDialogFailure);

  return (
    <VoxnikUiListSection header={t('PROFILE.SETTINGS.INTEGRATIONS.EXTERNAL_APPS')}>
      {error ? (
        <LoadFailure error={error} onRetry={c.load} />
      ) : (
        apps.map(app => <VoxnikUiListRow key={app.id} title={app.name} disclosure onClick={() => openDetails(app)} />)
      )}
    </VoxnikUiListSection>
  );
}

function Developers() {
  const router = RouterService();
  const href = router.href('apiDocumentation.overview', { page: 'developer-portal' });
  return (
    <VoxnikUiListSection
      header={t('PROFILE.SETTINGS.INTEGRATIONS.DEVELOPER')}
      footer={<Text id="PROFILE.SETTINGS.INTEGRATIONS.SEE_DEVELOPER_PORTAL_DOCS" values={{ href }} />}
    >
      <VoxnikUiListRow kind="information" multiline title={t('PROFILE.SETTINGS.INTEGRATIONS.GOT_YOUR_OWN_APP')} />
      <VoxnikUiListRow
        kind="action"
        title={t('PROFILE.SETTINGS.INTEGRATIONS.DEVELOPER_PORTAL')}
        href={getAbsolutePath(router.href('oauthClients'))}
        target="_blank"
      />
    </VoxnikUiListSection>
  );
}

const Integrations = ({ dialog }: DialogProps) => (
  <DialogContent>
    <VoxnikUiList>
      <OfflineNotice />
      <OutsideAccounts />
      <ApiKey />
      <ExternalApps containerKey={dialog.containerKey} />
      <Developers />
    </VoxnikUiList>
  </DialogContent>
);

/** The ways in which programs reach the account: the API key and the outside apps. */
export const ProfileIntegrationsDialog = () =>
  createDialog({ title: t('PROFILE.TABS.INTEGRATIONS'), body: Integrations });
