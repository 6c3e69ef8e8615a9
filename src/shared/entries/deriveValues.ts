import type { Element } from '../records/element';
import { valueKey, valueOf, type Entry, type EntryValues, type RelatedEntry } from '../records/entry';
import type { TaskData } from './getTaskData';
import { fieldOfKey } from './listSchema';
import type { WriteContext } from './WriteContext';

/** The slim copy that stands for an entry inside another one. */
export function relatedEntry(entry: Entry, taskData?: TaskData | null): RelatedEntry {
  const { id, shortId, uuid, listId, displayString, deprecated_at } = entry;
  const state = taskData && { [taskData.listElementKey]: entry[taskData.listElementKey] };
  return { id, shortId, uuid, listId, displayString, deprecated_at, ...state };
}

/** The companion of a list of entries of the same list. */
export const relatedEntries = ({ entries, schema }: WriteContext, uuids: readonly string[]) =>
  uuids.map((uuid): RelatedEntry => {
    const entry = entries.get(uuid);
    return entry ? relatedEntry(entry, schema.taskData) : { listId: schema.list.id, uuid, ACCESS_DENIED: true };
  });

function referencedEntries(context: WriteContext, element: Element, uuids: readonly string[], known: RelatedEntry[]) {
  const listId = element.elementData.childList?.id;
  return uuids.map(uuid => {
    const entry = listId === undefined ? undefined : context.getEntry(listId, uuid);
    if (entry) return relatedEntry(entry);
    return known.find(related => related.uuid === uuid) ?? { listId, uuid, ACCESS_DENIED: true };
  });
}

/**
 * The written values together with all that follows from them within the entry: display string, search text and
 * companions. Derived keys among the written values are left out.
 */
export function deriveValues(context: WriteContext, entry: EntryValues, values: EntryValues): EntryValues {
  const result: EntryValues = {};
  for (const [key, value] of Object.entries(values)) {
    if (value === undefined || key === 'displayString') continue;
    const field = fieldOfKey(context.schema, key);
    if (field && !field.isStored) continue;
    result[key] = value;
    if (!field) continue;

    const { element, type, name } = field;
    const setList = <Item>(companion: string, recordsOf: (items: Item[]) => unknown[]) => {
      const items: Item[] = Array.isArray(value) ? [...new Set(value)] : [];
      result[key] = items;
      result[companion] = recordsOf(items).filter(record => record !== undefined);
    };
    if (name === 'text') {
      result[valueKey(element, 'searchText')] = value;
      if (element.isPrimary) result.displayString = value ?? '';
    } else if (name === 'categories') {
      const labels = element.elementData.predefinedCategories ?? [];
      setList<number>(`${key}_sort`, ids => ids.map(id => labels.find(label => label.id === id)));
    } else if (name === 'persons') {
      const known = valueOf(entry, element, 'persons_sort') ?? [];
      const userOf = (id: number) => context.getUser(id) ?? known.find(user => user.id === id);
      setList<number>(`${key}_sort`, ids =>
        ids.map(id => userOf(id) ?? { id, displayname: 'User not cached', initials: '' }),
      );
    } else if (name === 'files') {
      const known = [entry, values].flatMap(source => valueOf(source, element, 'filesData') ?? []);
      const fileOf = context.getFile ?? ((id: number) => known.find(file => file.id === id));
      setList<number>(valueKey(element, 'filesData'), ids => ids.map(id => fileOf(id)));
    } else if (name === 'references') {
      const known = valueOf(entry, element, 'references_sort') ?? [];
      setList<string>(`${key}_sort`, uuids =>
        type === 'References' ? referencedEntries(context, element, uuids, known) : relatedEntries(context, uuids),
      );
    }
  }
  for (const key of Object.keys(result)) {
    const field = fieldOfKey(context.schema, key);
    if (field?.type === 'Dependencies' && (field.name === 'references' || field.name === 'tags'))
      result[valueKey(field.element, 'tags')] = tagsOfPredecessors({ ...entry, ...result }, field.element);
  }
  return result;
}

function tagsOfPredecessors(entry: EntryValues, element: Element) {
  const predecessors = valueOf(entry, element, 'references') ?? [];
  const tags = Object.entries(valueOf(entry, element, 'tags') ?? {});
  return Object.fromEntries(tags.filter(([uuid]) => predecessors.includes(uuid)));
}
