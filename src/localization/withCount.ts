import { besideNumber } from './besideNumber';
import { textTables$ } from './textTables';

/**
 * In Russian the number comes after the name, whose ending would otherwise depend on it. Korean and Chinese add a
 * counting word.
 */
const ownOrders: Record<string, (count: number | string, name: string) => string> = {
  ko: (count, name) => `${name} ${count}개`,
  ru: (count, name) => `${name}: ${count}`,
  zh: (count, name) => `${count} 個${name}`,
};

/** "12 Tasks". */
export const withCount = (count: number | string, name: string): string =>
  ownOrders[textTables$.getValue().language.key]?.(count, name) ?? `${count} ${besideNumber(name)}`;
