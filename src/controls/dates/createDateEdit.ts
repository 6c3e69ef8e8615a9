import { isEqual } from 'es-toolkit';
import { formatSettings } from '@/localization/formatSettings';
import { formatDate } from '@/shared/dates/dateDisplay';
import { instantOf } from '@/shared/dates/dayOf';
import { addDuration, splitDurationString } from '@/shared/dates/durations';
import { addTime, DAY, fromWallClock, startOf, toInstant, toWallClock } from '@/shared/dates/zonedTime';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { durationOf, type TypedDuration } from '@/ui/dates/typedDuration';
import type { CloseReason } from '@/ui/dialogs/DialogClosed';
import type { CloseHandler } from '@/ui/dialogs/DialogHandle';
import type { DateEditParams, DateEditResult } from './DateEditResult';
import { guessTime, readDay, readTime } from './readTyped';

type Side = 'start' | 'end';

export type DateField = `${Side}${'Date' | 'Time'}`;

/**
 * What the person has entered. Start and end exist only as these four texts. A choice in a picker changes them as
 * typing does.
 */
export interface DateDraft extends Record<DateField, string> {
  /** The field for which a picker is shown. */
  active: DateField;
  hasTime: boolean;
  hasEnd: boolean;
  hasDuration: boolean;
  duration: TypedDuration;
  hasReminder: boolean;
  offset: string | null;
}

/** Reasons that save a change, but say nothing about the value that the dialog has opened on. */
const passingReasons: CloseReason[] = ['clickOutside', 'backButtonClicked', 'toggleButtonClicked'];

export const clearedDate: DateEditResult = { date: null, hasTime: null, endDate: null, duration: null, reminder: null };

const orElse = (instant: number, fallback: number) => (Number.isNaN(instant) ? fallback : instant);

