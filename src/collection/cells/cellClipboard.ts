/* What a cell gives to the clipboard, and what it takes from there. */
import { isBoolean, isPlainObject, isString } from 'es-toolkit';
import { readDay } from '@/controls/dates/readTyped';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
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
  decimalFormat: number;
}

const isoInstant = (text: string) => (isDayDate(text.slice(0, 10)) ? toInstant(text) : NaN);
const orNull = (test: Test) => (value: unknown) => value === null || test(value);
const listOf = (test: Test) => (value: unknown) => Array.isArray(value) && value.every(test);
const isDate = orNull(value => isString(value) && !Number.isNaN(isoInstant(value)));

/** The keys that travel, each with the test of what may be pasted under it. */
const keysByType: Partial<Record<ElementCategoryName, Partial<Record<ValueKey, Test>>>> = {
  Textfield: { text: orNull(isString) },
  Number: { number: orNull(Number.isFinite) },
  Link: { link: orNull(isString) },
  Formula: { value: () => false },
  References: { references: listOf(isString) },
  Dependencies: { references: listOf(isString) },
  Categories: { categories: listOf(Number.isInteger) },
  Persons: { persons: listOf(Number.isInteger) },
  Checkbox: { checked: isBoolean },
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

/** Other values than texts and numbers go as JSON under their field's keys, so they fit that field alone. */
export function copiedTextOf(entry: EntryValues, field: Element): string {
  const names = keysOf(field).map(([name]) => name);
  if (!names[0]) return '';
  if (copiedAsText.includes(elementCategoryOf(field)?.name)) return textForm(valueOf(entry, field, names[0]));
  return JSON.stringify(Object.fromEntries(names.map(name => [valueKey(field, name), valueOf(entry, field, name)])));
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A copied number is in point notation for everybody; "1,200" or "1,5" is read as if the user had typed it. */
function readNumber(text: string, { decimalFormat }: Formats) {
  if (Number.isFinite(Number(text)) || !getDecimalPattern().test(text)) return parseFloat(text);
  return parseNumberFromInput({ decimalFormat, numberInput: text, listElement: { elementData: {} } });
}

function readDate(text: string, { dateFormat }: Formats) {
  const day = readDay(text, dateFormat);
  return Number.isNaN(day) ? isoInstant(text) : fromWallClock(day);
}

/** Nothing where the text does not fit the field. */
export function pastedValuesOf(text: string, field: Element, formats: Formats): EntryValues {
  const json = parseJson(text);
  if (isPlainObject(json)) {
    const given = keysOf(field).filter(([name]) => valueKey(field, name) in json);
    // All or nothing: the parts of a date belong together.
    if (!given.every(([name, fits]) => fits(json[valueKey(field, name)]))) return {};
    return Object.fromEntries(given.map(([name]) => [valueKey(field, name), json[valueKey(field, name)]]));
  }
  switch (elementCategoryOf(field)?.name) {
    case 'Textfield':
      return { [valueKey(field, 'text')]: text };
    case 'Link':
      return { [valueKey(field, 'link')]: text };
    case 'Number': {
      const number = readNumber(text.trim(), formats);
      return Number.isFinite(number) ? { [valueKey(field, 'number')]: number } : {};
    }
    case 'Date': {
      const instant = readDate(text.trim(), formats);
      if (Number.isNaN(instant)) return {};
      return { [valueKey(field, 'date')]: new Date(instant).toISOString(), [valueKey(field, 'endDate')]: null };
    }
    default:
      return {};
  }
}
