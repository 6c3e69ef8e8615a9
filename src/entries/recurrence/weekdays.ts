import { formatSettings } from '@/localization/formatSettings';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import { recurrence } from '@/shared/constants/recurrence';
import { dayjs } from '@/shared/dates/dayjs';
import { toWallClock, type Timezone } from '@/shared/dates/zonedTime';
import type { Weekday } from '@/shared/records/schedule';

const fromSunday = Object.values(recurrence.weekdays);

export const weekdayAt = (instant: number, timezone?: Timezone): Weekday =>
  fromSunday[new Date(toWallClock(instant, timezone)).getUTCDay()]!;

export const weekdayName = (day: Weekday): string => dayjs.weekdays()[fromSunday.indexOf(day)] ?? '';

export const shortestWeekdayName = (day: Weekday): string => dayjs.weekdaysMin()[fromSunday.indexOf(day)] ?? '';

/** In the order of the user's week. */
export const weekdaysInOrder = (): Weekday[] =>
  formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? fromSunday : [...fromSunday.slice(1), 'SU'];
