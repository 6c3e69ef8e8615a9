import { elementCategoryOf } from '../constants/elementCategories';
import { liveLabels } from '../fields/liveLabels';
import type { Element } from '../records/element';
import { valueOf, type Entry, type EntryValues } from '../records/entry';
import { addEntry } from './createEntry';
import type { ListSchema } from './listSchema';
import { editOutlines } from './OutlineEdit';
import { canCarry, counterpartOf, pairFields, type FieldMap } from './pairFields';
import { trashEntries } from './trashEntries';
import { putEntry, type WriteContext } from './WriteContext';

export interface Move {
  /** From each source entry's uuid to that of its new entry. */
  listEntryUuidMap: Record<string, string>;
  suggestionsMap?: FieldMap;
  /** False copies. */
  deprecateSourceEntries?: boolean;
}

/** Moves or copies entries to another list and returns the new ones. An entry from the trash arrives in the trash. */
export function moveEntries(source: WriteContext, target: WriteContext, move: Move): Entry[] {
  const { listEntryUuidMap, suggestionsMap, deprecateSourceEntries = true } = move;
  const fieldMap = pairFields(source.schema.elements, target.schema.elements, suggestionsMap);
  const created = editOutlines(target, outlines =>
    Object.entries(listEntryUuidMap).flatMap(([sourceUuid, uuid]) => {
      const entry = source.entries.get(sourceUuid);
      if (!entry) return [];
      const values = mapValues(entry, source.schema, target.schema, fieldMap);
      const origin = originOf(entry, source.schema, deprecateSourceEntries);
      const { sortOrder, checklists, comment_count, deprecated_at, deprecated_by } = entry;
      const kept = { sortOrder, checklists, comment_count, deprecated_at, deprecated_by };
      return [addEntry(target, outlines, Object.assign(values, origin, kept, { uuid }))];
    }),
  );
  if (deprecateSourceEntries) {
    trashEntries(source, Object.keys(listEntryUuidMap));
    for (const [sourceUuid, uuid] of Object.entries(listEntryUuidMap)) {
      const left = source.entries.get(sourceUuid);
      if (left) putEntry(source, left, { movedTo: { listId: target.schema.list.id, uuid } });
    }
  }
  return created.map(entry => target.entries.get(entry.uuid) ?? entry);
}

function originOf(entry: Entry, { list }: ListSchema, isListEntryDeprecated: boolean): EntryValues {
  const { id, uuid, shortId, listId, displayString } = entry;
  return {
    originProvider: 'voxnik',
    originData: {
      id,
      uuid,
      shortId,
      listId,
      displayString,
      listShortId: list.shortId,
      listName: list.name,
      listEntryShortId: shortId,
      listEntryDisplayString: displayString,
      isListEntryDeprecated,
    },
    origin_created_at: entry.origin_created_at ?? entry.created_at,
    origin_updated_at: entry.updated_at,
  };
}

/** Values that mean something only in their own list, or that the target computes for itself. */
const staysBehind = new Set<string | undefined>(['Formula', 'Dependencies', 'Hierarchy']);

/** An entry's values under the keys of another list's fields. */
export function mapValues(entry: Entry, source: ListSchema, target: ListSchema, fieldMap: FieldMap): EntryValues {
  const values: EntryValues = {};
  for (const from of source.elements) {
    const to = target.elementByUuid.get(fieldMap[from.uuid] ?? '');
    const category = elementCategoryOf(from);
    if (!to || !category || !canCarry(from, to) || staysBehind.has(category.name)) continue;
    for (const name of Object.keys(category.businessDataDefinition)) {
      const value = name === 'categories' ? mapLabels(entry, from, to) : entry[`${from.uuid}_${name}`];
      if (value !== undefined) values[`${to.uuid}_${name}`] = value;
    }
  }
  return values;
}

function mapLabels(entry: Entry, from: Element, to: Element): number[] | undefined {
  const offered = liveLabels(to);
  const ids = valueOf(entry, from, 'categories')?.flatMap(id => {
    const label = from.elementData.predefinedCategories?.find(label => label.id === id);
    return (label && counterpartOf(label, offered)?.id) ?? [];
  });
  return to.elementData.multiple === false ? ids?.slice(0, 1) : ids;
}
