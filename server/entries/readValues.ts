/*
 * Turns the body of a request into the entry values that may be stored, or refuses it with a
 * `Refusal`. `readValues` resolves each key to a field of the schema and lets `fitsValue` look up
 * the test for that value's name in `valueTests`. Checklists and a numeric `sortOrder` go their
 * own ways, since they don't depend on a field. The result is returned only after the last key, so
 * one value that doesn't fit leaves the caller with nothing to store.
 */
import { textTypes } from '@/shared/constants/formats';
import { dependencyTypes } from '@/shared/constants/dependencyTypes';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { calendarDay } from '@/shared/dates/dayOf';
import { fieldOfKey } from '@/shared/entries/listSchema';
import type { Checklist, EntryValues } from '@/shared/records/entry';
import { checkTextLengths, textLimits } from '@/shared/text/textLimits';
import { newUuid } from '@/shared/uuid';
import { Refusal } from '../core/Refusal';
import { flag, isRecord, listOf, nullable, text } from '../core/shapes';
import { isUuid } from '../core/table';
import type { Schema } from '../fields/schemaOf';
import { checked } from '../http/readInput';

type Test = (value: unknown) => boolean;

const isText: Test = value => typeof value === 'string' && value.length <= textLimits.note;
const isFlag: Test = value => typeof value === 'boolean';
const isShortText: Test = value => typeof value === 'string' && value.length <= 64;
/**
 * An empty array passes, since `every` holds where there is nothing to test.
 */
const isListOf = (isItem: Test) => (value: unknown) => Array.isArray(value) && value.every(isItem);
const isIds = isListOf(Number.isSafeInteger);

export const isDate: Test = value => isText(value) && calendarDay(value, true, 'UTC') !== null;

/**
 * A tag without `lag` or `text` passes, as both then count as an empty string. Its `type` has to
 * be a key of `dependencyTypes` itself; inherited names such as `constructor` don't count.
 */
const isDependencyTag: Test = tag =>
  isRecord(tag) &&
  Object.keys(dependencyTypes).includes(tag.type as string) &&
  isShortText(tag.lag ?? '') &&
  isText(tag.text ?? '');

const valueTests: Record<string, Test> = {
  text: isText,
  textType: value => [...Object.values(textTypes), ''].includes(value as string),
  number: Number.isFinite,
  link: isText,
  date: isDate,
  hasTime: isFlag,
  endDate: isDate,
  duration: isShortText,
  checked: isFlag,
  categories: isIds,
  persons: isIds,
  files: isIds,
  references: isListOf(isUuid),
  value: isText,
  connected: isFlag,
  sortOrder: Number.isFinite,
  milestone: isFlag,
  tags: value => isRecord(value) && Object.values(value).every(isDependencyTag),
};

/** Whether this may be stored under a value's name. Null may, everywhere. */
export const fitsValue = (name: string, value: unknown): boolean => value === null || !!valueTests[name]?.(value);

const isEmpty = (value: unknown) => !value || (Array.isArray(value) && value.length === 0);

/**
 * Both forms end at fifteen digits before the point: 999999999999999 passes, 1e15 doesn't. As
 * strings, "-12.5" passes, but "1e3" and ".5" don't. NaN fails the comparison.
 */
const isPlace = (value: unknown): boolean =>
  typeof value === 'string' ? /^-?\d{1,15}(\.\d+)?$/.test(value) : typeof value === 'number' && Math.abs(value) < 1e15;

const checklistShape = {
  uuid: nullable(text(64)),
  name: nullable(text()),
  items: nullable(listOf(isRecord)),
  shouldCheckedItemsBeHidden: nullable(flag),
} as const;
const itemShape = { text: nullable(text()), checked: nullable(flag) } as const;

function readChecklists(given: unknown): Checklist[] {
  const { checklists } = checked({ checklists: given ?? [] } as unknown, { checklists: listOf(isRecord) });
  return checklists.map(checklist => {
    const { uuid, name, items, shouldCheckedItemsBeHidden } = checked(checklist, checklistShape);
    // Gaps are filled here, so a stored checklist has a uuid, a name and items. Only
    // `shouldCheckedItemsBeHidden` stays absent when null; an explicit false is kept.
    return {
      uuid: uuid ?? newUuid(),
      name: name ?? '',
      items: (items ?? [])
        .map(item => checked(item, itemShape))
        .map(item => ({ text: item.text ?? '', checked: item.checked ?? false })),
      ...(shouldCheckedItemsBeHidden != null && { shouldCheckedItemsBeHidden }),
    };
  });
}

/**
 * What a body may write of an entry: stored values, checklists and place. Passed over is what devices send along
 * without meaning it: whatever the server sets or derives, and the values of a field that was deleted meanwhile.
 */
export function readValues(schema: Schema, body: unknown): EntryValues {
  if (!isRecord(body ?? {})) throw new Refusal('BAD_REQUEST', 'An object was expected.');
  checkTextLengths(body, uuid => schema.elementByUuid.get(uuid));
  const values: EntryValues = {};
  for (const [key, value] of Object.entries(body ?? {})) {
    const field = fieldOfKey(schema, key);
    // The order of the branches matters: null, 'highest' and 'lowest' pass both `sortOrder` tests
    // and go on to the field branches, which pass them over if the key belongs to no field.
    if (key === 'checklists') values.checklists = readChecklists(value);
    else if (key === 'sortOrder' && isPlace(value)) values.sortOrder = value;
    else if (key === 'sortOrder' && ![null, 'highest', 'lowest'].includes(value))
      throw new Refusal('BAD_REQUEST', 'The sortOrder is no number.');
    else if (!field) {
      // The part before the first underscore names the field. A uuid that no element of the schema
      // has is refused, while a key with any other prefix is skipped.
      const [prefix] = key.split('_', 1);
      if (isUuid(prefix) && !schema.allElements.some(element => element.uuid === prefix))
        throw new Refusal('BAD_REQUEST', `This list has no field ${prefix}.`);
    } else {
      const { element, name, type, isStored } = field;
      const isKnown = Object.hasOwn(elementCategoryOf(element)!.businessDataDefinition, name);
      const isWritable = isStored && type !== 'Formula';
      // A value that won't be written is still tested: it passes if the category defines its name,
      // if the name has an underscore or if it is empty.
      const fits = isWritable ? fitsValue(name, value) : isKnown || name.includes('_') || isEmpty(value);
      if (!fits) throw new Refusal('BAD_REQUEST', 'REFUSALS.VALUE_DOES_NOT_FIT', { field: element.name });
      if (isWritable) values[key] = value;
    }
  }
  return values;
}
