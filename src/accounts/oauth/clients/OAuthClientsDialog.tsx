import { t } from '@/localization/t';
import { RouterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { InlineDialogContainer } from '@/ui/dialogs/InlineDialogContainer';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createClientList } from '../createClientList';
import { OAuthClientRow } from './OAuthClientRow';
import { OAuthCreateClientDialog } from './OAuthCreateClientDialog';

function Clients({ list, containerKey }: { list: ReturnType<typeof createClientList>; containerKey: string }) {
  const clients = list.clients$.getValue();
  const error = list.error$.getValue();
  if (error) return <LoadFailure error={error} onRetry={list.load} />;
  if (!clients) return <Spinner block />;
  if (clients.length === 0)
    return (
      <ContentPlaceholder icon="vx vx-info" title={t('OAUTH.CLIENT_OVERVIEW.NO_CLIENTS_INFO')}>
        {t('OAUTH.CLIENT_OVERVIEW.REGISTER_YOUR_CLIENTS')}
      </ContentPlaceholder>
    );

  return (
    <VoxnikUiList>
      <VoxnikUiListSection header={t('OAUTH.CLIENT_OVERVIEW.YOUR_CLIENTS')}>
        {clients.map(client => (
          <OAuthClientRow key={client.id} client={client} containerKey={containerKey} onChanged={list.load} />
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

function Portal({ dialog }: DialogProps) {
  const list = useController(createClientList, 'getOAuthClientsForSelf');
  dialog.setCloseHandler(({ reasonToClose, reject }) => {
    if (reasonToClose === 'inlineContainerDestroyed') reject();
    else if (reasonToClose === 'submitButtonClicked') void RouterService().go('index');
  });

  return (
    <>
      <DialogHeader cancelButton={null} />
      <DialogContent>
        <Clients list={list} containerKey={dialog.containerKey} />
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList look="plain">
          <VoxnikUiListSection>
            <DialogToggle mode="modal" open={() => OAuthCreateClientDialog()} onResult={list.load}>
              {toggle => (
                <VoxnikUiListRow
                  {...toggle}
                  kind="action"
                  icon="vx vx-add"
                  title={t('OAUTH.CLIENT_OVERVIEW.BUTTON_CREATE_CLIENT')}
                />
              )}
            </DialogToggle>
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** The apps that the user has registered. This dialog is a whole screen, and closes only when that is left. */
const OAuthClientsDialog = () => createDialog({ title: t('OAUTH.CLIENT_OVERVIEW.DIALOG_TITLE'), body: Portal });

export const DeveloperPortal = () => <InlineDialogContainer dialog={OAuthClientsDialog} />;
