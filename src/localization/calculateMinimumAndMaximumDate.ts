import { dayjs } from '@/shared/dates/dayjs';

/** Widens a span to whole days, weeks, months or years (a chart's interval); weeks begin on the user's first weekday. */
export function calculateMinimumAndMaximumDate(
  { minimum, maximum }: { minimum: Date; maximum: Date },
  interval?: string,
) {
  const unit = (['weeks', 'months', 'years'] as const).find(unit => unit === interval) ?? 'days';
  return { minimumDate: dayjs(minimum).startOf(unit).toDate(), maximumDate: dayjs(maximum).endOf(unit).toDate() };
}
