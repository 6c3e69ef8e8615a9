import { mapKeys, omitBy } from 'es-toolkit';
import { availableMigrations } from '@/shared/constants/availableMigrations';
import { elementCategoryById, elementCategoryOf } from '@/shared/constants/elementCategories';
import { decimalFormats } from '@/shared/constants/formats';
import { getDateDisplayString } from '@/shared/dates/dateDisplay';
import { deriveValues } from '@/shared/entries/deriveValues';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueOf } from '@/shared/records/entry';
import { settingsOf } from '../accounts/ownUser';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { nullable, oneOf, optional, text } from '../core/shapes';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { entriesOf } from '../entries/HeldEntries';
import { namesOfValue } from '../entries/namesOfValue';
import { checked } from '../http/readInput';
import { updateList } from '../lists/listChanges';
import { elements } from '../lists/tables';
import { announceFields, followFieldChange } from './announceFields';
import { protectInbox } from './fieldChanges';
import { mergeLabels } from './mergeLabels';
import { type DateTextFormat, readDateText } from './readDateText';
import { readFieldChanges } from './readFieldChanges';
import { isOfType, schemaOf } from './schemaOf';

/** What every type can say of its value, and every type can be made from. */
interface Neutral {
  texts: string[];
  /** Where the value was a number or a tick already. */
  number?: number;
}

const noWords = ['false', 'no', 'off', '0'];

function neutralReader(c: UserChange, element: Element): (entry: SavedEntry) => Neutral {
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
function valueWriter(c: UserChange, element: Element): (value: Neutral) => EntryValues {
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
      return ({ texts }) => ({ categories: texts.map(name => ids.get(name)) });
    }
    case 'Link':
      return ({ texts }) => ({ link: texts.join(', ') });
    default:
      return ({ texts }) => ({ text: texts.join(', ') });
  }
}

/** The settings of a Categories field with a label for each of these texts. */
function withLabelsFor(c: UserChange, element: Element, texts: string[]) {
  const labels = element.elementData.predefinedCategories ?? [];
  const missing = [...new Set(texts)].filter(name => !labels.some(label => label.name === name));
  const predefinedCategories = mergeLabels(c, element, [...labels, ...missing.map(name => ({ name }))]);
  return { ...element.elementData, predefinedCategories };
}

/** Gives a field another type, and every entry its value as the caller would read it in that type. */
export function convertField(c: UserChange, before: Element, categoryId: number, body: unknown): void {
  const { listId, uuid } = before;
  const category = elementCategoryById(categoryId);
  if (!category || !availableMigrations[elementCategoryOf(before)!.name]?.includes(category.name))
    throw new Refusal('CONVERSION_NOT_AVAILABLE');
  if (before.isPrimary) throw new Refusal('BAD_REQUEST', 'The primary field must stay a text field.');
  protectInbox(c, listId, [before]);
  const list = updateList(c, schemaOf(c, listId).list, { isMigrating: true });

  const entries = entriesOf(c, listId).all();
  const neutrals = entriesAsSeenBy(c, c.user.id, entries).map(neutralReader(c, before));
  const { businessDataDefaults, elementDataDefaults } = category;
  const type = { elementcategory: categoryId, businessData: businessDataDefaults, elementData: elementDataDefaults };
  const changes = { ...type, ...readFieldChanges(c, { ...before, ...type }, body), resourceTags: [] };
  if (category.name === 'Categories')
    changes.elementData = withLabelsFor(
      c,
      { ...before, ...changes } as Element,
      neutrals.flatMap(value => value.texts),
    );
  const element = elements(c).update(before.id, changes);
  announceFields(c, listId, 'update', [element]);

  const write = valueWriter(c, element);
  const convert = (edit: ListEdit) =>
    entries.forEach((entry, index) => {
      const others = omitBy(entry, (_, key) => String(key).startsWith(`${uuid}_`)) as SavedEntry;
      const values = mapKeys({ ...businessDataDefaults, ...write(neutrals[index]!) }, (_, name) => `${uuid}_${name}`);
      edit.entries.set({ ...others, ...deriveValues(edit, others, values) });
    });
  editEntries(c, listId, convert, { isQuiet: true });
  updateList(c, list, { isMigrating: false });
  followFieldChange(c, element, before);
}
