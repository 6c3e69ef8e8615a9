/*
 * Rings reminders at their time, with one timer per server. setAlarmClock finds the earliest
 * waiting reminder and sets the timer; ringWhatIsDue then rings one due reminder per call, calls
 * itself again without delay and returns to setAlarmClock when none is left. Starting the server
 * runs ringWhatIsDue at once, which makes up for what came due during a stop.
 */
import { defaultApp } from '@/shared/constants/apps';
import { notificationTypes } from '@/shared/constants/notifications';
import { MINUTE } from '@/shared/dates/zonedTime';
import { change } from '../core/change';
import { isoTime } from '../core/Clock';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { findStoredEntry } from '../entries/storedEntries';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { notify } from '../notifications/notify';
import { dueReminder, isDueFor, type ReminderRow, reminders } from './reminders';

const waiting = 'NOT hasFired AND checked_at IS NULL AND alarmDate IS NOT NULL';

/** Timers stand still while the machine sleeps, so the clock is read again at least this often. */
const longestWait = MINUTE;

/**
 * Keeps the server's own context, because setAlarmClock may be called with that of a change, which
 * the timer would outlive.
 */
const timer = perServer(server => ({ server, callOff: () => {} }));

/** Each in a change of its own: it rings once, and one that fails holds up no other. Others are served in between. */
function ringWhatIsDue(
  server: Context,
  after: Pick<ReminderRow, 'alarmDate' | 'id'> = { alarmDate: '', id: 0 },
  hasFailed = false,
) {
  // Continues after the last reminder by (alarmDate, id), so one that failed and is still waiting
  // is not picked again in this pass.
  const [due] = reminders(server).select(
    `WHERE ${waiting} AND alarmDate <= ? AND (alarmDate, id) > (?, ?) ORDER BY alarmDate, id LIMIT 1`,
    [isoTime(server.clock.now()), after.alarmDate, after.id],
  );
  if (!due) return setAlarmClock(server, hasFailed ? longestWait : 0);
  try {
    change(server, { user: null, appType: defaultApp.type }, c => {
      // Set before the check below, so a reminder that isDueFor turns down leaves the waiting ones
      // too.
      const row = reminders(c).update(due.id, { hasFired: true });
      const entry = findStoredEntry(c, row.entryId)!;
      if (!isDueFor(c, row.userId, entry)) return;
      const reminder = dueReminder(c, row, entry);
      pushToUsers(c, [reminder.userId], { modelName: 'reminders', action: 'activate', data: reminder });
      notify(c, reminder.userId, notificationTypes.REMINDER, lists(c).get(reminder.listId), {
        entry,
        reminderId: due.id,
        details: { reminderTitle: reminder.title, reminderDate: reminder.date },
      });
    });
  } catch (error) {
    hasFailed = true;
    console.error(error);
  }
  timer(server).callOff = server.clock.after(0, () => ringWhatIsDue(server, due, hasFailed));
}

/** To be called after reminders were written. */
export function setAlarmClock(c: Context, shortestWait = 0): void {
  const state = timer(c);
  state.callOff();
  const [next] = c.db.column<string>(`SELECT alarmDate FROM reminders WHERE ${waiting} ORDER BY alarmDate LIMIT 1`);
  if (!next) return;
  // Due in three hours waits a minute and looks again; an overdue one gives a negative number,
  // raised to shortestWait. After a failure that is a minute, which prevents an endless quick
  // retry.
  const wait = Math.max(Math.min(Date.parse(next) - c.clock.now(), longestWait), shortestWait);
  state.callOff = c.clock.after(wait, () => ringWhatIsDue(state.server));
}

export const alarmClock = [onStart(server => ringWhatIsDue(server)), onStop(server => timer(server).callOff())];
