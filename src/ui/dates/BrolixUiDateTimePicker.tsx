import { useLayoutEffect } from 'preact/hooks';
import { startOf, toInstant, type DateInput } from '@/shared/dates/zonedTime';
import { Calendar } from './Calendar';
import { Clock } from './Clock';
import { withTimeOf } from './withTimeOf';
import './dates.css';

export interface DateTimePickerProps {
  /** "date" and "month" give the instant at which these begin, "time" the start of a minute on the value's day. */
  kind?: 'date' | 'time' | 'full' | 'month';
  /** An instant. */
  value: number | null;
  /** Nothing earlier can be picked. When the minimum moves past the value, the value moves along. */
  minDate?: DateInput;
  onChange(value: number): void;
}

const grain = { date: 'day', month: 'month', time: 'minute', full: 'minute' } as const;

/** A calendar, a clock or both, always open, in the device's zone and the user's formats. */
export function BrolixUiDateTimePicker({ kind = 'full', value: given, minDate, onChange }: DateTimePickerProps) {
  const value = Number.isFinite(given) ? given : null;
  const limit = toInstant(minDate);
  const min = Number.isNaN(limit) ? -Infinity : startOf(limit, grain[kind]);
  useLayoutEffect(() => void (value !== null && value < min && onChange(min)), [min]);

  const pickDay = (day: number) => onChange(Math.max(min, kind === 'full' ? withTimeOf(day, value ?? day) : day));
  return (
    <div class="voxnik-ui-date-time-picker">
      {kind !== 'time' && (
        <Calendar picks={kind === 'month' ? 'months' : 'days'} value={value} minDate={min} onPick={pickDay} />
      )}
      {grain[kind] === 'minute' && <Clock value={value} minDate={min} onPick={onChange} />}
    </div>
  );
}
