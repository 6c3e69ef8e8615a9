import { elementCategoryOf } from '../constants/elementCategories';
import { EntryRuleError } from '../entries/EntryRuleError';
import type { EntryTest } from '../filters/compileTerm';
import type { Element } from '../records/element';
import { valueKey, type Entry } from '../records/entry';

/** The entries that hold exactly the same labels or persons, in their given order. */
export interface Group {
  /** The ids, ascending, under each field's value key. */
  values: Record<string, number[]>;
  all: Entry[];
  filtered: Entry[];
}

/** The value key by which a field groups entries. Only labels and persons do. */
export function groupingKey(element: Element): string {
  const type = elementCategoryOf(element)?.name;
  if (type === 'Categories') return valueKey(element, 'categories');
  if (type === 'Persons') return valueKey(element, 'persons');
  throw new EntryRuleError('BAD_REQUEST', 'Entries cannot be grouped by this field.');
}

/** In the order of each group's first entry. */
export function groupByFields(entries: readonly Entry[], fields: readonly Element[], matches: EntryTest): Group[] {
  const keys = fields.map(groupingKey);
  const groups = new Map<string, Group>();
  for (const entry of entries) {
    const ids = keys.map(key => ((entry[key] ?? []) as number[]).toSorted((a, b) => a - b));
    const name = ids.join(' ');
    let group = groups.get(name);
    if (!group) {
      group = { values: Object.fromEntries(keys.map((key, index) => [key, ids[index]!])), all: [], filtered: [] };
      groups.set(name, group);
    }
    group.all.push(entry);
    if (matches(entry)) group.filtered.push(entry);
  }
  return [...groups.values()];
}

export const countsOfGroup = ({ values, all, filtered }: Group) => ({
  ...values,
  total: all.length,
  filteredTotal: filtered.length,
});