/** One edit of a date with its time, its end or duration and its reminder. It stores nothing. */
export function createDateEdit(_: Scope, params: DateEditParams) {
  const { dateFormat, timeFormat } = formatSettings();
  const isTimed = params.hasTime ?? true;
  const given = { start: instantOf(params.date, isTimed), end: instantOf(params.endDate, isTimed) };
  const earliestDay = orElse(startOf(toInstant(params.minDate), 'day'), -Infinity);

  const dayText = (instant: number) => formatDate(instant, dateFormat);
  const timeText = (instant: number) => formatDate(instant, timeFormat);
  const textsOf = (side: Side, at: number) => ({ [`${side}Date`]: dayText(at), [`${side}Time`]: timeText(at) });
  const usualEnd = (start: number, hasTime: boolean) => addTime(start, 1, hasTime ? 'hour' : 'day');

  const firstStart = Math.max(orElse(given.start, Date.now()), earliestDay);
  const [amount, unit] = splitDurationString(params.duration || '1 day');
  const draft$ = new ObservableValue({
    ...textsOf('start', firstStart),
    ...textsOf('end', orElse(given.end, usualEnd(firstStart, isTimed))),
    active: 'startDate',
    hasTime: isTimed,
    hasEnd: params.showEndDate !== false && !Number.isNaN(given.end),
    hasDuration: params.showDuration !== false && !!params.duration,
    duration: { number: String(amount || 1), unit },
    hasReminder: params.showReminder !== false && !!params.reminder,
    offset: params.reminder?.offset ?? '1 day',
  } as DateDraft);
  const draft = () => draft$.getValue();
  const change = (changes: Partial<DateDraft>) => draft$.setValue({ ...draft(), ...changes });

  /** The field that takes the focus after the next render. */
  const focus$ = new ObservableValue<{ field: DateField | 'duration' }>({ field: 'startDate' });
  function focus(field: DateField | 'duration') {
    change({ active: field === 'duration' ? 'startDate' : field });
    focus$.setValue({ field });
  }

  const dayOf = (side: Side) => readDay(draft()[`${side}Date`], dateFormat);
  const timeOf = (side: Side) => (draft().hasTime ? readTime(draft()[`${side}Time`], timeFormat) : 0);

  function instantAt(side: Side): number {
    const wall = dayOf(side) + timeOf(side);
    // When the clocks go back, the same time occurs twice. If the time was not changed, it must stay the one that was
    // stored.
    const untouched = startOf(given[side], 'minute');
    return toWallClock(untouched) === wall ? untouched : fromWallClock(wall);
  }

  const earliestEnd = () => addTime(instantAt('start'), 1, draft().hasTime ? 'minute' : 'day');

  function keepEndAfterStart() {
    const earliest = earliestEnd();
    if (draft().hasEnd && !Number.isNaN(earliest) && !(instantAt('end') >= earliest)) change(textsOf('end', earliest));
  }

  function invalidFields(): Record<DateField, boolean> {
    const { hasEnd, hasTime } = draft();
    const endsTooEarly = instantAt('end') < earliestEnd();
    const isTimeAtFault = hasTime && dayOf('end') === dayOf('start');
    return {
      startDate: !(fromWallClock(dayOf('start')) >= earliestDay),
      startTime: Number.isNaN(timeOf('start')),
      endDate: hasEnd && (Number.isNaN(dayOf('end')) || (endsTooEarly && !isTimeAtFault)),
      endTime: hasEnd && (Number.isNaN(timeOf('end')) || (endsTooEarly && isTimeAtFault)),
    };
  }

  /** The server refuses reminders in the past. One that was not changed is not sent, and may lie there. */
  function isReminderInThePast(): boolean {
    const { hasReminder, offset } = draft();
    if (!hasReminder || !offset || offset === params.reminder?.offset) return false;
    return addDuration(instantAt('start'), offset, undefined, -1) < Date.now();
  }

  /** Null while anything is invalid. */
  function result(): DateEditResult | null {
    const { startDate, hasTime, hasEnd, hasDuration, hasReminder, offset } = draft();
    if (startDate.trim() === '') return clearedDate;
    const duration = hasDuration ? durationOf(draft().duration) : null;
    const isWanting = (hasDuration && !duration) || (hasReminder && !offset);
    if (isWanting || isReminderInThePast() || Object.values(invalidFields()).includes(true)) return null;
    return {
      date: new Date(instantAt('start')).toISOString(),
      hasTime,
      endDate: hasEnd ? new Date(instantAt('end')).toISOString() : null,
      duration,
      reminder: hasReminder ? { offset: offset! } : null,
    };
  }

  function type(field: DateField, text: string) {
    change({ [field]: text });
    if (field.startsWith('start')) keepEndAfterStart();
  }

  const firstDraft = { ...draft(), result: result() };
  let hasPicked = false;

  const onClose: CloseHandler<DateEditResult> = ({ isCancel, reasonToClose, resolve, reject }) => {
    if (isCancel && reasonToClose !== 'clickOutside') return reject();
    const outcome = result();
    // Without a date, the dialog opens on today. If the person picks today, nothing seems to have changed, but the date
    // must be saved.
    const isMeant = hasPicked && Number.isNaN(given.start);
    const isUntouched = outcome
      ? isEqual(outcome, firstDraft.result)
      : isEqual({ ...draft(), result: null }, firstDraft);
    if (passingReasons.includes(reasonToClose) && isUntouched && !isMeant) reject();
    else if (outcome) resolve(outcome);
    else console.warn('The date is invalid: ', formatDate(instantAt('start'), `${dateFormat} ${timeFormat}`));
  };

  return {
    draft$: draft$.readOnly(),
    focus$: focus$.readOnly(),
    invalidFields,
    isReminderInThePast,
    result,
    onClose,
    type,
    activate: (active: DateField) => change({ active }),
    setDuration: (duration: TypedDuration) => change({ duration }),
    setOffset: (offset: string | null) => change({ offset }),

    /** Completes a time that was typed in a short form, such as "9". */
    completeTime(field: DateField) {
      const time = guessTime(draft()[field]);
      if (!Number.isNaN(time)) type(field, formatDate(time, timeFormat, 'UTC'));
    },

    /** The props of the picker for the active field. */
    picker() {
      const { active } = draft();
      const side = active.startsWith('start') ? 'start' : 'end';
      const isDay = active.endsWith('Date');
      const anyDay = orElse(dayOf(side), Math.floor(toWallClock(firstStart) / DAY) * DAY);
      const value = fromWallClock(isDay ? dayOf(side) : anyDay + timeOf(side));
      return {
        kind: isDay ? ('date' as const) : ('time' as const),
        value: Number.isNaN(value) ? null : value,
        minDate: side === 'end' ? earliestEnd() : isDay ? params.minDate : null,
        onChange(picked: number) {
          hasPicked = true;
          type(active, isDay ? dayText(picked) : timeText(picked));
          keepEndAfterStart();
        },
      };
    },

    toggleTime() {
      const hasTime = !draft().hasTime;
      change({ hasTime, startTime: timeText(Date.now()) });
      keepEndAfterStart();
      focus(hasTime ? 'startTime' : 'startDate');
    },

    /** A date has either an end or a duration. If both are stored, each can still be switched off. */
    toggleEnd() {
      const { hasEnd, hasDuration, hasTime } = draft();
      if (hasDuration && !hasEnd) return;
      change({ hasEnd: !hasEnd, ...textsOf('end', usualEnd(orElse(instantAt('start'), firstStart), hasTime)) });
      focus(hasEnd ? 'startDate' : 'endDate');
    },

    toggleDuration() {
      const { hasEnd, hasDuration, duration } = draft();
      if (hasEnd && !hasDuration) return;
      change({ hasDuration: !hasDuration, duration: { ...duration, number: '1' } });
      focus(hasDuration ? 'startDate' : 'duration');
    },

    toggleReminder: () => change({ hasReminder: !draft().hasReminder, offset: draft().offset ?? '1 day' }),
  };
}

export type DateEdit = ReturnType<typeof createDateEdit>;
