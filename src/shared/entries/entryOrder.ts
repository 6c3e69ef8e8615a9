import { listEntryReorderConfig } from '../constants/order';
import type { Entry } from '../records/entry';
import { isLive, type EntryTable } from './EntryTable';

const { step, defaultStart } = listEntryReorderConfig;

/** An entry's place as a number; one without a readable place stands last. */
export function sortOrderOf({ sortOrder }: Pick<Entry, 'sortOrder'>): number {
  const place = typeof sortOrder === 'number' ? sortOrder : parseFloat(sortOrder);
  return Number.isNaN(place) ? Infinity : place;
}

export const ascending = <T extends number | string>(a: T, b: T) => (a < b ? -1 : a > b ? 1 : 0);

/**
 * Decides between entries that are otherwise equal in an order. Those that are not saved yet follow the saved ones, as
 * they will when they have their ids.
 */
export const compareIdentity = (a: Entry, b: Entry) =>
  ascending(a.id ?? Infinity, b.id ?? Infinity) || ascending(a.uuid, b.uuid);

/**
 * The manual order of a list, the same on every device and as the screens show it. Tasks from another list keep their
 * numbers, so several often have the same one.
 */
export const compareBySortOrder = (a: Entry, b: Entry) =>
  ascending(sortOrderOf(a), sortOrderOf(b)) || ascending(a.uuid, b.uuid);

function findBounds(entries: EntryTable) {
  let lowest = Infinity;
  let highest = -Infinity;
  for (const entry of entries.values()) {
    const place = sortOrderOf(entry);
    if (!Number.isFinite(place)) continue;
    lowest = Math.min(lowest, place);
    highest = Math.max(highest, place);
  }
  return lowest <= highest ? { lowest, highest } : null;
}

/** The place before or after all entries, those in the trash included. */
export function newSortOrder(entries: EntryTable, end: 'lowest' | 'highest'): number {
  const bounds = entries.sortOrderBounds ? entries.sortOrderBounds() : findBounds(entries);
  if (!bounds) return defaultStart;
  return end === 'highest' ? bounds.highest + step : bounds.lowest - step;
}

/** Whether a number lies between the places of any two entries. */
export function hasRoomEverywhere(entries: EntryTable): boolean {
  const places = Float64Array.from(entries.values(), sortOrderOf).sort();
  return places.every((to, index) => {
    const from = places[index - 1] ?? -Infinity;
    return index === 0 || (from < (from + to) / 2 && (from + to) / 2 < to);
  });
}

/**
 * The place directly below the anchor; null when no number lies between it and the next live entry. No entry in the
 * trash has the same number, so that the order is still certain when it is restored.
 */
export function sortOrderBelow(entries: EntryTable, anchor: Entry, movedUuid: string): number | null {
  const from = sortOrderOf(anchor);
  let to = Infinity;
  for (const entry of entries.values()) {
    const place = sortOrderOf(entry);
    if (place > to || entry.uuid === movedUuid) continue;
    if (isLive(entry) ? compareBySortOrder(entry, anchor) > 0 : place > from) to = place;
  }
  const place = to === Infinity ? from + step : (from + to) / 2;
  return from < place && place < to ? place : null;
}
