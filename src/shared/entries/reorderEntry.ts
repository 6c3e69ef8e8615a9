import { listEntryReorderConfig } from '../constants/order';
import { firstIndexWhere } from '../firstIndexWhere';
import type { Entry } from '../records/entry';
import { compareBySortOrder, newSortOrder, sortOrderBelow, sortOrderOf } from './entryOrder';
import { updateEntry } from './updateEntry';
import { type Place, storePlaces } from './storeOrder';
import type { WriteContext } from './WriteContext';

export interface Reorder {
  /** The entry directly above the new place. Without it the entry goes first, or last with `shouldBeLastInGroup`. */
  beforeAnchorUuid?: string | null;
  shouldBeLastInGroup?: boolean;
}

/**
 * Gives an entry a new place in the manual order. An anchor that no longer exists leaves the place as it is. When no
 * number lies between the new neighbours, the whole list is numbered anew.
 */
export function reorderEntry(context: WriteContext, uuid: string, reorder: Reorder): Entry | undefined {
  if (!context.entries.get(uuid)) return undefined;
  return updateEntry(context, uuid, { sortOrder: placeFor(context, uuid, reorder) });
}

function placeFor(context: WriteContext, uuid: string, { beforeAnchorUuid, shouldBeLastInGroup }: Reorder) {
  const { entries } = context;
  if (!beforeAnchorUuid) return newSortOrder(entries, shouldBeLastInGroup ? 'highest' : 'lowest');
  const anchor = entries.get(beforeAnchorUuid);
  if (!anchor || anchor.uuid === uuid) return undefined;
  return sortOrderBelow(entries, anchor, uuid) ?? placesAfterNumbering(context, [anchor])[0];
}

/** The new numbers that spread a whole list evenly. */
export function evenPlaces({ entries }: WriteContext): Place[] {
  const { step, defaultStart } = listEntryReorderConfig;
  return [...entries.values()].sort(compareBySortOrder).flatMap((entry, index) => {
    const sortOrder = defaultStart + index * step;
    return sortOrderOf(entry) === sortOrder ? [] : { uuid: entry.uuid, sortOrder };
  });
}

/** Spreads the whole list evenly and returns the places directly below these entries. */
function placesAfterNumbering(context: WriteContext, anchors: readonly Entry[]): number[] {
  storePlaces(context, evenPlaces(context));
  return anchors.map(({ uuid }) => sortOrderOf(context.entries.get(uuid)!) + listEntryReorderConfig.step / 2);
}

/**
 * The place directly below each of these entries, for as many new ones. Those in the trash count too, so that each keeps
 * its own place when it is restored.
 */
export function placesBelow(context: WriteContext, anchors: readonly Entry[]): number[] {
  const ordered = anchors.toSorted(compareBySortOrder);
  /** The nearest number below each anchor. */
  const next = new Map<Entry, number>();
  for (const entry of context.entries.values()) {
    const above = ordered[firstIndexWhere(ordered, anchor => compareBySortOrder(anchor, entry) >= 0) - 1];
    if (above) next.set(above, Math.min(next.get(above) ?? Infinity, sortOrderOf(entry)));
  }
  const places = anchors.map(anchor => {
    const from = sortOrderOf(anchor);
    const to = next.get(anchor) ?? Infinity;
    const place = to === Infinity ? from + listEntryReorderConfig.step : (from + to) / 2;
    return from < place && place < to ? place : null;
  });
  return places.every(place => place !== null) ? places : placesAfterNumbering(context, anchors);
}
