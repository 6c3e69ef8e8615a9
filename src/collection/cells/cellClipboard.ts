/* Copying cells to the clipboard and pasting into them. */
import { isBoolean, isPlainObject, isString } from 'es-toolkit';
import { readCopiedCell } from '@/controls/cells/readCopiedCell';
import { readDay, readTime } from '@/controls/dates/readTyped';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { isDayDate } from '@/shared/dates/dayDates';
import { splitDurationString } from '@/shared/dates/durations';
import { fromWallClock, toInstant } from '@/shared/dates/zonedTime';
import { textForm } from '@/shared/filters/matchesInModus';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { valueKey, valueOf, type EntryValues, type ValueKey } from '@/shared/records/entry';

type Test = (value: unknown) => boolean;

interface Formats {
  dateFormat: string;
  timeFormat: string;
  decimalFormat: number;
}

const isoInstant = (text: string) => (isDayDate(text.slice(0, 10)) ? toInstant(text) : NaN);
const orNull = (test: Test) => (value: unknown) => value === null || test(value);
const listOf = (test: Test) => (value: unknown) => Array.isArray(value) && value.every(test);
const isDate = orNull(value => isString(value) && !Number.isNaN(isoInstant(value)));

/** The keys of each type that are copied, with the test that a pasted value must pass. */
const keysByType: Partial<Record<ElementCategoryName, Partial<Record<ValueKey, Test>>>> = {
  Textfield: { text: orNull(isString) },
  Number: { number: orNull(Number.isFinite) },
  Link: { link: orNull(isString) },
  Formula: { value: () => false },
  References: { references: listOf(isString) },
  Dependencies: { references: listOf(isString) },
  Categories: { categories: listOf(Number.isInteger) },
  Persons: { persons: listOf(Number.isInteger) },
  Checkbox: { checked: orNull(isBoolean) },
  Date: {
    date: isDate,
    endDate: isDate,
    duration: orNull(value => splitDurationString(value).length > 0),
    hasTime: orNull(isBoolean),
  },
};

const copiedAsText: readonly unknown[] = ['Textfield', 'Number', 'Link', 'Formula'] satisfies ElementCategoryName[];

function keysOf(field: Element) {
  const type = elementCategoryOf(field)?.name;
  return Object.entries((type && keysByType[type]) ?? {}) as [ValueKey, Test][];
}

export interface Copied {
  text: string;
  /**
   * The exact value as JSON, which only this app reads. The text alone is ambiguous: "1.200" is a different number in
   * each notation.
   */
  exact?: string;
}

const EXACT = 'application/x-voxnik-value';

export function writeClipboard(data: DataTransfer, { text, exact = '' }: Copied): void {
  if (text) data.setData('text/plain', text);
  if (exact) data.setData(EXACT, exact);
}

let lateCopy: Copied | undefined;

/**
 * For a value that is ready only after the copy event has ended. The browser then accepts nothing but text, so the
 * exact value is kept in this page.
 */
export async function writeClipboardLate(copied: Copied): Promise<void> {
  lateCopy = copied;
  await navigator.clipboard.writeText(copied.text);
}

/** Null when the clipboard holds only files, which are uploaded by others. */
export function readClipboard(data: DataTransfer): Copied | null {
  const text = data.getData('text/plain');
  const exact = data.getData(EXACT) || (text === lateCopy?.text ? lateCopy.exact : undefined);
  return text || exact ? { text, exact } : null;
}

/**
 * Texts and numbers are copied as they read. All other values are copied as JSON under the keys of their field, and can
 * be pasted only there.
 */
function copiedTextOf(entry: EntryValues, field: Element): string {
  const names = keysOf(field).map(([name]) => name);
  if (!names[0]) return '';
  if (copiedAsText.includes(elementCategoryOf(field)?.name)) return textForm(valueOf(entry, field, names[0]));
  // Null for what the entry lacks, or the cell pasted into would keep it: a date, for example, its old end.
  const values = names.map(name => [valueKey(field, name), valueOf(entry, field, name) ?? null]);
  return JSON.stringify(Object.fromEntries(values));
}

