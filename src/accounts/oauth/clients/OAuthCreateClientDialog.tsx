import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { OAuthClientParams } from '@/sdk/core/protocol/commands';
import { InternalApiRestClient, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { alertFailure } from './alertFailure';
import { ClientFields } from './ClientFields';
import { createClientForm } from './createClientForm';
import { OAuthClientCredentialsDialog } from './OAuthClientCredentialsDialog';

async function register(client: OAuthClientParams, isFirstParty: boolean) {
  const { name: clientName, url: clientUrl, ...rest } = client;
  if (!clientUrl || !rest.privacyPolicyUrl || !rest.termsOfServiceUrl)
    await VoxnikConfirmService().confirm({
      title: t('OAUTH.CLIENT_TRUSTED_CONFIRM.TITLE'),
      text: t('OAUTH.CLIENT_TRUSTED_CONFIRM.TEXT'),
    });
  requireConnection();
  return isFirstParty
    ? InternalApiRestClient()('POST admin/oauth/first-party-clients', { body: { clientName, clientUrl, ...rest } })
    : VoxnikStore().registerOAuthClient(client);
}

function Registration({ dialog, isFirstParty }: { dialog: DialogHandle; isFirstParty: boolean }) {
  const [form] = useState(() => createClientForm());
  dialog.onSubmit(async () => {
    const client = form.read();
    const credentials = client && (await register(client, isFirstParty).catch(alertFailure));
    if (!credentials) return stayOpen;
    void OAuthClientCredentialsDialog(credentials).open();
    return undefined;
  });

  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" onClick={() => dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.CREATE')}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice />
        <ClientFields form={form} isNew />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Registers an app and shows its credentials. After a failure it stays as it was filled in. */
export const OAuthCreateClientDialog = ({ isFirstParty = false } = {}) =>
  createDialog({
    title: t('OAUTH.CLIENT_CREATE.DIALOG_TITLE'),
    body: ({ dialog }) => <Registration dialog={dialog} isFirstParty={isFirstParty} />,
  });
