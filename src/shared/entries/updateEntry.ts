import { valueKey, valueOf, type Entry, type EntryValues } from '../records/entry';
import { checkDependencies } from './checkDependencies';
import { deriveValues } from './deriveValues';
import { fieldOfKey } from './listSchema';
import { editOutlines, type OutlineEdit } from './OutlineEdit';
import { spreadTaskState } from './spreadTaskState';
import { putEntry, type WriteContext } from './WriteContext';

/** How written lists meet the stored ones. Values that are no lists are always replaced. */
export type UpdateAction = 'replace' | 'append' | 'remove';

/**
 * Changes an entry's values, with all that follows for its outline and its tasks. Undefined when there is no such
 * entry.
 */
export function updateEntry(
  context: WriteContext,
  uuid: string,
  values: EntryValues,
  updateAction: UpdateAction = 'replace',
): Entry | undefined {
  const entry = context.entries.get(uuid);
  if (!entry) return undefined;
  const written = updateAction === 'replace' ? values : mergeLists(context, entry, values, updateAction);
  editOutlines(context, outlines => writeValues(context, outlines, entry, written));
  return context.entries.get(uuid);
}

function mergeLists(context: WriteContext, entry: Entry, values: EntryValues, action: 'append' | 'remove') {
  const merged = { ...values };
  for (const [key, items] of Object.entries(values)) {
    const field = fieldOfKey(context.schema, key);
    if (!field?.isStored || !Array.isArray(items)) continue;
    const stored = entry[key];
    const held: unknown[] = Array.isArray(stored) ? stored : [];
    const gone = new Set(items);
    merged[key] = action === 'append' ? [...held, ...items] : held.filter(item => !gone.has(item));
  }
  return merged;
}

/** One entry's share of a write. Nothing is stored when it throws. */
export function writeValues(
  context: WriteContext,
  outlines: readonly OutlineEdit[],
  entry: Entry,
  values: EntryValues,
) {
  // Which entry this is, and whether it lies in the trash, is not a value.
  const { id, shortId, uuid, listId, created_at, deprecated_at, updateAction, ...written } = values;
  const changes = deriveValues(context, entry, written);
  checkDependencies(context, entry.uuid, changes);
  for (const outline of outlines) {
    const had = new Set(outline.childrenOf(entry));
    outline.checkChildren(
      entry,
      outline.childrenOf(changes).filter(child => !had.has(child)),
    );
  }

  const changed = putEntry(context, entry, { updated_by: context.writer?.id ?? entry.updated_by, ...changes });
  const { taskData } = context.schema;
  const isCopyAffected = 'displayString' in changes || (taskData !== null && taskData.listElementKey in changes);
  for (const outline of outlines) {
    const children = valueOf(changes, outline.element, 'references');
    if (children) outline.setChildren(entry.uuid, children, outline.childrenOf(entry));
    const isPlaceAffected = (['connected', 'sortOrder'] as const).some(name => {
      const key = valueKey(outline.element, name);
      return changed[key] !== entry[key];
    });
    if (isCopyAffected || isPlaceAffected) outline.touchParentOf(entry);
    if (isPlaceAffected && outline.ancestorsOf(entry).length === 0) outline.touchTopLevel();
    if (isPlaceAffected) outline.touchChildrenOf(entry.uuid);
  }
  spreadTaskState(context, outlines, entry, changed);
}
