import { useState } from 'preact/hooks';
import { dateLocale } from '@/localization/dateLocale';
import { describeError } from '@/localization/describeError';
import { unitWord } from '@/localization/durationWords';
import { t } from '@/localization/t';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { splitDurationString } from '@/shared/dates/durations';
import type { Reminder } from '@/shared/records/schedule';
import type { ObservableValue } from '@/shell/ObservableValue';
import { ReminderTemplateService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { BrolixUiDateTimePicker } from '@/ui/dates/BrolixUiDateTimePicker';
import { withTimeOf } from '@/ui/dates/withTimeOf';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayShowDesktopNotifications } from '../notifications/showDesktopNotification';
import { createReminderEdit, type ReminderParams } from './createReminderEdit';
import { deleteReminder } from './reminderChanges';
import { ReminderOffsetControl } from './ReminderOffsetControl';
import { wantsReminders } from './wantsReminders';
import './reminders.css';

function AlarmPickers({ alarm$, problem }: { alarm$: ObservableValue<number>; problem?: string }) {
  const [minDate] = useState(Date.now);
  const alarm = alarm$.getValue();
  return (
    <VoxnikUiListSection>
      <VoxnikUiListRow
        icon="vx vx-due-date"
        superTitle={t('REMINDERS.REMIND_ME_ON')}
        title={dateLocale(alarm)}
        subTitle={problem && <span role="alert">{problem}</span>}
        subTitleKind="error"
        multiline
      />
      <div class="voxnik-reminder-pickers">
        <BrolixUiDateTimePicker
          kind="date"
          value={alarm}
          minDate={minDate}
          onChange={day => alarm$.setValue(withTimeOf(day, alarm))}
        />
        <BrolixUiDateTimePicker kind="time" value={alarm} onChange={time => alarm$.setValue(time)} />
      </div>
    </VoxnikUiListSection>
  );
}

const postponementText = ({ alarmDate }: Reminder) =>
  alarmDate
    ? t('REMINDERS.REMINDER_MODAL.POSTPONED_TO', { date: dateLocale(alarmDate) })
    : t('REMINDERS.REMINDER_MODAL.POSTPONED_IGNORED');

function defaultText(offset: string) {
  const [amount = 0, unit = ''] = splitDurationString(offset);
  const words = t('DATE_AND_TIME.DURATION', { number: amount, unit: unitWord(unit, Math.abs(amount)) });
  return t('REMINDERS.REMINDER_MODAL.DEFAULT_IS_SET', { offset: words });
}

function ReminderEditor({ dialog, params }: { dialog: DialogHandle; params: ReminderParams }) {
  const { listElement, reminder } = params;
  const edit = useController(createReminderEdit, params);
  const work = useDialogWork(dialog, {
    label: t('BUTTONS.SAVE'),
    canSubmit: edit.canSave,
    submit() {
      // Asks for the permission now, because nobody may be looking at this tab when the reminder rings.
      if (wantsReminders('desktopNotification')) void mayShowDesktopNotifications();
      return edit.save();
    },
  });
  const problem = edit.isInThePast() ? describeError(VoxnikErrorCodes.REMINDER_IN_THE_PAST) : undefined;
  const template = listElement && ReminderTemplateService().getReminderTemplate({ elementId: listElement.id });
  const notes = [reminder?.isPostponement && postponementText(reminder), template && defaultText(template.offset)];

  return (
    <>
      {work.header}
      <DialogContent>
        <VoxnikUiList>
          {listElement ? (
            <ReminderOffsetControl
              offset={edit.offset$.getValue()}
              onChange={offset => edit.offset$.setValue(offset)}
              problem={problem}
            />
          ) : (
            <AlarmPickers alarm$={edit.alarm$} problem={problem} />
          )}
          {notes.some(Boolean) && (
            <VoxnikUiListSection>
              {notes.map(note => note && <VoxnikUiListRow key={note} kind="information" title={note} multiline />)}
            </VoxnikUiListSection>
          )}
          {reminder && (
            <VoxnikUiListSection>
              <VoxnikUiListRow
                title={t('CONTROLS.DATE.DELETE_REMINDER')}
                {...work.deleteRow(() => deleteReminder(reminder))}
              />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Adds, changes or deletes one reminder of the user, and saves that itself. */
export const ReminderModal = (params: ReminderParams) =>
  createDialog({
    title: t(`REMINDERS.REMINDER_MODAL.${params.reminder ? 'CHANGE' : 'ADD'}_PERSONAL_REMINDER`),
    body: ({ dialog }) => <ReminderEditor dialog={dialog} params={params} />,
  });
