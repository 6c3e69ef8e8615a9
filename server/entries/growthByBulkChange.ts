import { sumBy } from 'es-toolkit';
import type { BulkChange } from '@/shared/entries/applyBulkAction';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import { textLimits } from '@/shared/text/textLimits';
import { roomForAnEdit, tooLarge } from '../core/withinSize';
import { isOfType, linkedListId } from '../fields/schemaOf';
import { bytesInMemory } from './bytesInMemory';
import { entryOf, isReadable, refuseForAll } from './HeldEntries';
import { findEntry } from './presentEntry';
import type { Selecting } from './selectEntries';

/** An entry holds a copy of each label, person, file and entry that it names. */
const lettersOfCopy = 200;

/** From one list to itself. Each portion writes all that are named, each with copies of all that name it so far. */
const mostLinksWithin = 250_000;

/**
 * About how many letters a bulk change gives to an entry, with the copies of what that then names. Refuses what the list
 * has no room for before anything is changed.
 */
export function growthByBulkChange(
  c: Selecting,
  ids: (string | number)[],
  field: Element,
  { bulkAction, value, replaceWith }: BulkChange,
): (entry: SavedEntry) => number {
  const given = bulkAction === 'replace' ? replaceWith : value;
  if (bulkAction === 'remove' || !(Array.isArray(given) || typeof given === 'string')) return () => 0;
  if (typeof given === 'string' && bulkAction === 'replace' && typeof value === 'string' && value)
    return entry =>
      Math.min(textLimits.note, ((valueOf(entry, field, 'text')?.length ?? 0) / value.length) * given.length);

  let letters = given.length;
  if (Array.isArray(given)) {
    const items = [...new Set(given)];
    const listId = linkedListId(field);
    const isWithin = isOfType(field, 'References') && listId === field.listId;
    if (isWithin && items.length * ids.length > mostLinksWithin) throw tooLarge();
    const lengthOfTitle = (uuid: unknown) => entryOf(c, listId!, String(uuid))?.displayString.length ?? 0;
    const titles = listId !== undefined && isReadable(c, listId) ? sumBy(items, lengthOfTitle) : 0;
    // Smaller portions would write all that are named within the list more often, and nobody would wait less.
    letters = titles + (isWithin ? 0 : items.length * lettersOfCopy);
  }
  if (bulkAction !== 'replace' && letters > roomForAnEdit) {
    const selected = new Set(ids.map(id => findEntry(c, field.listId, id)));
    const key = getPrimaryColumn({ listElement: field });
    const replacedIn = (entry: SavedEntry) => (bulkAction === 'set' ? bytesInMemory(entry[key]) : 0);
    refuseForAll(c, field.listId, entry => (selected.has(entry) ? letters - replacedIn(entry) : 0));
  }
  return () => letters;
}
