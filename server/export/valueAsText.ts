/*
 * Turns one field of an entry into export text. The field's category picks the branch, and the
 * shared helpers do most of the formatting, guided by the formats that the caller passes along.
 * Nothing is kept between calls. A checkbox without a value still gets a word, the one for no.
 */
import { clamp } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { decimalFormats } from '@/shared/constants/formats';
import { formatDate, getDateDisplayString, getDateFormat } from '@/shared/dates/dateDisplay';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import type { AnyTextKey } from '@/shared/texts/TextKey';
import { inLanguage, t } from '../core/speech';
import { namesOfValue } from '../entries/namesOfValue';
import { textOfField } from '../entries/textOfField';

export interface Formats {
  timezone: string;
  dateFormat: string;
  timeFormat: string;
  decimalFormat: number;
  keepsRichText?: boolean;
  /** For a table that may be imported again. People read two decimals. */
  keepsDecimals?: boolean;
  /** The language of our own words. English where a request names none: programs read them. */
  wordsIn?: string;
}

/**
 * t is given no language, so it has to run inside the callback of inLanguage.
 */
export const ownWord = (key: AnyTextKey, { wordsIn }: Pick<Formats, 'wordsIn'>): string =>
  inLanguage(wordsIn, () => t(key));

export const momentAsText = (time: string | null, formats: Formats): string =>
  time ? formatDate(time, getDateFormat('full', formats), formats.timezone) : '';

function numberAsText(
  number: number | string | null | undefined,
  listElement: Element,
  { decimalFormat, keepsDecimals }: Formats,
): string {
  if (!keepsDecimals) return getFormattedNumberText({ number, decimalFormat, listElement });
  // An import takes more than 15 digits for a code.
  const mostDecimals = clamp(15 - Math.abs(Number(number)).toFixed(0).length, 2, 10);
  // The digits before the decimal mark are taken off the 15: 12345678 has eight and keeps up to 7
  // decimals, 12 would leave 13 and is held to 10, and 14 digits or more still keep 2.
  const text = getFormattedNumberText({ number, decimalFormat, listElement, mostDecimals });
  // "1.234" is more than a thousand to some, and little more than one to others.
  if (!/(?<![\d.,])\d{1,3}[.,]\d{3}$/.test(text)) return text;
  const groupMark = decimalFormat === decimalFormats.DECIMAL_COMMA ? '.' : ',';
  // With a decimal point, "1,234" loses its group mark and becomes "1234", while "1.234" becomes
  // "1.2340", which no longer looks like a group of three. "1,234,567" and "1234.567" do not get
  // here, because the lookbehind refuses a digit or mark in front.
  return text.at(-4) === groupMark ? text.slice(0, -4) + text.slice(-3) : `${text}0`;
}

/** A field's value as a person reads it; the empty text for none. */
export function valueAsText(entry: SavedEntry, field: Element, formats: Formats): string {
  const { timezone } = formats;
  const type = elementCategoryOf(field)?.name;
  switch (type) {
    case 'Textfield':
      return textOfField(entry, field, formats.keepsRichText);
    case 'Link':
      return valueOf(entry, field, 'link') ?? '';
    case 'Checkbox':
      return ownWord(valueOf(entry, field, 'checked') ? 'BUTTONS.YES' : 'BUTTONS.NO', formats);
    case 'Number':
    case 'Formula': {
      const number = valueOf(entry, field, type === 'Number' ? 'number' : 'value');
      // An error message takes the number's place; || lets an empty message fall through to the
      // number.
      return valueOf(entry, field, 'valueErrorMessage') || numberAsText(number, field, formats);
    }
    case 'Date': {
      const [startDate, endDate, duration] = (['date', 'endDate', 'duration'] as const).map(key =>
        valueOf(entry, field, key),
      );
      const hasTime = valueOf(entry, field, 'hasTime');
      return getDateDisplayString({ startDate, endDate, duration, hasTime, timezone, userSettings: formats }) ?? '';
    }
    case 'Created_at':
    case 'Updated_at':
    case 'Deprecated_at':
      // The key comes from the category's name: 'Created_at' reads created_at, so the spelling of
      // these cases matters.
      return momentAsText(entry[type.toLowerCase()] as string | null, formats);
    case 'Created_by':
    case 'Updated_by':
    case 'Deprecated_by':
      return String(entry[`${type.toLowerCase()}_displayname`] ?? '');
    case 'Hierarchy':
      return String(valueOf(entry, field, 'value') ?? '');
    case 'Categories':
    case 'Persons':
    case 'Files':
    case 'References':
    case 'Subentries':
    case 'Dependencies':
      return namesOfValue(entry, field)?.join(', ') ?? '';
    // A field may have no known category. Without a default, the compiler reports a new category
    // that has no case here.
    case undefined:
      return '';
  }
}
