import { dayjs, isYearFirst } from '@/shared/dates/dayjs';
import { daySpanText } from '@/shared/dates/daySpanText';
import { DAY } from '@/shared/dates/zonedTime';
import type { TimelineSection, TimelineUnit } from './Timeline';

function weekTitle({ start, days }: TimelineSection): string {
  const first = dayjs.utc(start * DAY);
  const last = first.add(days - 1, 'day');
  if (isYearFirst()) return daySpanText(+first, +last, { year: 'numeric', month: 'short', day: 'numeric' });
  if (first.month() === last.month()) return `${first.format('DD')}-${last.format('DD MMM YYYY')}`;
  return `${first.format('D MMM')} - ${last.format('D MMM YYYY')}`;
}

/** What the timeline's header calls a day, a week, a month, a quarter or a year. */
export function sectionTitle(section: TimelineSection, unit: TimelineUnit): string {
  const first = dayjs.utc(section.start * DAY);
  const titles = {
    day: () => first.format('DD[.] MMMM YYYY'),
    week: () => weekTitle(section),
    month: () => first.format('MMMM YYYY'),
    quarter: () => `${first.format('YYYY')}/Q${Math.floor(first.month() / 3) + 1}`,
    year: () => first.format('YYYY'),
  };
  return titles[unit]();
}
