import { dayjs } from './dayjs';
import { wallClockOf } from './dayOf';
import { getPartOfDurationString } from './durations';
import type { DateInput, Timezone } from './zonedTime';

interface Patterns {
  dateFormat: string;
  timeFormat: string;
}

export interface DisplayedDate {
  startDate?: DateInput;
  endDate?: DateInput;
  duration?: string | null;
  /** What stands behind the date for its duration; English if absent. */
  describeDuration?: (duration: string) => string;
  /** Without a time the dates are days (see `dayOf`); for the date of an instant use `formatDate`. */
  hasTime?: boolean | null;
  timeOnly?: boolean;
  timezone?: Timezone;
  userSettings: Patterns;
}

const formatWallClock = (wall: number, pattern: string) => (Number.isNaN(wall) ? '' : dayjs.utc(wall).format(pattern));

/** An instant as the zone's clocks show it, in the current language; the empty text for an unreadable one. */
export const formatDate = (date: DateInput, pattern: string, timezone?: Timezone): string =>
  formatWallClock(wallClockOf(date, true, timezone), pattern);

export function getDateFormat(type: string, { dateFormat, timeFormat }: Patterns): string {
  if (type === 'date') return dateFormat;
  return type === 'time' ? timeFormat : `${dateFormat} ${timeFormat}`;
}

function inEnglish(duration: string): string {
  const keepsEnding = getPartOfDurationString(duration, 'number') === '1' || duration.endsWith('s');
  return `for ${duration}${keepsEnding ? '' : 's'}`;
}

export function getDateDisplayString(date: DisplayedDate): string | undefined {
  const {
    startDate,
    endDate,
    duration,
    describeDuration = inEnglish,
    hasTime,
    timeOnly,
    timezone,
    userSettings,
  } = date;
  if (startDate == null) return undefined;
  const start = wallClockOf(startDate, hasTime, timezone);
  if (Number.isNaN(start) || (timeOnly && !hasTime)) return '';

  const format = (wall: number, withoutDay?: boolean) =>
    formatWallClock(wall, getDateFormat(!hasTime ? 'date' : withoutDay ? 'time' : 'full', userSettings));

  let text = format(start, timeOnly);
  const end = wallClockOf(endDate, hasTime, timezone);
  if (!Number.isNaN(end)) text += ` - ${format(end, dayjs.utc(end).isSame(dayjs.utc(start), 'day'))}`;
  else if (duration && !timeOnly) text += ` ${describeDuration(duration)}`;

  text = text.trim();
  return text.charAt(0).toUpperCase() + text.slice(1);
}
