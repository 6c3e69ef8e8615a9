import type { Entry } from '../records/entry';
import { isLive } from './EntryTable';
import { editOutlines } from './OutlineEdit';
import { putEntry, type WriteContext } from './WriteContext';

/**
 * Takes entries out of the trash and returns those that were in it. They come back at the top level, and with those of
 * their former children that are live and have no other parent.
 */
export function restoreEntries(context: WriteContext, uuids: Iterable<string>): Entry[] {
  const { entries } = context;
  const restored = [...new Set(uuids)].flatMap(uuid => {
    const entry = entries.get(uuid);
    return entry?.deprecated_at ? [entry] : [];
  });
  editOutlines(context, outlines => {
    for (const entry of restored) {
      let current = putEntry(context, entry, {
        deprecated_at: null,
        deprecated_by: null,
        deprecated_by_displayname: null,
      });
      for (const outline of outlines) current = outline.write(current, { parents: [] });
    }
    for (const outline of outlines) {
      const adopted = new Set<string>();
      const isFree = (child?: Entry) =>
        isLive(child) && outline.ancestorsOf(child).length === 0 && !adopted.has(child.uuid);
      for (const entry of restored) {
        const children = outline.childrenOf(entry).filter(uuid => isFree(entries.get(uuid)));
        for (const uuid of children) adopted.add(uuid);
        outline.writeChildren(entry.uuid, children);
        outline.touchTopLevel();
      }
    }
  });
  return restored.map(entry => entries.get(entry.uuid) ?? entry);
}
