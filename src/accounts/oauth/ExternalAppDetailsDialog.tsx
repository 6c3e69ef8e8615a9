import { dateLocale } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import type { OAuthClient } from '@/shared/records/access';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ClientLinks } from './ClientLinks';

interface Params {
  client: OAuthClient;
  /** The page closes when this is done. */
  onDisconnected(): Promise<void>;
}

function AppDetails({ dialog, client, onDisconnected }: Params & { dialog: DialogHandle }) {
  const row = useDialogWork(dialog).deleteRow(async () => {
    requireConnection();
    await VoxnikStore().disconnectOAuthClientAccess({ clientId: client.id });
    await onDisconnected();
  });

  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection header={t('OAUTH.CLIENT_DETAILS.CLIENT_NAME_TITLE')}>
          <VoxnikUiListRow multiline title={client.name} />
        </VoxnikUiListSection>
        <ClientLinks client={client} />
        <VoxnikUiListSection header={t('OAUTH.CLIENT_DETAILS.CLIENT_CONNECTED_AT_TITLE')}>
          <VoxnikUiListRow icon="vx vx-created" title={dateLocale(client.connected_at)} />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <VoxnikUiListRow {...row} icon={row.disabled ? row.icon : 'fa fa-plug'} title={t('BUTTONS.DISCONNECT')} />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** An outside app that the user has let in, and the way to put it out again. */
export const ExternalAppDetailsDialog = (params: Params) =>
  createDialog({
    title: t('OAUTH.CLIENT_DETAILS.DIALOG_TITLE'),
    body: ({ dialog }) => <AppDetails dialog={dialog} {...params} />,
  });
