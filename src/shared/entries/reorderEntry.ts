import { elementCategoryOf } from '../constants/elementCategories';
import { listEntryReorderConfig } from '../constants/order';
import { valueKey, type Entry, type EntryValues } from '../records/entry';
import { compareBySortOrder, newSortOrder, sortOrderBelow, sortOrderOf } from './entryOrder';
import { EntryRuleError } from './EntryRuleError';
import { updateEntry } from './updateEntry';
import { putEntry, type WriteContext } from './WriteContext';

export interface Reorder {
  /** The entry directly above the new place. Without it the entry goes first, or last with `shouldBeLastInGroup`. */
  beforeAnchorUuid?: string | null;
  shouldBeLastInGroup?: boolean;
  /** A board's column and swimlane fields, and the values of the cell that the entry is dropped into. */
  elementIdX?: number | string | null;
  valuesX?: readonly unknown[];
  elementIdY?: number | string | null;
  valuesY?: readonly unknown[];
}

/**
 * Gives an entry a new place in the manual order. An anchor that no longer exists leaves the place as it is. When no
 * number lies between the new neighbours, the whole list is numbered anew.
 */
export function reorderEntry(context: WriteContext, uuid: string, reorder: Reorder): Entry | undefined {
  if (!context.entries.get(uuid)) return undefined;
  return updateEntry(context, uuid, {
    ...cellValue(context, reorder.elementIdX, reorder.valuesX),
    ...cellValue(context, reorder.elementIdY, reorder.valuesY),
    sortOrder: placeFor(context, uuid, reorder),
  });
}

export function cellValue(
  { schema }: Pick<WriteContext, 'schema'>,
  elementId: unknown,
  values: readonly unknown[] = [],
): EntryValues {
  const element = schema.elements.find(({ id }) => id === elementId);
  if (!element) return {};
  const type = elementCategoryOf(element)?.name;
  if (type !== 'Categories' && type !== 'Persons')
    throw new EntryRuleError('BAD_REQUEST', `Field type not supported. ${element.elementcategory}`);
  return { [valueKey(element, type === 'Categories' ? 'categories' : 'persons')]: values };
}

function placeFor(context: WriteContext, uuid: string, { beforeAnchorUuid, shouldBeLastInGroup }: Reorder) {
  const { entries } = context;
  if (!beforeAnchorUuid) return newSortOrder(entries, shouldBeLastInGroup ? 'highest' : 'lowest');
  const anchor = entries.get(beforeAnchorUuid);
  if (!anchor || anchor.uuid === uuid) return undefined;
  return sortOrderBelow(entries, anchor, uuid) ?? numberAnew(context, anchor);
}

/** Spreads the list evenly and returns the place directly below the anchor. */
function numberAnew(context: WriteContext, anchor: Entry): number {
  const { step, defaultStart } = listEntryReorderConfig;
  const ordered = [...context.entries.values()].sort(compareBySortOrder);
  ordered.forEach((entry, index) => {
    const sortOrder = defaultStart + index * step;
    if (sortOrderOf(entry) !== sortOrder) putEntry(context, entry, { sortOrder });
  });
  return defaultStart + (ordered.findIndex(entry => entry.uuid === anchor.uuid) + 0.5) * step;
}
