import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { goToListState } from '@/platform/url/routeTargets';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { type CalendarTarget, createListFromCalendar } from './calendarConnections';
import { calendarOptions, CalendarSection, SynchronizationStartRows, useSynchronizationStart } from './CalendarRows';
import { CalendarSyncSelectElementsDialog } from './CalendarSyncSelectElementsDialog';

const NEW_CALENDAR = 'voxnik-calendar-sync-create-calendar';

interface Params {
  target: CalendarTarget;
  account: OutsideCalendars;
  newListName: string;
}

function SelectCalendar({ dialog, target, account, newListName }: Params & { dialog: DialogHandle<unknown> }) {
  const { list, workspace } = target;
  const name = list?.name ?? newListName;
  const options = [
    {
      id: NEW_CALENDAR,
      name: t('LIST_ADD_ONS.CALENDAR_SYNC.CREATE_CALENDAR'),
      subTitle: t('LIST_ADD_ONS.CALENDAR_SYNC.CREATE_NEW_GOOGLE_CALENDAR', { name }),
    },
    ...calendarOptions(account),
  ];
  const [calendarId, setCalendarId] = useState(NEW_CALENDAR);
  const start = useSynchronizationStart();
  const [isCreating, setCreating] = useState(false);
  const { provider, refreshToken } = account;
  const calendar = calendarId === NEW_CALENDAR ? { calendarName: name } : { calendarId };
  const choice = { provider, refreshToken, ...calendar, fromDate: start.fromDate };

  const selectCalendarElements = () =>
    CalendarSyncSelectElementsDialog({ list: list!, choice })
      .open({ containerKey: dialog.containerKey })
      .catch(reportDialogFailure);

  dialog.onSubmit(async () => {
    if (!workspace) {
      void selectCalendarElements();
      return stayOpen;
    }
    setCreating(true);
    const body = { ...choice, listPrototype: { name } };
    const made = await createListFromCalendar(workspace.id, body).finally(() => setCreating(false));
    void goToListState({ listShortId: made.shortId, listName: made.name });
    return made;
  });

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" busy={isCreating} onClick={() => void dialog.submit()}>
            {t(workspace ? 'LIST_ADD_ONS.CALENDAR_SYNC.CONNECT' : 'BUTTONS.NEXT')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <CalendarSection account={account} options={options} value={calendarId} onChange={setCalendarId} />
          <VoxnikUiListSection>
            <SynchronizationStartRows start={start} />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Which calendar, and from when on. For a new list this is the last page. */
export const CalendarSyncSelectCalendarDialog = (params: Params) =>
  createDialog<unknown>({
    title: t('LIST_ADD_ONS.CALENDAR_SYNC.NAME'),
    isWizard: true,
    body: ({ dialog }) => <SelectCalendar dialog={dialog} {...params} />,
  });
