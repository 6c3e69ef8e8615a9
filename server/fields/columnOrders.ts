/*
 * Keeps the order in which the columns of a board stand, for fields of labels or people. Reads for
 * a board go through `columnOrderOf`, which completes the stored row with what the field offers
 * now, and a new order is written by `storeColumnOrder`, which replaces the row, marks the list as
 * changed and pushes to its members. The routes hand out, place and delete columns. When a field
 * itself changes, the handler of `fieldChanged` completes its stored order again or drops it.
 */
import { isEqual } from 'es-toolkit';
import { updateEntry } from '@/shared/entries/updateEntry';
import { completeColumns } from '@/shared/questions/completeColumns';
import { groupingKey } from '@/shared/questions/groupByFields';
import type { CategorySortOrder, Element } from '@/shared/records/element';
import type { Change, UserChange } from '../core/change';
import { listChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { integers, optional } from '../core/shapes';
import { stamp } from '../core/stamp';
import { table } from '../core/table';
import { editEntries } from '../entries/editEntries';
import { openRoute, route } from '../http/route';
import { pushToMembers } from '../live/pushes';
import { accessesToList, mayInList, requireList } from '../sharing/rights';
import { fieldChanged } from './announceFields';
import { updateField } from './fieldChanges';
import { visibleFields } from './fieldsAsSeenBy';
import { isOfType, requireField, schemaOf } from './schemaOf';

/**
 * The ids of the labels or people that one column stands for. A combination has several, and their
 * order has no meaning.
 */
type Column = number[];

/**
 * At most one row per field, because `storeColumnOrder` deletes before it inserts. Readers rely on
 * that and take the first.
 */
const orders = table<CategorySortOrder & { id: number }>('categorySortOrders');

/** The limit for labels or people in all columns of a field together. */
const mostIds = 20_000;
const tooManyIds = () => new Refusal('BAD_REQUEST', `The columns of a field name at most ${mostIds} labels or people.`);

/**
 * Makes columns comparable whatever the order of their ids: [12, 3] and [3, 12] both give "3,12",
 * and a column without ids gives an empty string. Sorting a copy leaves the stored column as it
 * is.
 */
const keyOf = (column: Column) => column.toSorted((a, b) => a - b).join();
const without = (columns: Column[], column: Column) => columns.filter(other => keyOf(other) !== keyOf(column));

/**
 * What this returns is not stored, so a field without a row still has an order, completed from an
 * empty one.
 */
export function columnOrderOf(c: Context, element: Element): Column[] {
  // Only people with an access of their own: a column for each person in a large group would bury the others.
  const memberIds = accessesToList(c, schemaOf(c, element.listId).list).flatMap(access => access.userId ?? []);
  return completeColumns(element, storedColumnOrder(c, element) ?? [], memberIds);
}

/**
 * Replaces the whole order, so callers must pass every column that is to stay, not only the one
 * that moved.
 */
export function storeColumnOrder(c: Change, { id: elementId, listId }: Element, sortedCategoryIds: Column[]): Column[] {
  orders(c).delete({ elementId });
  const { id: _, ...data } = orders(c).insert({ listId, elementId, sortedCategoryIds });
  listChanges.mark(c, listId, 'categorySortOrders');
  pushToMembers(c, schemaOf(c, listId).list, { modelName: 'categories-sort-order', action: 'update', data });
  return sortedCategoryIds;
}

/** A board drops the combinations that nothing holds any more and appends new ones, which then keep their place. */
export function keepBoardOrder(c: Change, element: Element | null | undefined, shown: Column[]): void {
  // The comparison minds the order of the columns, so a mere move counts as a change, while an
  // unchanged board causes no write and no push.
  if (!element || !isOfType(element, 'Categories', 'Persons') || isEqual(shown, columnOrderOf(c, element))) return;
  const { list } = schemaOf(c, element.listId);
  // Somebody who may not sort the columns gets no refusal here. The order they were shown is just
  // not stored.
  if (mayInList(c, c.user?.id, list, 'updateCategoriesSortOrder')) storeColumnOrder(c, element, shown);
}

/** Undefined while the columns stand as their labels or members do. */
export const storedColumnOrder = (c: Context, element: Element): Column[] | undefined =>
  orders(c).first({ elementId: element.id })?.sortedCategoryIds;

const boardField = (c: Context & { list: { id: number }; params: { elementAllId: string } }) =>
  requireField(schemaOf(c, c.list.id), c.params.elementAllId, 'Categories', 'Persons');

/** Nothing may hold the combination afterwards, or the column would return. So a single label goes for good. */
function deleteColumn(c: UserChange, element: Element, column: Column): void {
  const { predefinedCategories = [] } = element.elementData;
  // Found only if the column is exactly one label of this field. A combination such as [3, 12]
  // leaves both labels in place, and a column of people has no label to find.
  const [label] = predefinedCategories.filter(({ id }) => column.length === 1 && id === column[0]);
  if (label) {
    // The label stays in the settings with a time of deletion. `updateField` sees that difference
    // and has the label taken out of the entries that hold it along with others.
    const labels = predefinedCategories.map(each => (each === label ? { ...each, deprecated_at: stamp(c) } : each));
    updateField(c, element, { elementData: { ...element.elementData, predefinedCategories: labels } });
  }
  const key = groupingKey(element);
  editEntries(c, element.listId, edit => {
    // Only entries with exactly this combination are emptied. For column [3], an entry with [3,
    // 12] is not among them.
    const holders = [...edit.entries.values()].filter(entry => keyOf((entry[key] ?? []) as Column) === keyOf(column));
    for (const { uuid } of holders) updateEntry(edit, uuid, { [key]: [] });
  });
  // The column is taken out after the completion, so it goes even if the stored row or the
  // completion still names it.
  storeColumnOrder(c, element, without(columnOrderOf(c, element), column));
}

export const columnOrderParts = [
  openRoute('POST lists/:listAllId/category-sort-orders', c =>
    visibleFields(c, c.user?.id, c.list.id).flatMap(field => {
      // Fields without a row are left out of the answer.
      const [order] = orders(c).all({ elementId: field.id });
      if (!order) return [];
      const { listId, elementId, updated_at } = order;
      return { listId, elementId, sortedCategoryIds: columnOrderOf(c, field), updated_at };
    }),
  ),

  route('PUT lists/:listAllId/elements/:elementAllId/kanbanSort', c => {
    const { toSortId, beforeAnchorId } = c.body({
      toSortId: integers,
      beforeAnchorId: {
        type: ['array', 'number'],
        // Flattening lets one check serve both a single number and a list of ids.
        customCheck: (ids: unknown) => [ids].flat().every(Number.isSafeInteger),
      },
    });
    const element = boardField(c);
    if ([toSortId, beforeAnchorId].flat().length > mostIds) throw tooManyIds();
    const stored = columnOrderOf(c, element);
    // Taken out before the anchor is looked up, so that the index found is right for the order
    // without the moved column.
    const others = without(stored, toSortId);
    // A column of several labels is stored only once it has been placed. Until then it stands behind the others, so
    // what is placed below it goes to the end.
    const anchor = Array.isArray(beforeAnchorId) ? keyOf(beforeAnchorId) : undefined;
    const index = others.findIndex(column => keyOf(column) === anchor);
    // With others [1], [2], [3] and anchor [2], the index is 1 and the column goes to place 2,
    // right behind [2]. A plain number as anchor gives no key, so the index is -1 and the place 0,
    // the front.
    const place = anchor !== undefined && index < 0 ? others.length : index + 1;
    const order = others.toSpliced(place, 0, toSortId);
    // Moving a known column leaves the count as it was, so it is allowed even where the field
    // already names more ids than the limit. Only an additional column is held to it.
    if (order.length > stored.length && order.flat().length > mostIds) throw tooManyIds();
    return storeColumnOrder(c, element, order);
  }),

  route('DELETE lists/:listAllId/elements/:elementAllId/categories-sort-order-combination', c => {
    const { combination = [] } = c.query({ combination: optional(integers) });
    requireList(c, c.list.id, 'updateListEntries');
    const element = boardField(c);
    if (combination.length > 0) deleteColumn(c, element, combination);
  }),

  fieldChanged.on((c, { element, before }) => {
    // A new field has no order yet, and one without a row needs none, since its columns are
    // completed on each read.
    if (!before || !orders(c).count({ elementId: element.id })) return;
    // A deleted field shows no board, and after a conversion the stored ids would be read as those
    // of another type.
    if (element.deprecated_at || element.elementcategory !== before.elementcategory) {
      orders(c).delete({ elementId: element.id });
      listChanges.mark(c, element.listId, 'categorySortOrders');
    } else storeColumnOrder(c, element, columnOrderOf(c, element));
  }),
];
