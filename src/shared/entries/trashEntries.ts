import type { IsoTime } from '../records/base';
import type { Entry } from '../records/entry';
import { isLive } from './EntryTable';
import { editOutlines } from './OutlineEdit';
import { putEntry, type WriteContext } from './WriteContext';

/**
 * Moves entries to the trash and returns those that were not there yet. They leave their live parents; their children
 * rise to the top level, but are remembered for a restore.
 */
export function trashEntries(context: WriteContext, uuids: Iterable<string>, time: IsoTime = context.now): Entry[] {
  const trashed = [...new Set(uuids)]
    .map(uuid => context.entries.get(uuid))
    .filter(isLive)
    .map(entry => putEntry(context, entry, { deprecated_at: time, deprecated_by: context.writer?.id ?? null }));
  editOutlines(context, outlines => {
    for (const outline of outlines)
      for (const entry of trashed) {
        outline.detach(entry);
        if (outline.childrenOf(entry).length > 0) outline.touchTopLevel();
      }
  });
  return trashed;
}
