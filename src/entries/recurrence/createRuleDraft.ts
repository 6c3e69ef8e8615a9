import { recurrence } from '@/shared/constants/recurrence';
import { calendarDay } from '@/shared/dates/dayOf';
import { startInstant } from '@/shared/dates/entryInstants';
import { addTime, deviceTimezone, toWallClock } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import type { EntryValues } from '@/shared/records/entry';
import type { RecurrencePattern, Weekday } from '@/shared/records/schedule';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { amountOf } from '@/ui/dates/typedDuration';
import { weekdayAt, weekdaysInOrder } from './weekdays';

export interface RuleDraft {
  element: Element;
  /** The typed text. So is `occurrences`. */
  interval: string;
  frequency: keyof typeof recurrence.frequencies;
  weekdays: Weekday[];
  monthMode: 'sameDay' | 'first' | 'last';
  dayOfMonth: number;
  monthWeekday: Weekday;
  endMode: 'never' | 'on' | 'after';
  /** "YYYY-MM-DD". */
  endDate: string;
  occurrences: string;
}

interface Input {
  entry: EntryValues;
  element: Element;
  ruleType: RecurrencePattern['type'];
}

/** 0 for a number that the server would refuse. */
function wholeUpTo(number: string, highest: number) {
  const amount = amountOf({ number, unit: undefined });
  return amount <= highest ? amount : 0;
}

function daysOf({ frequency, weekdays, monthMode, dayOfMonth, monthWeekday }: RuleDraft): Partial<RecurrencePattern> {
  if (frequency === 'weekly')
    return { byDay: weekdaysInOrder().flatMap(weekday => (weekdays.includes(weekday) ? { weekday } : [])) };
  if (frequency !== 'monthly') return {};
  if (monthMode === 'sameDay') return { byMonthDay: [dayOfMonth] };
  return { byDay: [{ weekday: monthWeekday, nth: monthMode === 'first' ? 1 : -1 }] };
}

/** A new rule while it is edited. It starts at the entry's date, or now if the entry has none. */
export function createRuleDraft(_: Scope, { entry, element, ruleType }: Input) {
  const openedAt = Date.now();
  const startOn = (field: Element) => startInstant(entry, field) || openedAt;
  const draft$ = new ObservableValue<RuleDraft>({
    element,
    interval: '1',
    frequency: 'weekly',
    weekdays: [weekdayAt(startOn(element))],
    monthMode: 'sameDay',
    dayOfMonth: new Date(toWallClock(startOn(element))).getUTCDate(),
    monthWeekday: weekdaysInOrder()[0]!,
    endMode: 'never',
    endDate: calendarDay(addTime(startOn(element), 1, 'week'), true)!,
    occurrences: '10',
  });
  const interval = () => wholeUpTo(draft$.getValue().interval, recurrence.limits.interval);
  const count = () => wholeUpTo(draft$.getValue().occurrences, recurrence.limits.count);

  return {
    draft$: draft$.readOnly(),
    change: (changes: Partial<RuleDraft>) => draft$.setValue({ ...draft$.getValue(), ...changes }),
    interval,
    count,
    earliestEndDate: () => calendarDay(startOn(draft$.getValue().element), true)!,

    /**
     * Null while a required value is missing. At least one weekday must be marked, even if the rule does not repeat
     * weekly.
     */
    rule(): RecurrencePattern | null {
      const draft = draft$.getValue();
      if (!interval() || !draft.weekdays.length || (draft.endMode === 'after' && !count())) return null;
      return {
        type: ruleType,
        interval: interval(),
        frequency: recurrence.frequencies[draft.frequency].frequency,
        dateTimeStart: new Date(startOn(draft.element)).toISOString(),
        timezone: deviceTimezone(),
        ...daysOf(draft),
        ...{ never: {}, on: { until: draft.endDate }, after: { count: count() } }[draft.endMode],
      };
    },
  };
}

export type RuleEdit = ReturnType<typeof createRuleDraft>;
