import { normalizeDurationString } from '@/shared/dates/durations';
import type { Reminder } from '@/shared/records/schedule';
import type { ReminderChanges } from '@/shared/requests/activityRequests';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

const update = (reminder: Reminder, changes: ReminderChanges) =>
  dispatchAndExplain(VoxnikStore().reminder(reminder).update(changes));

/** By a duration, or "forever". */
export const postponeReminder = (reminder: Reminder, time: string) =>
  update(reminder, { timeToPostpone: time === 'forever' ? time : normalizeDurationString(time) });

export const markReminderAsDone = (reminder: Reminder) =>
  update(reminder, {
    reminder: { checked_at: reminder.checked_at ?? new Date().toISOString() },
    buildAlarmDates: false,
  });

export const markReminderAsNotDone = (reminder: Reminder) =>
  update(reminder, { reminder: { checked_at: null }, buildAlarmDates: false });

/** Also reopens a reminder that was already dismissed or postponed. */
export const rescheduleReminder = (
  reminder: Reminder,
  timing: Pick<Reminder, 'offset'> | Pick<Reminder, 'alarmDate'>,
) => update(reminder, { reminder: { ...timing, isPostponement: false, checked_at: null } });

export const deleteReminder = (reminder: Reminder) => dispatchAndExplain(VoxnikStore().reminder(reminder).deprecate());
