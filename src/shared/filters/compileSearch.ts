import { elementCategoryOf } from '../constants/elementCategories';
import { filterTermModi } from '../constants/filters';
import type { Element, ElementCategoryName } from '../records/element';
import { valueKey, type Entry, type ValueKey } from '../records/entry';
import { compileComparison, type LowerCase, textForm } from './matchesInModus';

/** Where a field's searchable text stands: under a key, or in these members of the records under it. */
const searched: Partial<Record<ElementCategoryName, { key: ValueKey; members?: string[] }>> = {
  Textfield: { key: 'text' },
  Number: { key: 'number' },
  Formula: { key: 'value' },
  Link: { key: 'link' },
  Categories: { key: 'categories_sort', members: ['name'] },
  References: { key: 'references_sort', members: ['displayString'] },
  Persons: { key: 'persons_sort', members: ['username', 'displayname', 'initials'] },
  Files: { key: 'filesData', members: ['fileName'] },
};

/** The test whether any field of an entry matches a text. */
export function compileSearch(
  query: unknown,
  listElements: readonly Element[],
  modusServerName: string = filterTermModi.CONTAINS,
  lowerCase?: LowerCase,
): (entry: Entry) => boolean {
  const matches = compileComparison({ query, primaryType: 'text', modusServerName, lowerCase }) ?? (() => true);
  const tests = listElements.map((element): ((entry: Entry) => boolean) => {
    const type = elementCategoryOf(element)?.name;
    const place = type && searched[type];
    if (!place) return () => matches('');
    const key = valueKey(element, place.key);
    const { members } = place;
    if (!members) return entry => matches(textForm(entry[key]));
    return entry => {
      const records = entry[key];
      return (
        Array.isArray(records) &&
        records.some(record => members.some(member => typeof record?.[member] === 'string' && matches(record[member])))
      );
    };
  });
  return entry => tests.some(test => test(entry));
}

export const matchesSearchQuery = (entry: Entry, query: unknown, modus: string, listElements: readonly Element[]) =>
  compileSearch(query, listElements, modus)(entry);
