import { useState } from 'preact/hooks';
import { absoluteRemindersOf } from '@/activity/reminders/absoluteRemindersOf';
import { deleteReminder, markReminderAsDone, markReminderAsNotDone } from '@/activity/reminders/reminderChanges';
import { ReminderModal } from '@/activity/reminders/ReminderModal';
import { getReminderClassNames, getReminderTooltip } from '@/localization/reminderWords';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import { now$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { SectionName } from './SectionName';

function ReminderRow({ listEntry, reminder }: { listEntry: Entry; reminder: Reminder }) {
  const toggle = useDialogToggle({ mode: 'modal', open: () => ReminderModal({ listEntry, reminder }) });
  const [isPending, setPending] = useState(false);
  const text = getReminderTooltip(reminder);

  async function change(save: (reminder: Reminder) => Promise<unknown>) {
    if (isPending) return;
    setPending(true);
    await save(reminder).finally(() => setPending(false));
  }

  return (
    <VoxnikUiListRow
      {...toggle.props}
      left={
        // The spinner is drawn over the box, which stays and so keeps the focus.
        <span class="voxnik-entry-details__done-box" aria-busy={isPending}>
          <VoxnikUiCheckbox
            label={text}
            value={!!reminder.checked_at}
            onChange={isDone => change(isDone ? markReminderAsDone : markReminderAsNotDone).catch(reportDialogFailure)}
          />
          {isPending && <Spinner />}
        </span>
      }
      title={<span class={classNames(...getReminderClassNames({ reminder, now: now$.getValue() }))}>{text}</span>}
      multiline
      right={
        <RemoveValueButton
          label={t('CONTROLS.DATE.DELETE_REMINDER')}
          remove={() => change(deleteReminder)}
          takesRowAlong
        />
      }
      rightOnHover
    />
  );
}

/** The user's reminders on an entry that belong to none of its dates. */
export function RemindersSection({ listEntry }: { listEntry: Entry }) {
  const reminders = absoluteRemindersOf(listEntry);
  if (reminders.length === 0) return null;
  return (
    <VoxnikUiListSection>
      <div class="voxnik-entry-details__field" role="group" aria-label={t('REMINDERS.REMINDERS')}>
        <SectionName icon="vx vx-reminder" name={t('REMINDERS.REMINDERS')} />
        <div class="voxnik-entry-details__value">
          {reminders.map(reminder => (
            <ReminderRow key={reminder.uuid} {...{ listEntry, reminder }} />
          ))}
        </div>
      </div>
    </VoxnikUiListSection>
  );
}
