import 'dayjs/locale/pt-br';
import { dayjs } from '../../dates/dayjs';

// The library's own shortest names, "2ª" for Monday, look like dates beside a number.
dayjs.updateLocale('pt-br', { weekdaysMin: ['Dom', 'Seg', 'Ter', 'Qua', 'Qui', 'Sex', 'Sáb'] });
