import type { EntryValues, SavedEntry } from '@/shared/records/entry';
import type { Change } from '../core/change';
import type { Part } from '../core/Context';
import { followUp } from '../core/portion';
import { listsInRingWith } from '../fields/formulaRings';
import { listsReferringTo, schemaOf } from '../fields/schemaOf';
import { entriesOf, isReadable } from './HeldEntries';
import { fittingEntries } from './inPortions';
import { refreshEntries } from './refreshEntries';

type Rewrite = (entry: SavedEntry) => EntryValues;

/** Without reading the list into memory. */
const hasMoreThan = (c: Change, listId: number, count: number) =>
  c.db.column('SELECT 1 FROM entries WHERE listId = ? LIMIT 1 OFFSET ?', [listId, count]).length > 0;

/**
 * Something after which all entries of a list are refreshed: at once, but in a long change a few at a time after its
 * portions. `rewriteFor` gives what they then get, as the fields stand by that time.
 */
export function entriesFollow<Data extends object = object>(
  name: string,
  rewriteFor?: (c: Change, listId: number, data: Data) => Rewrite,
) {
  const steps = followUp<{ listId: number; afterId: number; data: Data }>(name);
  const part: Part = steps.by((c, { listId, afterId, data }) => {
    if (!isReadable(c, listId)) return;
    const left = entriesOf(c, listId)
      .all()
      .filter(({ id }) => id > afterId)
      .sort((a, b) => a.id - b.id);
    if (!left.length) return;
    const next = left.slice(0, fittingEntries(c, listId));
    if (next.length < left.length) steps.add(c, { listId, afterId: next.at(-1)!.id, data });
    refreshEntries(c, listId, rewriteFor?.(c, listId, data), next);
  });
  return {
    part,
    begin(c: Change, listId: number, data: Data) {
      if (!isReadable(c, listId)) return;
      if (c.portion && hasMoreThan(c, listId, 0)) steps.add(c, { listId, afterId: 0, data });
      else refreshEntries(c, listId, rewriteFor?.(c, listId, data));
    },
  };
}

/** For all that the entries hold copies of. */
export const derivedValues = entriesFollow('derivedValues');

/** Whether the entries that show the fields of this list are too many to follow a change at once. */
export function hasManyFollowers(c: Change, { id, uuid }: { id: number; uuid: string }): boolean {
  // Refuses a list that is too large to be read.
  entriesOf(c, id);
  const followers = [id, ...listsReferringTo(c, uuid), ...listsInRingWith(c, schemaOf(c, id).elements)];
  return followers.some(listId => isReadable(c, listId) && hasMoreThan(c, listId, fittingEntries(c, listId)));
}
