import locale from 'dayjs/locale/zh-tw';
import { dayjs } from '../../dates/dayjs';

// The library's own words for "in 2 days" mean "within 2 days".
dayjs.updateLocale('zh-tw', { relativeTime: { ...locale.relativeTime, future: '%s後' } });
