import { elementCategoryOf } from '@/shared/constants/elementCategories';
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
  /** The language of our own words. English where a request names none: programs read them. */
  wordsIn?: string;
}

export const ownWord = (key: AnyTextKey, { wordsIn }: Pick<Formats, 'wordsIn'>): string =>
  inLanguage(wordsIn, () => t(key));

export const momentAsText = (time: string | null, formats: Formats): string =>
  time ? formatDate(time, getDateFormat('full', formats), formats.timezone) : '';

/** A field's value as a person reads it; the empty text for none. */
export function valueAsText(entry: SavedEntry, field: Element, formats: Formats): string {
  const { timezone, decimalFormat } = formats;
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
      return (
        valueOf(entry, field, 'valueErrorMessage') ||
        getFormattedNumberText({ number, decimalFormat, listElement: field })
      );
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
    case undefined:
      return '';
  }
}
