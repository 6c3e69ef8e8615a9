import { dateTimeFilterModi as modi } from '../constants/filters';
import { startOfTheWeekValues } from '../constants/formats';
import { addTime, endOf, startOf, toInstant, type DateInput, type TimeUnit } from './zonedTime';

/** Instants, both inside the range; null for an open end. */
export interface DateRange {
  from: number | null;
  to: number | null;
}

interface DateFilter {
  dateFilterType: number;
  user?: { timezone?: string | null; settings?: { startOfTheWeek?: string | null } | null } | null;
  dateFrom?: DateInput;
  dateTo?: DateInput;
  now?: DateInput;
}

const periods = new Map<number, [unit: TimeUnit, fromNow: number]>([
  [modi.YESTERDAY, ['day', -1]],
  [modi.TODAY, ['day', 0]],
  [modi.TOMORROW, ['day', 1]],
  [modi.LAST_WEEK, ['week', -1]],
  [modi.THIS_WEEK, ['week', 0]],
  [modi.NEXT_WEEK, ['week', 1]],
  [modi.LAST_MONTH, ['month', -1]],
  [modi.THIS_MONTH, ['month', 0]],
  [modi.NEXT_MONTH, ['month', 1]],
  [modi.LAST_YEAR, ['year', -1]],
  [modi.THIS_YEAR, ['year', 0]],
  [modi.NEXT_YEAR, ['year', 1]],
]);

/** Whether a date filter means other days tomorrow. */
export const isRelativePeriod = (dateFilterType: unknown) => periods.has(Number(dateFilterType));

const modiWithoutDates: readonly number[] = [modi.EVERYTIME, modi.EMPTY, modi.FILLED];

/** The bounds of a date filter in the user's zone (UTC without one); nothing for an unknown mode. */
export function buildDateRange({ dateFilterType, user, dateFrom, dateTo, now }: DateFilter): DateRange | undefined {
  if (modiWithoutDates.includes(dateFilterType)) return { from: null, to: null };
  const timezone = user?.timezone || 'UTC';

  if (dateFilterType === modi.CUSTOM) {
    const bound = (date: DateInput) => {
      const instant = toInstant(date, timezone);
      return Number.isNaN(instant) ? null : instant;
    };
    return { from: bound(dateFrom), to: bound(dateTo) };
  }

  const period = periods.get(dateFilterType);
  if (!period) {
    console.error('Unsupported date filter type', dateFilterType);
    return undefined;
  }
  const [unit, fromNow] = period;
  const weekStart = user?.settings?.startOfTheWeek === startOfTheWeekValues.MONDAY ? 1 : 0;
  const inside = addTime(toInstant(now ?? Date.now(), timezone), fromNow, unit, timezone);
  return { from: startOf(inside, unit, timezone, weekStart), to: endOf(inside, unit, timezone, weekStart) };
}
