import { mapValues, memoize, pick, pickBy } from 'es-toolkit';
import { valueKey, valueOf, type SavedEntry } from '@/shared/records/entry';
import type { Context } from '../core/Context';
import { isUuid } from '../core/table';
import { isPublished, isVisitor, readableChildList, type ReaderId } from '../fields/fieldsAsSeenBy';
import { isOfType, linkedListId, type Schema, schemaOf } from '../fields/schemaOf';

/** All that a visitor gets of an entry that was trashed or moved away: enough to drop their copy of it. */
const placeKeys = ['id', 'shortId', 'uuid', 'listId', 'sortOrder', 'created_at', 'updated_at', 'deprecated_at'];

/** What a visitor gets of a live entry, besides its published fields. */
const publishedKeys = new Set([
  ...placeKeys,
  'displayString',
  'checklists',
  'comment_count',
  'occurrence',
  'created_by',
  'created_by_displayname',
  'updated_by',
  'updated_by_displayname',
  'origin_created_at',
  'origin_updated_at',
]);

const withoutContent = (record: object) => ({
  ...pick(record as Record<string, unknown>, placeKeys),
  displayString: '',
  checklists: [],
  comment_count: 0,
});

/**
 * What hides from a reader the entries of lists that are closed to them, and from a visitor the trash and the fields
 * that are not published. Null when they see everything.
 */
export function maskFor(c: Context, readerId: ReaderId, schema: Schema): ((entry: SavedEntry) => SavedEntry) | null {
  const { list, elements } = schema;
  const isLimited = isVisitor(c, readerId, list);
  const closed = elements.filter(
    field => isOfType(field, 'References') && linkedListId(field) !== list.id && !readableChildList(c, readerId, field),
  );
  if (!isLimited && !closed.length) return null;

  const shownFields = new Set(elements.filter(field => !isLimited || isPublished(field)).map(field => field.uuid));
  // All entries have the same keys.
  const isShown = memoize((key: string) => {
    const [prefix = ''] = key.split('_', 1);
    return isUuid(prefix) ? shownFields.has(prefix) : !isLimited || publishedKeys.has(key);
  });
  const shownOf = <Shown extends Partial<SavedEntry>>(record: Shown, shown: Partial<Shown> = {}) => {
    if (isLimited && record.deprecated_at) return withoutContent(record) as unknown as Shown;
    for (const key in record) if (isShown(key)) shown[key] = record[key];
    return shown as Shown;
  };

  const relations = elements.filter(field => isOfType(field, 'References', 'Subentries', 'Dependencies'));
  const isShownKey = (_: unknown, key: PropertyKey) => isShown(String(key));
  let blank: Partial<SavedEntry> | undefined;
  return entry => {
    // A copy that gets its keys one by one takes five times the memory, as does a blank one on Node 20 without a key
    // before the spread.
    blank ??= { occurrence: null, ...mapValues(pickBy(entry, isShownKey), () => undefined) };
    const shown = shownOf(entry, { ...blank });
    for (const field of relations) {
      const parents = isLimited && valueOf(shown, field, 'references_parents_sort');
      if (parents) shown[valueKey(field, 'references_parents_sort')] = parents.map(parent => shownOf(parent));
      const copies = valueOf(shown, field, 'references_sort');
      if (!copies) continue;
      const key = valueKey(field, 'references_sort');
      if (closed.includes(field))
        shown[key] = copies.map(({ listId, uuid }) => ({ listId, uuid, ACCESS_DENIED: true }));
      else if (isLimited) shown[key] = copies.map(copy => shownOf(copy));
    }
    return shown;
  };
}

/** Entries of one list as they are sent to somebody who may read it. */
export function entriesAsSeenBy(c: Context, readerId: ReaderId, entries: SavedEntry[]): SavedEntry[] {
  const mask = entries[0] && maskFor(c, readerId, schemaOf(c, entries[0].listId));
  return mask ? entries.map(mask) : entries;
}
