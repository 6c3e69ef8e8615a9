import { useState } from 'preact/hooks';
import { createListFromCalendar, oAuthCalendars } from '@/addons/calendarSync/calendarConnections';
import {
  calendarOptions,
  CalendarSection,
  ProviderRow,
  SynchronizationStartRows,
  useSynchronizationStart,
} from '@/addons/calendarSync/CalendarRows';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { List, Workspace } from '@/shared/records/list';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import { newUuid } from '@/shared/uuid';
import { ToastService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRowInput } from '@/ui/fields/VoxnikUiListRowInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikListImporters } from '../listImporters';

interface Params {
  workspace: Pick<Workspace, 'id'>;
  /** The dialog stays open: closing it and showing the list is the caller's part. */
  onCreationComplete(result: { list: List }): void;
}

function Creation({ dialog, workspace, onCreationComplete }: Params & DialogProps) {
  const [newListName, setNewListName] = useState('');
  const [providerId, setProviderId] = useState<string>();
  const [account, setAccount] = useState<OutsideCalendars>();
  const [calendarId, setCalendarId] = useState<string>();
  const [isBusy, setBusy] = useState(false);
  const start = useSynchronizationStart();
  const name = newListName.trim();

  async function authorize() {
    if (!providerId || !name || isBusy) return;
    setBusy(true);
    try {
      setAccount(await oAuthCalendars(providerId));
    } catch (error) {
      console.warn(error);
      const message = error instanceof Error ? error.message : describeError(error);
      ToastService().create({
        type: 'error',
        message: message || t('LIST_ADD_ONS.CALENDAR_SYNC.AUTHORIZATION_FAILED'),
        showOkayButton: true,
      });
    } finally {
      setBusy(false);
    }
  }

  async function create({ provider, refreshToken }: OutsideCalendars) {
    if (!calendarId || isBusy) return;
    setBusy(true);
    const listPrototype = { name, uuid: newUuid(), defaultViewModus: viewTypes.CALENDAR };
    const body = { provider, refreshToken, calendarId, fromDate: start.fromDate, listPrototype };
    await createListFromCalendar(workspace.id, body)
      .then(list => onCreationComplete({ list }), reportDialogFailure)
      .finally(() => setBusy(false));
  }

  const goOn = () => void (account ? create(account) : authorize());
  dialog.onSubmit(() => {
    goOn();
    return stayOpen;
  });

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" busy={isBusy} disabled={account ? !calendarId : !name || !providerId} onClick={goOn}>
            {t('LIST_ADD_ONS.CALENDAR_SYNC.CONNECT')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          {account ? (
            <>
              <CalendarSection
                account={account}
                options={calendarOptions(account)}
                value={calendarId}
                onChange={setCalendarId}
              />
              <VoxnikUiListSection>
                <SynchronizationStartRows start={start} />
              </VoxnikUiListSection>
            </>
          ) : (
            <>
              <VoxnikUiListSection footer={t('CREATE_LIST_DIALOG.LIST_NAME_EXPLANATION')}>
                <VoxnikUiListRowInput placeholder={t('NAME')} value={newListName} onChange={setNewListName} />
              </VoxnikUiListSection>
              <VoxnikUiListSection footer={t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZE_EXTERNAL_CALENDAR')}>
                <ProviderRow value={providerId} onChange={setProviderId} />
              </VoxnikUiListSection>
            </>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** A new list from an outside calendar, in one dialog. */
export const CreateListFromCalendarSyncDialog = (params: Params) =>
  createDialog({
    title: VoxnikListImporters.CALENDAR_SYNC.name,
    isWizard: true,
    onlyAcceptSubmitMultilineShortcut: true,
    body: props => <Creation {...props} {...params} />,
  });
