import dayjs from 'dayjs';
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

export { dayjs };
export type { Dayjs } from 'dayjs';
