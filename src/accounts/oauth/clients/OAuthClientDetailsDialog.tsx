import { dateLocale } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import type { OAuthClient } from '@/shared/records/access';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ClientLinks } from '../ClientLinks';
import { isTrustedClient } from '../isTrustedClient';
import { alertFailure } from './alertFailure';
import { ClientFields, pkce } from './ClientFields';
import { createClientDetails } from './createClientDetails';
import { OAuthClientCredentialsDialog } from './OAuthClientCredentialsDialog';

const Facts = ({ client }: { client: OAuthClient }) => (
  <>
    <VoxnikUiListSection
      header={t('OAUTH.CLIENT_CREATE.CLIENT_GENERAL_TITLE')}
      footer={client.isPublic && <Text id="OAUTH.CLIENT_DETAILS.CLIENT_PUBLIC_INFO" values={pkce} />}
    >
      <VoxnikUiListRow multiline superTitle={t('OAUTH.CLIENT_DETAILS.CLIENT_NAME_TITLE')} title={client.name} />
      <VoxnikUiListRow
        multiline
        superTitle={t('OAUTH.CLIENT_DETAILS.CLIENT_REDIRECT_URI_TITLE')}
        title={client.redirectUri}
      />
      {!isTrustedClient(client) && (
        <VoxnikUiListRow kind="error" multiline title={t('OAUTH.CLIENT_TRUSTED_CONFIRM.TEXT')} />
      )}
    </VoxnikUiListSection>
    <ClientLinks client={client} />
    <VoxnikUiListSection header={t('OAUTH.CLIENT_DETAILS.CLIENT_CREATED_AT_TITLE')}>
      <VoxnikUiListRow icon="vx vx-created" title={dateLocale(client.created_at)} />
    </VoxnikUiListSection>
  </>
);

function Details({ dialog, client }: { dialog: DialogHandle; client: OAuthClient }) {
  const c = useController(createClientDetails, client);
  const form = c.form$.getValue();

  dialog.setCloseHandler(async ({ reasonToClose, resolve }) => {
    if (form && reasonToClose === 'submitShortcut') await c.save();
    // When the screen around the dialog has been removed, it closes in any case.
    else if ((await c.mayClose()) || reasonToClose === 'inlineContainerDestroyed') resolve();
  });

  const resetSecret = () =>
    c.resetClientSecret().then(credentials => void OAuthClientCredentialsDialog(credentials).open(), alertFailure);
  const remove = () => c.delete().then(() => dialog.submitWith(), alertFailure);

  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          {form ? <ClientFields form={form} /> : <Facts client={c.saved$.getValue()} />}
        </VoxnikUiList>
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList look="plain">
          <VoxnikUiListSection>
            {/* "Change" and "Save" are the same row, so that it keeps the focus. */}
            <VoxnikUiListRow
              kind="action"
              icon={form ? 'vx vx-save' : 'vx vx-edit'}
              title={t(form ? 'BUTTONS.SAVE' : 'BUTTONS.CHANGE')}
              onClick={form ? c.save : c.edit}
            />
            {form ? (
              <VoxnikUiListRow
                key="cancel"
                kind="destructive-action"
                icon="vx vx-close"
                title={t('BUTTONS.CANCEL')}
                onClick={c.cancelEdit}
              />
            ) : (
              <>
                <VoxnikUiListRow
                  kind="destructive-action"
                  icon="vx vx-private"
                  title={t('OAUTH.CLIENT_DETAILS.RESET_SECRET')}
                  onClick={resetSecret}
                />
                <VoxnikUiListRow
                  kind="destructive-action"
                  icon="vx vx-delete"
                  title={t('BUTTONS.DELETE')}
                  onClick={remove}
                />
              </>
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** Resolves however it is closed: the app may have been changed before. */
export const OAuthClientDetailsDialog = (client: OAuthClient) =>
  createDialog({
    title: t('OAUTH.CLIENT_DETAILS.DIALOG_TITLE'),
    body: ({ dialog }) => <Details dialog={dialog} client={client} />,
  });
