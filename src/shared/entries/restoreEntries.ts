import { orderBy } from 'es-toolkit';
import { valueOf, type Entry } from '../records/entry';
import { isLive } from './EntryTable';
import { isTaskDone } from './isTaskDone';
import { editOutlines, type OutlineEdit } from './OutlineEdit';
import { putEntry, type WriteContext } from './WriteContext';

/**
 * Takes entries out of the trash and returns those that were in it. They take in again those of their former children
 * that are live and have no other parent. They themselves come back below their parents, in their old places, or at the
 * top level where that is not possible.
 */
export function restoreEntries(context: WriteContext, uuids: Iterable<string>): Entry[] {
  const { entries } = context;
  const trashed = [...new Set(uuids)].flatMap(uuid => {
    const entry = entries.get(uuid);
    return entry?.deprecated_at ? [entry] : [];
  });
  editOutlines(context, outlines => {
    for (const entry of trashed) {
      let current = putEntry(context, entry, {
        deprecated_at: null,
        deprecated_by: null,
        deprecated_by_displayname: null,
      });
      for (const outline of outlines) current = outline.write(current, { parents: [] });
    }
    for (const outline of outlines) reunite(context, outline, trashed);
  });
  return trashed.map(entry => entries.get(entry.uuid) ?? entry);
}

function reunite({ entries, schema }: WriteContext, outline: OutlineEdit, trashed: readonly Entry[]) {
  const isDone = (entry: Entry) => isTaskDone(entry, schema.taskData);
  const returned = new Set(trashed.map(entry => entry.uuid));
  /** The parents that this restore has given. The stored ancestors are brought in line only at the end of the write. */
  const newParents = new Map<string, string>();
  const parentOf = (entry: Entry) => newParents.get(entry.uuid) ?? outline.ancestorsOf(entry).at(-1);

  for (const entry of trashed) {
    const children = outline.childrenOf(entry).filter(uuid => {
      const child = entries.get(uuid);
      return isLive(child) && !parentOf(child) && (!isDone(entry) || isDone(child));
    });
    for (const uuid of children) newParents.set(uuid, entry.uuid);
    outline.writeChildren(entry.uuid, children);
    outline.touchTopLevel();
  }

  function mayReturnTo(parent: Entry, entry: Entry) {
    // An open task would be out of sight below a done one.
    if (isDone(parent) && !(returned.has(parent.uuid) && isDone(entry))) return false;
    const below = new Set([entry.uuid, ...outline.childrenOf(entry)]);
    for (let above: Entry | undefined = parent; isLive(above); above = entries.get(parentOf(above) ?? ''))
      if (below.has(above.uuid)) return false;
    return true;
  }

  // Each place was counted without the siblings that had gone before, so the last one to go is the first to return.
  const placeOf = (entry: Entry) => Number(valueOf(entry, outline.element, 'path')?.split('.').at(-1)) || Infinity;
  const timeOf = ({ deprecated_at }: Entry) => new Date(deprecated_at!).getTime();
  const families = new Map<string, readonly string[]>();
  for (const entry of orderBy(trashed, [timeOf, placeOf], ['desc', 'asc'])) {
    const parent = entries.get(outline.ancestorsOf(entry).at(-1) ?? '');
    if (!parent || newParents.has(entry.uuid)) continue;
    const siblings = families.get(parent.uuid) ?? outline.childrenOf(parent);
    // A parent that is still in the trash will take it in when it is restored itself.
    if (siblings.includes(entry.uuid) || (isLive(parent) && !mayReturnTo(parent, entry))) continue;
    families.set(parent.uuid, siblings.toSpliced(placeOf(entry) - 1, 0, entry.uuid));
    if (isLive(parent)) newParents.set(entry.uuid, parent.uuid);
  }
  for (const [uuid, children] of families) outline.writeChildren(uuid, children);
}
