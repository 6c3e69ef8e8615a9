import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRowInput } from '@/ui/fields/VoxnikUiListRowInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { calendarProviders, type CalendarTarget, oAuthCalendars } from './calendarConnections';
import { ProviderRow } from './CalendarRows';
import { CalendarSyncSelectCalendarDialog } from './CalendarSyncSelectCalendarDialog';
import { getPossibleDateElements } from './syncedFields';

const Obstacle = (reason: Pick<VoxnikUiListRowProps, 'kind' | 'title'>) => (
  <>
    <DialogHeader submitButton={null} />
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow {...reason} multiline />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  </>
);

function SelectProvider({ dialog, target }: { dialog: DialogHandle<unknown>; target: CalendarTarget }) {
  const [providerId, setProviderId] = useState(calendarProviders.find(({ disabled }) => !disabled)!.id);
  const [listName, setListName] = useState('');
  const [authorized, setAuthorized] = useState<OutsideCalendars>();
  const [isWaiting, setWaiting] = useState(false);
  const name = listName.trim();
  const canGoOn = !!target.list || !!name;

  async function authorizeProvider() {
    if (!canGoOn || isWaiting) return;
    setWaiting(true);
    try {
      const account = authorized?.provider === providerId ? authorized : await oAuthCalendars(providerId);
      setAuthorized(account);
      CalendarSyncSelectCalendarDialog({ target, account, newListName: name })
        .open({ containerKey: dialog.containerKey })
        .catch(reportDialogFailure);
    } catch (error) {
      // An `Error` means that the window was closed, which needs no message. Anything else is the server's own
      // explanation.
      if (error instanceof Error) console.warn(error);
      else reportDialogFailure(error);
    } finally {
      setWaiting(false);
    }
  }
  dialog.onSubmit(() => {
    void authorizeProvider();
    return stayOpen;
  });

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" busy={isWaiting} disabled={!canGoOn} onClick={() => void authorizeProvider()}>
            {t('BUTTONS.NEXT')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          {!target.list && (
            <VoxnikUiListSection footer={t('CREATE_LIST_DIALOG.LIST_NAME_EXPLANATION')}>
              <VoxnikUiListRowInput placeholder={t('NAME')} value={listName} onChange={setListName} />
            </VoxnikUiListSection>
          )}
          <VoxnikUiListSection header={t('LIST_ADD_ONS.CALENDAR_SYNC.SYNCHRONIZE_EXTERNAL_CALENDAR')}>
            <ProviderRow value={providerId} onChange={setProviderId} />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** The first of the pages that connect a list, or a new one, with an outside calendar. */
export const CalendarSyncSelectProviderDialog = (target: CalendarTarget) =>
  createDialog<unknown, Element[] | undefined>({
    title: t('LIST_ADD_ONS.CALENDAR_SYNC.NAME'),
    isWizard: true,
    load: async () => target.list && VoxnikStore().elements({ listId: target.list.id }).load(),
    body({ dialog, data: fields }) {
      if (voxnikIsOnMobile)
        return <Obstacle kind="information" title={t('LIST_ADD_ONS.CALENDAR_SYNC.NO_SETUP_ON_MOBILE')} />;
      if (fields && !getPossibleDateElements(fields).length)
        return <Obstacle kind="error" title={t('USER_CALENDAR_VIEW.CHOOSE_DATE_ELEMENT_DIALOG.NO_DATE_ELEMENT')} />;
      return <SelectProvider dialog={dialog} target={target} />;
    },
  });
