import { canBePreviewed } from '@/platform/files/storedFiles';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry, type FileRecord } from '@/shared/records/entry';

export interface FileOfEntry {
  file: FileRecord;
  listEntry: Entry;
}

/** The uploaded file before or after this one: in its own entry, else in the nearest of `entries` that has any. */
export function neighbourFile(
  { file, listEntry }: FileOfEntry,
  step: 1 | -1,
  { listElement, entries }: { listElement: Pick<Element, 'uuid'>; entries: readonly Entry[] },
): FileOfEntry | undefined {
  const filesOf = (entry: Entry) => valueOf(entry, listElement, 'filesData')?.filter(canBePreviewed) ?? [];
  const own = filesOf(listEntry);
  const sibling = own[own.findIndex(({ id }) => id === file.id) + step];
  if (sibling) return { file: sibling, listEntry };

  for (let index = entries.findIndex(({ uuid }) => uuid === listEntry.uuid) + step; entries[index]; index += step) {
    const nearest = filesOf(entries[index]!).at(step > 0 ? 0 : -1);
    if (nearest) return { file: nearest, listEntry: entries[index]! };
  }
}
