import { valueKey, valueOf, type SavedEntry } from '@/shared/records/entry';
import type { Context } from '../core/Context';
import { isUuid } from '../core/table';
import { isPublished, isVisitor, readableChildList, type ReaderId } from '../fields/fieldsAsSeenBy';
import { isOfType, linkedListId, type Schema, schemaOf } from '../fields/schemaOf';

/**
 * What hides from a reader the entries of lists that are closed to them, and from a visitor the fields that are not
 * published. Null when they see everything.
 */
export function maskFor(c: Context, readerId: ReaderId, schema: Schema): ((entry: SavedEntry) => SavedEntry) | null {
  const { list, elements } = schema;
  const isLimited = isVisitor(c, readerId, list);
  const closed = elements.filter(
    field => isOfType(field, 'References') && linkedListId(field) !== list.id && !readableChildList(c, readerId, field),
  );
  if (!isLimited && !closed.length) return null;

  const shownFields = new Set(elements.filter(field => !isLimited || isPublished(field)).map(field => field.uuid));
  const isShown = (key: string) => {
    const [prefix = ''] = key.split('_', 1);
    return isUuid(prefix) ? shownFields.has(prefix) : !(isLimited && key === 'originData');
  };
  const shownOf = <Record extends object>(record: Record) =>
    Object.fromEntries(Object.entries(record).filter(([key]) => isShown(key))) as Record;

  return entry => {
    const shown = shownOf(entry);
    for (const field of elements) {
      const copies = valueOf(shown, field, 'references_sort');
      if (!copies) continue;
      const key = valueKey(field, 'references_sort');
      if (closed.includes(field))
        shown[key] = copies.map(({ listId, uuid }) => ({ listId, uuid, ACCESS_DENIED: true }));
      else if (isLimited) shown[key] = copies.map(shownOf);
    }
    return shown;
  };
}

/** Entries of one list as they are sent to somebody who may read it. */
export function entriesAsSeenBy(c: Context, readerId: ReaderId, entries: SavedEntry[]): SavedEntry[] {
  const mask = entries[0] && maskFor(c, readerId, schemaOf(c, entries[0].listId));
  return mask ? entries.map(mask) : entries;
}
