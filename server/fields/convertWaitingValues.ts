import { mapKeys, omit, uniq } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { fieldOfKey } from '@/shared/entries/listSchema';
import type { UpdateAction } from '@/shared/entries/updateEntry';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueOf } from '@/shared/records/entry';
import { users } from '../accounts/users';
import type { UserChange } from '../core/change';
import { isRecord } from '../core/shapes';
import { entryOf } from '../entries/HeldEntries';
import { fitsValue, readValues } from '../entries/readValues';
import { roleInList } from '../sharing/rights';
import { updateField } from './fieldChanges';
import { readableChildList } from './fieldsAsSeenBy';
import { formerFieldsOf } from './formerFields';
import { lossTest, type Neutral, neutralReader, valueWriter } from './neutralValues';
import { isOfType, linkedListId, schemaOf } from './schemaOf';

interface Write {
  action: UpdateAction;
  held: EntryValues;
}

const namesOf = (field: Element) => Object.keys(elementCategoryOf(field)!.businessDataDefinition);

/** A label, a member or a linked entry in words, as far as the caller may know it. */
function nameOfItem(c: UserChange, former: Element, item: never): string | undefined {
  if (isOfType(former, 'Categories'))
    return former.elementData.predefinedCategories?.find(({ id }) => id === item)?.name;
  if (isOfType(former, 'Persons'))
    return roleInList(c, item, schemaOf(c, former.listId).list) ? users(c).find(item)?.fullname : undefined;
  if (readableChildList(c, c.user.id, former)) return entryOf(c, linkedListId(former)!, item)?.displayString;
}

/** Undefined when the body does not write the former field's main value. */
function readAs(c: UserChange, former: Element, body: EntryValues, keys: string[]): Neutral | undefined {
  const schema = { ...schemaOf(c, former.listId), elementByUuid: new Map([[former.uuid, former]]) };
  const values = readValues(schema, Object.fromEntries(keys.map(key => [key, body[key]])));
  const main = values[getPrimaryColumn({ listElement: former })];
  if (main === undefined) return undefined;
  if (!Array.isArray(main)) return neutralReader(c, former)(values);
  return { texts: main.flatMap(item => nameOfItem(c, former, item as never) ?? []) };
}

/** A field of labels gets those that it lacks, as it would have in the conversion. */
function withLabels(c: UserChange, field: Element, names: string[]): Element {
  const labels = field.elementData.predefinedCategories ?? [];
  const missing = uniq(names).filter(name => !labels.some(label => label.name === name));
  if (!missing.length) return field;
  const predefinedCategories = [...labels, ...missing.map(name => ({ name }))];
  return updateField(c, field, { elementData: { ...field.elementData, predefinedCategories } });
}

/** Nothing where the field cannot hold the value, so that what it holds stays. A checkbox takes any text as a tick. */
function writeAs(c: UserChange, field: Element, value: Neutral, { action, held }: Write): EntryValues {
  if (!isOfType(field, 'Checkbox') && lossTest(c, field)(value)) return {};
  if (isOfType(field, 'Categories'))
    return valueWriter(c, action === 'remove' ? field : withLabels(c, field, value.texts))(value);
  const write = valueWriter(c, field);
  if (action === 'replace') return write(value);
  // A list of names has become one text, with commas between them.
  if (!isOfType(field, 'Textfield')) return {};
  const names = (valueOf(held, field, 'text') ?? '').split(', ').filter(Boolean);
  return write({
    texts: action === 'append' ? uniq([...names, ...value.texts]) : names.filter(name => !value.texts.includes(name)),
  });
}

/**
 * A bulk change names no type. Gives its value as an entry's body holds one, if it can only be meant for a type that
 * the field had before.
 */
export function valueForFormerType(c: UserChange, field: Element, value: unknown): EntryValues | undefined {
  const keyIn = (each: Element) => getPrimaryColumn({ listElement: each });
  const fits = (each: Element) => fitsValue(keyIn(each).slice(each.uuid.length + 1), value);
  const former = fits(field) ? undefined : formerFieldsOf(c, field).find(fits);
  return former && { [keyIn(former)]: value };
}

/**
 * An edit may have waited on a device while a field was given another type. Gives its body with each such value as the
 * conversion would have left it, so that the rest of the edit is not refused with it.
 */
export function convertWaitingValues(
  c: UserChange,
  listId: number,
  given: unknown,
  write: Write = { action: 'replace', held: {} },
): unknown {
  if (!isRecord(given)) return given;
  let body = given as EntryValues;
  const schema = schemaOf(c, listId);
  const strangers = Object.keys(body).flatMap(key => {
    const found = fieldOfKey(schema, key);
    return found && !namesOf(found.element).includes(found.name) ? found.element : [];
  });

  for (const field of uniq(strangers))
    for (const former of formerFieldsOf(c, field)) {
      const keys = namesOf(former).map(name => `${field.uuid}_${name}`);
      const written = keys.filter(key => key in body);
      const value = readAs(c, former, body, written);
      const values = value ? mapKeys(writeAs(c, field, value, write), (_, name) => `${field.uuid}_${name}`) : {};
      const base = isRecord(body.mergeBase) && { mergeBase: omit(body.mergeBase as EntryValues, keys) };
      body = { ...values, ...omit(body, keys), ...base };
    }
  return body;
}
