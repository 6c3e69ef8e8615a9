import { MINUTE } from '@/shared/dates/zonedTime';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { eventBus } from '@/shared/eventBus';
import type { DueReminder, Reminder } from '@/shared/records/schedule';
import { globals } from '@/shell/globals';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ReminderService, VoxnikStore } from '@/shell/services';
import { now$ } from '@/shell/timing/clock';

/** Longer than the minute for which a hidden tab may hold back the app's clock. */
const NEAR = 2 * MINUTE;

const alarmOf = ({ alarmDate }: Reminder) => Date.parse(alarmDate!);

/**
 * This app's reminders whose time has come, the latest first, by the device's clock and without a connection too.
 * A timer stands still while the device sleeps, so it is set only when the app's clock shows that an alarm is near.
 */
export function followDueReminders(scope: Scope): ReadOnlyObservableValue<DueReminder[]> {
  const voxnik = VoxnikStore();
  const due$ = new ObservableValue<DueReminder[]>([]);
  const begin = scope.newestOnly();
  let nextAlarm = Infinity;
  let untilNextCheck = scope.child();

  /** Checks again when a reminder's task changes: somebody may have ticked, archived, renamed or restored it. */
  function watchTasksOf(passed: Reminder[]) {
    const entryIds = new Set(passed.map(({ entryId }) => entryId));
    for (const listId of new Set(passed.map(each => each.listId))) {
      const entries = voxnik.entries({ listId });
      untilNextCheck.add(entries.onReloadNeeded(recheck));
      untilNextCheck.add(
        entries.subscribe(({ added = [], changed = [], removed = [] }) => {
          if ([added, changed, removed].flat().some(entry => entryIds.has(entryIdOf(entry)))) recheck();
        }),
      );
    }
  }

  async function check() {
    const isNewest = begin();
    const now = Date.now();
    const open = ReminderService()
      .getReminders()
      .filter(({ alarmDate, checked_at }) => alarmDate && !checked_at);
    const passed = open.filter(each => alarmOf(each) <= now);
    nextAlarm = open.map(alarmOf).reduce((next, alarm) => (alarm > now ? Math.min(next, alarm) : next), Infinity);
    untilNextCheck.destroy();
    untilNextCheck = scope.child();
    watchTasksOf(passed);

    const due = await voxnik.reminders().loadDue({ now, appType: globals.appType });
    if (!isNewest()) return;
    due$.setValue(due);
    if (nextAlarm - now > NEAR) return;
    // Set after the host's answer: a hidden tab delays a timer that was set by another timer.
    const timer = setTimeout(recheck, nextAlarm - Date.now());
    untilNextCheck.add(() => clearTimeout(timer));
  }
  function recheck(): void {
    check().catch(console.warn);
  }

  scope.add(ReminderService().onChange(recheck));
  scope.add(now$.onChange(now => nextAlarm - now <= NEAR && recheck()));
  scope.add(voxnik.onConnectionChanged(recheck));
  for (const event of ['voxnik-list-added', 'voxnik-list-changed', 'voxnik-list-removed'] as const)
    scope.add(eventBus.on(event, recheck));
  recheck();
  return due$.readOnly();
}
