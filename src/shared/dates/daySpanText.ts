import { dayjs } from './dayjs';

/** From one day to another as the current language itself words it: "6월 15일~21일". Both are wall clocks. */
export const daySpanText = (start: number, end: number, parts: Intl.DateTimeFormatOptions): string =>
  new Intl.DateTimeFormat(dayjs.locale(), { ...parts, timeZone: 'UTC' }).formatRange(start, end);
