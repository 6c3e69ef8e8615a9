import { escapeRegExp } from 'es-toolkit';
import { currencies } from '@/shared/constants/currencies';
import { dateFormats, decimalFormats } from '@/shared/constants/formats';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { ElementData } from '@/shared/records/element';
import { readDateText } from '../fields/readDateText';

/** How the person who imports writes dates and numbers. It decides where a column can be read in several ways. */
export interface Formats {
  dateFormat: string;
  decimalFormat: number;
  timezone: string;
}

/** The field that a column becomes. */
export interface ColumnType {
  categoryName: 'Textfield' | 'Number' | 'Date';
  elementData?: ElementData;
  /** The value of a cell, the main part first; null for one that is of another type. */
  read(cell: string): { text: string } | { number: number | null } | { date: string; hasTime: boolean } | null;
}

const symbols = currencies
  .map(({ symbol }) => symbol)
  .sort((a, b) => b.length - a.length)
  .map(escapeRegExp)
  .join('|');
const amount = new RegExp(String.raw`^(-?)(${symbols})?\s?(-?[\d.,]*\d)\s?(${symbols})?$`);

/**
 * Digits that say more than their number, such as "007" or those of a card, stay a text; and so does a code like "R2".
 */
const isCode = (digits: string, symbol: string, cell: string) =>
  /^-?0\d/.test(digits) ||
  digits.replaceAll(/[.,]00$|\D/g, '').length > 15 ||
  (/^\p{L}+$/u.test(symbol) && !/\s/.test(cell));

function readAmount(cell: string) {
  const [, sign = '', before = '', digits = '', behind = ''] = amount.exec(cell) ?? [];
  const symbol = before || behind;
  if (!digits || (before && behind) || isCode(digits, symbol, cell)) return null;
  return { digits: sign + digits, symbol };
}

function numberType(symbol: string, decimalFormat: number): ColumnType {
  const currencyFormat = currencies.find(currency => currency.symbol === symbol);
  const elementData: ElementData | undefined = currencyFormat && { format: { name: 'currency' }, currencyFormat };
  return {
    categoryName: 'Number',
    elementData,
    read(cell) {
      const found = readAmount(cell);
      if (found?.symbol !== symbol || !getDecimalPattern(decimalFormat).test(found.digits)) return null;
      const listElement = { elementData: {} };
      return { number: parseNumberFromInput({ decimalFormat, numberInput: found.digits, listElement }) };
    },
  };
}

const time = String.raw`(?:[T, ]{1,2}\d{1,2}:\d\d(?::\d\d(?:\.\d+)?)?(?: ?[ap]m)?(?:Z|[+-]\d\d:?\d\d)?)?`;
const days = [
  String.raw`\d{4}([./-])\d{1,2}\1\d{1,2}`,
  String.raw`\d{1,2}([./-])\d{1,2}\2\d{4}`,
  String.raw`\d{1,2}/\d{1,2}/\d\d`,
  String.raw`\d\d\.\d\d\.\d\d`,
  String.raw`(?:[a-z]{3,9}, )?[a-z]{3,9}\.? \d{1,2}(?:st|nd|rd|th)?,? \d{4}`,
  String.raw`(?:[a-z]{3,9}, )?\d{1,2}(?:st|nd|rd|th)?\.? [a-z]{3,9}\.?,? \d{4}`,
];
const wholeDate = new RegExp(`^(?:${days.join('|')})${time}$`, 'i');

const dateType = (dateFormat: 'day' | 'month', timezone: string): ColumnType => ({
  categoryName: 'Date',
  read: cell => (wholeDate.test(cell) ? readDateText(cell, { dateFormat, timeFormat: 'any' }, timezone) : null),
});

function isDayFirst(cell: string, dateFormat: string): boolean {
  if (cell.includes('/')) return dateFormat === dateFormats.DMY_SLASH;
  return cell.includes('.') || dateFormat !== dateFormats.MDY_SLASH;
}

/** All that the column may be by its first filled cell, the likelier first. */
function typesFor(cell: string, { dateFormat, decimalFormat, timezone }: Formats): ColumnType[] {
  const { symbol } = readAmount(cell) ?? {};
  const { DECIMAL_COMMA, DECIMAL_POINT } = decimalFormats;
  const marks = decimalFormat === DECIMAL_COMMA ? [DECIMAL_COMMA, DECIMAL_POINT] : [DECIMAL_POINT, DECIMAL_COMMA];
  const orders = isDayFirst(cell, dateFormat) ? (['day', 'month'] as const) : (['month', 'day'] as const);
  return [
    ...(symbol === undefined ? [] : marks.map(mark => numberType(symbol, mark))),
    ...orders.map(order => dateType(order, timezone)),
  ];
}

/** Finds a column's type while its cells go by: one that fits every filled cell, so that no value is lost. */
export function createColumn(formats: Formats) {
  let fitting: ColumnType[] | undefined;
  let longest = 0;
  let hasLines = false;
  return {
    see(text: string): void {
      longest = Math.max(longest, text.length);
      hasLines ||= text.includes('\n');
      const cell = text.trim();
      if (cell) fitting = (fitting ?? typesFor(cell, formats)).filter(type => type.read(cell));
    },
    isFilled: () => fitting !== undefined,
    /** In characters. */
    longest: () => longest,
    type: () => fitting?.[0],
    textType: (): ColumnType => ({
      categoryName: 'Textfield',
      elementData: hasLines ? { multiline: true } : undefined,
      read: text => ({ text }),
    }),
  };
}
