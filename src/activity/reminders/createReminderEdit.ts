import { addDuration } from '@/shared/dates/durations';
import { startInstant } from '@/shared/dates/entryInstants';
import { addTime, HOUR, startOf, toWallClock } from '@/shared/dates/zonedTime';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { now$ } from '@/shell/timing/clock';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { rescheduleReminder } from './reminderChanges';

export interface ReminderParams {
  listEntry: Entry;
  /** The date field that the reminder goes by. Without one it has a time of its own. */
  listElement?: Element;
  /** The one to change. Without it one is added. */
  reminder?: Reminder;
}

/** Where clocks go back, an hour's times come twice. Of a chosen one, that which is still to come is meant. */
function stillToCome(instant: number): number {
  const again = instant + HOUR;
  return instant <= Date.now() && toWallClock(again) === toWallClock(instant) ? again : instant;
}

/** The working copy of one reminder. */
export function createReminderEdit(_: Scope, { listEntry, listElement, reminder }: ReminderParams) {
  const givenAlarm = Date.parse(reminder?.alarmDate ?? '');
  const alarm$ = new ObservableValue(givenAlarm || startOf(addTime(Date.now(), 1, 'day'), 'minute'));
  const offset$ = new ObservableValue<string | null>(reminder?.offset ?? '1 day');

  const isUnchanged = () => (listElement ? offset$.getValue() === reminder?.offset : alarm$.getValue() === givenAlarm);

  /** NaN while the field has no date. */
  function alarm(): number {
    if (!listElement) return stillToCome(alarm$.getValue());
    const timezone = AuthenticationService().currentUser$.getValue()?.timezone;
    const start = startInstant(listEntry, listElement, timezone);
    return offset$.getValue() ? addDuration(start, offset$.getValue(), timezone, -1) : NaN;
  }

  /** The server would refuse it, and hold up the list's other changes. Called in markup, it follows the clock. */
  function isInThePast(): boolean {
    now$.getValue();
    return !isUnchanged() && alarm() <= Date.now();
  }

  return {
    alarm$,
    offset$,
    isInThePast,
    canSave: () => !isInThePast() && (!listElement || !!offset$.getValue()),

    async save(): Promise<void> {
      if (isUnchanged()) return;
      const timing = listElement ? { offset: offset$.getValue() } : { alarmDate: new Date(alarm()).toISOString() };
      if (reminder) return void (await rescheduleReminder(reminder, timing));
      const place = { listId: listEntry.listId, entryId: entryIdOf(listEntry), elementId: listElement?.id };
      await dispatchAndExplain(
        VoxnikStore()
          .reminder({ uuid: newUuid() })
          .create({ ...place, ...timing }),
      );
    },
  };
}
