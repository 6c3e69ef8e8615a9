import { elementCategoryOf } from '../constants/elementCategories';
import { instantOf } from '../dates/dayOf';
import { isTimezone } from '../dates/zonedTime';
import type { TaskData } from '../entries/getTaskData';
import { isTaskDone } from '../entries/isTaskDone';
import type { Element } from '../records/element';
import { valueKey, type Entry } from '../records/entry';
import type { SortObject } from '../records/view';

/** Null follows every other key. */
export type SortKey = number | string | boolean | null;
export type OrderBy = SortObject | readonly SortObject[] | null | undefined;

/** For each criterion, how an entry's key is found and in which direction keys are compared. */
export interface SortingHandler {
  functions: ((entry: Entry) => SortKey)[];
  directions: ('asc' | 'desc')[];
}

export interface SortingScope {
  listElements: readonly Element[];
  taskData?: TaskData | null;
  sourceIndex?: number;
}

const manualOrder: SortObject = { column: 'sortOrder' };

/** A criterion on a field that no longer exists gives every entry the same key. */
export function getListEntrySortingHandler({ orderBy, ...scope }: SortingScope & { orderBy: OrderBy }): SortingHandler {
  const given: unknown[] = typeof orderBy === 'object' && orderBy ? [orderBy].flat() : [manualOrder];
  const criteria = given.filter((criterion): criterion is SortObject => typeof criterion === 'object' && !!criterion);
  const directions = criteria.map(({ direction }) => (String(direction).toLowerCase() === 'desc' ? 'desc' : 'asc'));
  return {
    functions: criteria.map((criterion, index) => keyFunction(criterion, directions[index] === 'desc', scope)),
    directions,
  };
}

/** For entries of several lists: each is keyed by its own source's criteria, in the directions of the first source. */
export function getListEntrySortingHandlerForSources(params: {
  sources: readonly { listId: number; orderBy?: OrderBy }[];
  listElementsByListId: Record<number, readonly Element[] | undefined>;
  taskDataByListId: Record<number, TaskData | null | undefined>;
}): SortingHandler {
  const handlers = params.sources.map(({ listId, orderBy }, sourceIndex) => {
    const listElements = params.listElementsByListId[listId] ?? [];
    const taskData = params.taskDataByListId[listId];
    return [listId, getListEntrySortingHandler({ orderBy, listElements, taskData, sourceIndex })] as const;
  });
  const byListId = new Map(handlers);
  const directions = handlers[0]?.[1].directions ?? [];
  return {
    functions: directions.map((_, index) => entry => byListId.get(entry.listId)?.functions[index]?.(entry) ?? null),
    directions,
  };
}

function keyFunction(criterion: SortObject, isDescending: boolean, scope: SortingScope): (entry: Entry) => SortKey {
  const { elementId, elementShortId, column = 'sortOrder' } = criterion;
  if (Number.isFinite(elementId) || 'elementShortId' in criterion) {
    const element =
      scope.listElements.find(({ id }) => id === elementId) ??
      scope.listElements.find(({ shortId }) => shortId === elementShortId);
    return element ? fieldKeyFunction(element, isDescending, criterion.timezone) : () => null;
  }
  if (column === 'taskIsDone') return entry => isTaskDone(entry, scope.taskData);
  if (column === 'sourceIndex') return () => scope.sourceIndex ?? null;
  if (column === 'origin_created_at') return entry => entry.origin_created_at || entry.created_at;
  if (column === 'sortOrder')
    return ({ sortOrder }) => plainKey(typeof sortOrder === 'string' ? parseFloat(sortOrder) : sortOrder);
  return entry => plainKey(entry[column]);
}

/** Empty values get the key that stands last in the criterion's direction. */
function fieldKeyFunction(element: Element, isDescending: boolean, timezone: unknown): (entry: Entry) => SortKey {
  const category = elementCategoryOf(element);
  if (!category) return () => null;
  const column = category.isStatic ? category.sortKey : `${element.uuid}_${category.sortKey}`;
  const fallback = category.isStatic ? undefined : element.businessData?.[category.sortKey];
  const read = (entry: Entry) => {
    const value = entry[column];
    return value === undefined ? fallback : value;
  };
  const lastNumber = isDescending ? -Infinity : Infinity;
  const lastText = isDescending ? '' : '\uffff';
  const timeKey = (value: unknown) => {
    const time = typeof value === 'string' ? Date.parse(value) : value;
    return typeof time === 'number' && !Number.isNaN(time) ? time : lastNumber;
  };

  switch (category.name) {
    case 'Checkbox':
      return entry => read(entry) === true;
    case 'Created_at':
      return entry => timeKey(entry.origin_created_at || entry.created_at);
    case 'Date': {
      // Many entries share a day, and reading a date costs several times as much as looking it up.
      const times = new Map<unknown, number>();
      const days = new Map<unknown, number>();
      const zone = isTimezone(timezone) ? timezone : undefined;
      const hasTimeKey = valueKey(element, 'hasTime');
      return entry => {
        const date = read(entry);
        const isDay = zone && date && !entry[hasTimeKey];
        const known = isDay ? days : times;
        let time = known.get(date);
        if (time === undefined) known.set(date, (time = timeKey(isDay ? instantOf(date, false, zone) : date)));
        return time;
      };
    }
    case 'Updated_at':
    case 'Deprecated_at':
      return entry => timeKey(read(entry));
    case 'Categories': {
      const labels = element.elementData.predefinedCategories ?? [];
      const ranks = new Map(labels.map(({ id }, index) => [id, labels.length - index]));
      return entry => {
        const ids = read(entry);
        return Array.isArray(ids) && ids.length > 0 ? weighedSum(ids.map(id => ranks.get(id) ?? -1)) : lastNumber;
      };
    }
    case 'Number':
    case 'Formula':
    case 'Persons':
    case 'Files':
    case 'Created_by':
    case 'Updated_by':
    case 'Deprecated_by':
      return entry => {
        const key = plainKey(read(entry));
        return key === null || key === '' ? lastNumber : key;
      };
    default:
      return entry => plainKey(read(entry)) || lastText;
  }
}

function plainKey(value: unknown): SortKey {
  if (typeof value === 'string') return value.toLowerCase();
  if (typeof value === 'number') return Number.isNaN(value) ? null : value;
  if (typeof value === 'boolean') return value;
  if (!Array.isArray(value)) return null;
  return value.length > 0 && value.every(item => typeof item === 'number')
    ? weighedSum(value)
    : value.toSorted().join();
}

/** The largest number decides, each further one weighs a hundredth of the one before. */
const weighedSum = (numbers: readonly number[]) =>
  numbers.toSorted((a, b) => b - a).reduce((sum, number, index) => sum + number / 100 ** index, 0);
