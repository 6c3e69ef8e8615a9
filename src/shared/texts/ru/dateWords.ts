import locale from 'dayjs/locale/ru';
import { dayjs } from '../../dates/dayjs';

// The library's own short names, "пнд" for Monday, stand in no Russian calendar.
dayjs.updateLocale('ru', { weekdaysShort: locale.weekdaysMin });
