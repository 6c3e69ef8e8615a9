import { t } from '@/localization/t';
import type { OAuthCredentials } from '@/shared/requests/oAuthRequests';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiCopyToClipboard } from '@/ui/fields/VoxnikUiCopyToClipboard';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import '../secret.css';

const CredentialRow = ({ name, value }: { name: string; value: string }) => (
  <VoxnikUiListRow
    title={
      <VoxnikUiCopyToClipboard>
        <VoxnikUiInput class="voxnik-oauth-secret" readOnly value={value} aria-label={name} />
      </VoxnikUiCopyToClipboard>
    }
    subTitle={name}
  />
);

/** The only time that the secret is shown, so nothing but Done closes it. */
export const OAuthClientCredentialsDialog = ({ clientId, clientSecret }: OAuthCredentials) =>
  createDialog({
    title: t('OAUTH.CLIENT_CREATE.CREDENTIALS_DIALOG_TITLE'),
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, resolve }) => reasonToClose === 'submitButtonClicked' && resolve());
      return (
        <DialogContent>
          <DialogHeader cancelButton={null} />
          <VoxnikUiList>
            <VoxnikUiListSection>
              <VoxnikUiListRow kind="information" multiline title={t('OAUTH.CLIENT_CREATE.INFO_CLIENT_REGISTERED')} />
              <VoxnikUiListRow kind="error" multiline title={t('OAUTH.CLIENT_CREATE.INFO_SECRETS')} />
            </VoxnikUiListSection>
            <VoxnikUiListSection>
              <CredentialRow name={t('OAUTH.CLIENT_CREATE.CLIENT_IDENTIFIER_TITLE')} value={clientId} />
              <CredentialRow name={t('OAUTH.CLIENT_CREATE.CLIENT_SECRET_TITLE')} value={clientSecret} />
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      );
    },
  });
