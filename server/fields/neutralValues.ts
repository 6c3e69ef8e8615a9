import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { decimalFormats } from '@/shared/constants/formats';
import { getDateDisplayString } from '@/shared/dates/dateDisplay';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueOf } from '@/shared/records/entry';
import { settingsOf } from '../accounts/ownUser';
import type { UserChange } from '../core/change';
import { nullable, oneOf, optional, text } from '../core/shapes';
import { namesOfValue } from '../entries/namesOfValue';
import { checked } from '../http/readInput';
import { mergeLabels } from './mergeLabels';
import { type DateTextFormat, readDateText } from './readDateText';
import { isOfType, schemaOf } from './schemaOf';

/** What every type can say of its value, and every type can be made from. */
export interface Neutral {
  texts: string[];
  /** Where the value was a number or a tick already. */
  number?: number;
}

/** In every language of the app, so that the ticks of an exported list can be read back. */
const noWords = ['false', 'off', '0', 'no', 'nein', 'non', 'não', 'nao', 'нет', '아니요', '아니오', '否'];
const yesWords = ['true', 'on', '1', 'x', 'yes', 'ja', 'sí', 'sì', 'si', 'oui', 'sim', 'да', '예', '네', '是'];

export function neutralReader(c: UserChange, element: Element): (entry: EntryValues) => Neutral {
  const userSettings = settingsOf(c.user, c.appType);
  const mark = userSettings.decimalFormat === decimalFormats.DECIMAL_COMMA ? ',' : '.';
  const key = getPrimaryColumn({ listElement: element });
  return entry => {
    const value = entry[key];
    if (typeof value === 'boolean') return { texts: value ? [element.name] : [], number: Number(value) };
    if (typeof value === 'number') return { texts: [String(value).replace('.', mark)], number: value };
    if (typeof value !== 'string') return { texts: namesOfValue(entry, element) ?? [] };
    const span = {
      startDate: value,
      endDate: valueOf(entry, element, 'endDate'),
      duration: valueOf(entry, element, 'duration'),
      hasTime: valueOf(entry, element, 'hasTime'),
    };
    const shown = isOfType(element, 'Date')
      ? getDateDisplayString({ ...span, userSettings, timezone: c.user.timezone })
      : value;
    return { texts: shown?.trim() ? [shown.trim()] : [] };
  };
}

/** The new field's values by their names. What cannot be read as the new type becomes empty. */
export function valueWriter(c: UserChange, element: Element): (value: Neutral) => EntryValues {
  const { decimalFormat } = settingsOf(c.user, c.appType);
  switch (elementCategoryOf(element)?.name) {
    case 'Number': {
      const read = (numberInput = '') =>
        getDecimalPattern().test(numberInput)
          ? parseNumberFromInput({ decimalFormat, numberInput, listElement: element })
          : null;
      return ({ texts, number }) => ({ number: number ?? read(texts[0]?.replace(/[\p{Sc}\s]/gu, '')) });
    }
    case 'Checkbox':
      return ({ texts: [first] }) => ({ checked: first !== undefined && !noWords.includes(first.toLowerCase()) });
    case 'Date': {
      const shape = { dateFormat: optional(oneOf(['day', 'month', 'year'])), timeFormat: nullable(text()) };
      const format = checked<typeof shape, DateTextFormat>(element.elementData.migrationFormat ?? {}, shape);
      return ({ texts }) => readDateText(texts[0] ?? '', format, c.user.timezone) ?? {};
    }
    case 'Categories': {
      const ids = new Map(element.elementData.predefinedCategories?.map(label => [label.name, label.id]));
      return ({ texts }) => ({ categories: texts.flatMap(name => ids.get(name) ?? []) });
    }
    case 'Link':
      return ({ texts }) => ({ link: texts.join(', ') });
    default:
      return ({ texts }) => ({ text: texts.join(', ') });
  }
}

/** The settings of a Categories field with a label for each of these texts. */
export function withLabelsFor(c: UserChange, element: Element, texts: string[]) {
  const labels = element.elementData.predefinedCategories ?? [];
  const known = new Set(labels.map(label => label.name));
  const missing = [...new Set(texts)].filter(name => !known.has(name));
  const given = [...labels, ...missing.map(name => ({ name }))];
  const predefinedCategories = mergeLabels(c, element, given, schemaOf(c, element.listId).allElements);
  return { ...element.elementData, predefinedCategories };
}

/** Whether the new field could not hold a value: it stays empty, or is only a tick where more was said. */
export function lossTest(c: UserChange, element: Element): (value: Neutral) => boolean {
  if (isOfType(element, 'Checkbox'))
    return ({ texts }) => texts.some(word => ![...yesWords, ...noWords].includes(word.toLowerCase()));
  if (!isOfType(element, 'Number', 'Date')) return () => false;
  const write = valueWriter(c, element);
  return value => value.texts.length > 0 && (write(value).number ?? write(value).date ?? null) === null;
}