/** `text` is what other programs paste. */
export function copiedOf(entry: EntryValues, field: Element, text = copiedTextOf(entry, field)): Copied {
  switch (elementCategoryOf(field)?.name) {
    case 'Number':
    case 'Formula':
      return { text, exact: JSON.stringify(parseFloat(copiedTextOf(entry, field))) };
    case 'Textfield':
      return { text, exact: JSON.stringify({ text, textType: valueOf(entry, field, 'textType') ?? textTypes.PLAIN }) };
    default:
      return { text, exact: copiedTextOf(entry, field) };
  }
}

const isTypedText = (json: unknown): json is { text: string; textType: TextType } =>
  isPlainObject(json) && isString(json.text) && Object.values<unknown>(textTypes).includes(json.textType);

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Reads the number at the beginning of a text in the user's notation. With a decimal comma, "€ 1,5 each" is 1.5. */
function readNumber(text: string, { decimalFormat }: Formats) {
  const [, numberInput = ''] = /^[\s\p{Sc}]*([-+]?[\d.,]*)/u.exec(text)!;
  if (!getDecimalPattern().test(numberInput)) return parseFloat(numberInput);
  return parseNumberFromInput({ decimalFormat, numberInput, listElement: { elementData: {} } });
}

/** Reads a day, with or without a time, in the user's formats. Otherwise the text must be an ISO date. */
function readDate(text: string, { dateFormat, timeFormat }: Formats) {
  const [, dayText = '', timeText = ''] = /^(\S*)\s*(.*)$/.exec(text.trim())!;
  const wall = readDay(dayText, dateFormat) + (timeText ? readTime(timeText, timeFormat) : 0);
  if (!Number.isNaN(wall)) return { instant: fromWallClock(wall), hasTime: !!timeText };
  return { instant: isoInstant(text.trim()), hasTime: /[T ]\d/.test(text) };
}

/** Empty when the values do not fit the field. */
function readValues(copied: Record<string, unknown>, field: Element): EntryValues {
  const given = keysOf(field).filter(([name]) => valueKey(field, name) in copied);
  // If one value does not fit, none is used, because the parts of a date belong together.
  if (!given.every(([name, fits]) => fits(copied[valueKey(field, name)]))) return {};
  return Object.fromEntries(given.map(([name]) => [valueKey(field, name), copied[valueKey(field, name)]]));
}

function readText(text: string, field: Element, formats: Formats): EntryValues {
  switch (elementCategoryOf(field)?.name) {
    case 'Textfield':
      return { [valueKey(field, 'text')]: text };
    case 'Link':
      return { [valueKey(field, 'link')]: text };
    case 'Number': {
      const number = readNumber(text, formats);
      return Number.isFinite(number) ? { [valueKey(field, 'number')]: number } : {};
    }
    case 'Date': {
      const { instant, hasTime } = readDate(text, formats);
      if (Number.isNaN(instant) || (hasTime && field.elementData.isTimeShown === false)) return {};
      return {
        [valueKey(field, 'date')]: new Date(instant).toISOString(),
        [valueKey(field, 'hasTime')]: hasTime,
        // The old end may lie before the new start.
        [valueKey(field, 'endDate')]: null,
      };
    }
    default:
      return {};
  }
}

/** The values to save. Empty when the pasted text does not fit the field. */
export function pastedValuesOf({ text, exact = '' }: Copied, field: Element, formats: Formats): EntryValues {
  const own = parseJson(exact);
  if (isTypedText(own) && elementCategoryOf(field)?.name === 'Textfield')
    return { [valueKey(field, 'text')]: own.text, [valueKey(field, 'textType')]: own.textType };
  if (typeof own === 'number' && elementCategoryOf(field)?.name === 'Number')
    return { [valueKey(field, 'number')]: own };
  const copied = readCopiedCell(exact) ?? readCopiedCell(text);
  return copied ? readValues(copied, field) : readText(text, field, formats);
}
