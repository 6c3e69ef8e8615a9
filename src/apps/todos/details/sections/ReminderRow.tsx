import { absoluteRemindersOf } from '@/activity/reminders/absoluteRemindersOf';
import { deleteReminder } from '@/activity/reminders/reminderChanges';
import { ReminderModal } from '@/activity/reminders/ReminderModal';
import { getReminderClassNames, getReminderTooltip } from '@/localization/reminderWords';
import { t } from '@/localization/t';
import { now$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import type { TaskSectionProps } from './TaskSectionProps';

/** The earliest of the user's reminders on this task, or the way to a first one. */
export function ReminderRow({ list, listEntry$, canEdit }: TaskSectionProps) {
  const listEntry = listEntry$.getValue();
  const [reminder] = absoluteRemindersOf(listEntry);
  const disabled = !reminder && !canEdit;
  const toggle = useDialogToggle({ mode: 'modal', disabled, open: () => ReminderModal({ listEntry, reminder }) });
  const row = { ...toggle.props, icon: 'vx vx-reminder', disabled };
  const name = t('REMINDERS.REMINDER');

  if (!reminder) {
    if (!mayInList(list, 'updateListEntries')) return null;
    return <VoxnikUiListRow {...row} class="voxnik-todos-entry-details__value-is-unset" title={name} />;
  }
  const marks = getReminderClassNames({ reminder, now: now$.getValue() });
  return (
    <VoxnikUiListRow
      {...row}
      superTitle={name}
      title={<span class={classNames(...marks)}>{getReminderTooltip(reminder)}</span>}
      multiline
      right={<RemoveValueButton label={t('CONTROLS.DATE.DELETE_REMINDER')} remove={() => deleteReminder(reminder)} />}
      rightOnHover
    />
  );
}
