import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { allElementsFilterId, dateTimeFilterModi as periods, filterTermModi as modi } from '@/shared/constants/filters';
import { addTime, startOf, toInstant, type TimeUnit } from '@/shared/dates/zonedTime';
import { relatedEntry } from '@/shared/entries/deriveValues';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { getAllFilterTerms } from '@/shared/filters/getAllFilterTerms';
import { getFilterKeyForTerm } from '@/shared/filters/makeFilterTreeBuilder';
import { leadingNumber } from '@/shared/filters/matchesInModus';
import type { Element } from '@/shared/records/element';
import { valueKey, type EntryValues } from '@/shared/records/entry';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import type { Data } from '../../core/resources/Data';

interface Surroundings {
  data: Data;
  listId: number;
  now: number;
}

const { EQUALS, SAME_ITEMS, CONTAINS, GREATER_OR_EQUAL, LESS_OR_EQUAL, STARTS_WITH, ENDS_WITH } = modi;
const namingModi: string[] = [EQUALS, SAME_ITEMS, CONTAINS, GREATER_OR_EQUAL, LESS_OR_EQUAL, STARTS_WITH, ENDS_WITH];

const fromToday = new Map<unknown, [amount: number, unit: TimeUnit]>([
  [periods.FILLED, [0, 'day']],
  [periods.YESTERDAY, [-1, 'day']],
  [periods.TODAY, [0, 'day']],
  [periods.TOMORROW, [1, 'day']],
  [periods.LAST_WEEK, [-1, 'week']],
  [periods.THIS_WEEK, [0, 'week']],
  [periods.NEXT_WEEK, [1, 'week']],
  [periods.LAST_MONTH, [-1, 'month']],
  [periods.THIS_MONTH, [0, 'month']],
  [periods.NEXT_MONTH, [1, 'month']],
  [periods.LAST_YEAR, [-1, 'year']],
  [periods.THIS_YEAR, [0, 'year']],
  [periods.NEXT_YEAR, [1, 'year']],
]);

const typeOf = (field: Element) => elementCategoryOf(field)?.name;
const namesValue = (term: FilterTerm) => term.negated === false && namingModi.includes(term.modus || EQUALS);
const wantsAnyValue = (term: FilterTerm) => term.negated === true && term.modus === modi.EMPTY;

/** A checkbox has no empty state, so it never counts as filled in. */
const isPresent = (value: unknown) =>
  typeof value === 'number' || (typeof value !== 'boolean' && Object.keys(value ?? '').length > 0);

/** A new entry's values, completed so that the filter shows it as far as that can be done. What was typed stays. */
export function tryToMatchFilter(draft: EntryValues, filter: FilterTree, surroundings: Surroundings): EntryValues {
  const fields = surroundings.data.elements(surroundings.listId).all();
  const values = { ...draft };
  const isFree = (listElement: Element) => !isPresent(values[getPrimaryColumn({ listElement })]);
  for (const term of getAllFilterTerms(filter)) {
    const field = fields.find(field =>
      term.elementId === allElementsFilterId
        ? typeOf(field) === 'Textfield' && isFree(field)
        : field.id === term.elementId,
    );
    if (field && isFree(field)) Object.assign(values, valuesFor(term, field, surroundings));
  }
  return values;
}

function valuesFor(term: FilterTerm, field: Element, { data, now }: Surroundings): EntryValues {
  const type = typeOf(field);
  if (type === 'Subentries') {
    return typeof term.connected === 'boolean' ? { [valueKey(field, 'connected')]: term.connected } : {};
  }
  const key = getPrimaryColumn({ listElement: field });
  if (type === 'Textfield' && wantsAnyValue(term)) return { [key]: 'Not empty' };
  if (!namesValue(term)) return {};

  const wanted = term[getFilterKeyForTerm({ ...term, elementId: field.id }, [field])!];
  const withRecords = <Id>(ids: Id[], recordOf: (id: Id) => object | undefined) => ({
    [key]: ids,
    [`${key}_sort`]: ids.flatMap(id => recordOf(id) ?? []),
  });
  const ids = <Id>(given = wanted) => [given ?? []].flat() as Id[];
  const { multiple, predefinedCategories, childList } = field.elementData;
  switch (type) {
    case 'Textfield':
    case 'Link':
      return wanted == null ? {} : { [key]: wanted };
    case 'Number':
      return Number.isFinite(leadingNumber(wanted)) ? { [key]: leadingNumber(wanted) } : {};
    case 'Checkbox':
      return { [key]: wanted === 'selected' };
    case 'Date':
      return { [key]: dayFor(term, now, term.timezone || data.currentUser.get()?.timezone || 'UTC') };
    case 'Categories':
      return withRecords(ids<number>().slice(0, multiple === false ? 1 : undefined), id =>
        predefinedCategories?.find(label => label.id === id),
      );
    case 'Persons':
      return withRecords(ids<number>(), id => data.users.get(id));
    case 'References':
    case 'Dependencies':
      return withRecords(ids<string>(wanted ?? term.filterReference), uuid => {
        const entry = data.entries(childList?.id ?? field.listId).get(uuid);
        return entry && relatedEntry(entry);
      });
    default:
      return {};
  }
}

/** A date without a time is stored as its day's midnight; any later hour might be read as the next day. */
function dayFor(term: FilterTerm, now: number, timezone: string): string | null {
  const midnight = (instant: number) => startOf(instant, 'day', timezone);
  const period = Number(term.dateType);
  if (period === periods.CUSTOM) {
    const [from, to] = [toInstant(term.dateFrom, timezone), toInstant(term.dateTo, timezone)];
    if (Number.isNaN(from)) return new Date(midnight(Number.isNaN(to) ? now : to)).toISOString();
    const firstWithin = midnight(addTime(from - 1, 1, 'day', timezone));
    return new Date(firstWithin > to ? midnight(from) : firstWithin).toISOString();
  }
  const step = fromToday.get(period);
  return step ? new Date(midnight(addTime(now, ...step, timezone))).toISOString() : null;
}
