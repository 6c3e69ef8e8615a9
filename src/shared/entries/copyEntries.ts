import { pick } from 'es-toolkit';
import { valueKey, type Entry } from '../records/entry';
import { copyOfValues } from './copyOfValues';
import { addEntry } from './createEntry';
import { isLive } from './EntryTable';
import { editOutlines, type OutlineEdit } from './OutlineEdit';
import { placesBelow } from './reorderEntry';
import type { WriteContext } from './WriteContext';

/** Duplicates entries of one list. Each copy stands right below its original, in the manual order and in outlines. */
export function copyEntries(context: WriteContext, originals: readonly Entry[]): Entry[] {
  return editOutlines(context, outlines => {
    const places = placesBelow(context, originals);
    const copies = originals.map((entry, index) => {
      // Of two with the same number at the top level of an outline, the newer one follows.
      const numbers = outlines.map(({ element }) => pick(entry, [valueKey(element, 'sortOrder')]));
      const values = { ...copyOfValues(context.schema, entry), sortOrder: places[index] };
      return addEntry(context, outlines, Object.assign(values, ...numbers));
    });
    const copyOf = new Map(originals.map(({ uuid }, index) => [uuid, copies[index]!.uuid]));
    for (const outline of outlines) nestCopies(context, outline, originals, copyOf);
    return copies;
  });
}

function nestCopies(
  { entries }: WriteContext,
  outline: OutlineEdit,
  originals: readonly Entry[],
  copyOf: ReadonlyMap<string, string>,
) {
  for (const parentUuid of new Set(originals.map(entry => outline.ancestorsOf(entry).at(-1)))) {
    const parent = entries.get(parentUuid ?? '');
    if (!isLive(parent)) continue;
    const children = outline.childrenOf(parent).flatMap(uuid => [uuid, copyOf.get(uuid) ?? []].flat());
    outline.writeChildren(parent.uuid, children);
  }
}
