import { besideNumber } from './besideNumber';
import { textTables$ } from './textTables';

/** "12 Tasks". Russian nouns change with the number before them, so there it follows: "Задачи: 12". */
export const withCount = (count: number | string, name: string): string =>
  textTables$.getValue().language.key === 'ru' ? `${name}: ${count}` : `${count} ${besideNumber(name)}`;
