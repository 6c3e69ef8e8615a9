import dayjs, { type PluginFunc } from 'dayjs';
import localeData from 'dayjs/plugin/localeData';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import updateLocale from 'dayjs/plugin/updateLocale';
import utc from 'dayjs/plugin/utc';

// Every start pays for these: a plugin that one feature needs is added there.
// The time-zone plugin is left out on purpose: it is wrong around clock changes. Zones go through `zonedTime`.
dayjs.extend(localeData);
dayjs.extend(localizedFormat);
dayjs.extend(relativeTime);
dayjs.extend(updateLocale);
dayjs.extend(utc);

/** Korean and Chinese go from the largest unit to the smallest. */
export const isYearFirst = (locale = dayjs.locale()): boolean => !!dayjs.Ls[locale]?.formats?.LL?.startsWith('YYYY');

/** Patterns are written in the order of the other languages; these say "2026년 12월" and "오전 9:20". */
const largestUnitFirst: PluginFunc = (_, { prototype }) => {
  const { format } = prototype;
  prototype.format = function (pattern) {
    const locale = this.locale();
    if (!pattern || !isYearFirst(locale)) return format.call(this, pattern);
    const longDate = dayjs.Ls[locale]!.formats.LL!;
    const ordered = pattern
      .replace('h:mm A', 'A h:mm')
      .replace(/DD\S* MMMM? YYYY/, longDate)
      .replace(/MMMM? YYYY/, longDate.replace(/ ?D.$/, ''));
    return format.call(this, ordered);
  };
};
dayjs.extend(largestUnitFirst);

export { dayjs };
export type { Dayjs } from 'dayjs';
