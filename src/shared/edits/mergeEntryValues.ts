import { pick, uniq } from 'es-toolkit';
import { fieldOfKey, type ListSchema } from '../entries/listSchema';
import { type Checklist, type Entry, type EntryValues, valueKey } from '../records/entry';
import { keepBoth, titleGap } from '../text/keepBoth';
import { mergeTexts } from '../text/mergeTexts';
import { storedTextOf } from '../text/TypedText';
import { mergeChecklists } from './mergeChecklists';
import { mergeOrder } from './mergeOrder';
import { mergeMap, type Settings } from './mergeSettings';

const itemsOf = (value: unknown) => (Array.isArray(value) ? uniq(value) : []);

/**
 * What to write to an entry, so that `values` change only what differs from `base`: in its texts, checklists, files,
 * people, labels, relations and the tags of its dependencies. Of a title, both versions stay. Other values, and fields
 * that hold a single choice, are replaced. A base names the title by `displayString`, whichever field holds it.
 */
export function mergeEntryValues(
  schema: ListSchema,
  entry: Entry,
  values: EntryValues,
  { displayString, ...base }: EntryValues,
): EntryValues {
  const merged = { ...values };
  const title = schema.elements.find(element => element.isPrimary);
  const titleBase = title && displayString !== undefined && { [valueKey(title, 'text')]: displayString };
  for (const [key, before] of Object.entries({ ...titleBase, ...base })) {
    const [held, edited, field] = [entry[key], values[key], fieldOfKey(schema, key)];
    if (edited === undefined) continue;
    if (key === 'checklists')
      merged[key] = mergeChecklists(entry.checklists, edited as Checklist[], before as Checklist[]);
    if (!field?.isStored || field.element.elementData.multiple === false || key === schema.taskData?.listElementKey)
      continue;
    if (field.name === 'text') {
      const typeKey = valueKey(field.element, 'textType');
      const typed = storedTextOf({ ...entry, [key]: edited, ...pick(values, [typeKey]) }, field.element);
      const [stored, from] = [storedTextOf(entry, field.element), String(before ?? '')];
      const { text, textType } =
        field.element === title ? keepBoth(stored, typed, from, titleGap) : mergeTexts(stored, typed, from);
      Object.assign(merged, { [key]: text, [typeKey]: textType });
    } else if (field.name === 'tags')
      merged[key] = mergeMap({ ...(held as Settings) }, { ...edited }, { ...(before as Settings) });
    else if (Array.isArray(edited ?? before)) merged[key] = mergeOrder(itemsOf(held), itemsOf(edited), itemsOf(before));
  }
  return merged;
}
