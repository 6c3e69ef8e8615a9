import { pick, uniq } from 'es-toolkit';
import { fieldOfKey, type ListSchema } from '../entries/listSchema';
import { type Checklist, type Entry, type EntryValues, valueKey } from '../records/entry';
import { keepBoth } from '../text/keepBoth';
import { storedTextOf } from '../text/TypedText';
import { mergeChecklists } from './mergeChecklists';
import { mergeOrder } from './mergeOrder';
import { mergeMap, type Settings } from './mergeSettings';

const itemsOf = (value: unknown) => (Array.isArray(value) ? uniq(value) : []);

/**
 * What to write to an entry, so that `values` change only what differs from `base`: in its checklists, files, people,
 * labels, relations and the tags of its dependencies. Of a text, both versions stay. Other values, and fields that hold
 * a single choice, are replaced.
 */
export function mergeEntryValues(
  schema: ListSchema,
  entry: Entry,
  values: EntryValues,
  base: EntryValues,
): EntryValues {
  const merged = { ...values };
  for (const [key, before] of Object.entries(base)) {
    const [held, edited, field] = [entry[key], values[key], fieldOfKey(schema, key)];
    if (edited === undefined) continue;
    if (key === 'checklists')
      merged[key] = mergeChecklists(entry.checklists, edited as Checklist[], before as Checklist[]);
    if (!field?.isStored || field.element.elementData.multiple === false || key === schema.taskData?.listElementKey)
      continue;
    if (field.name === 'text') {
      const typeKey = valueKey(field.element, 'textType');
      const typed = storedTextOf({ ...entry, [key]: edited, ...pick(values, [typeKey]) }, field.element);
      const { text, textType } = keepBoth(storedTextOf(entry, field.element), typed, String(before ?? ''));
      Object.assign(merged, { [key]: text, [typeKey]: textType });
    } else if (field.name === 'tags')
      merged[key] = mergeMap({ ...(held as Settings) }, { ...edited }, { ...(before as Settings) });
    else if (Array.isArray(edited ?? before)) merged[key] = mergeOrder(itemsOf(held), itemsOf(edited), itemsOf(before));
  }
  return merged;
}
