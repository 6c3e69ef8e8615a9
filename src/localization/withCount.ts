import { besideNumber } from './besideNumber';
import { textTables$ } from './textTables';

/** Russian nouns change with the number before them, so there it follows. Korean and Chinese count with a word. */
const ownOrders: Record<string, (count: number | string, name: string) => string> = {
  ko: (count, name) => `${name} ${count}개`,
  ru: (count, name) => `${name}: ${count}`,
  zh: (count, name) => `${count} 個${name}`,
};

/** "12 Tasks". */
export const withCount = (count: number | string, name: string): string =>
  ownOrders[textTables$.getValue().language.key]?.(count, name) ?? `${count} ${besideNumber(name)}`;
