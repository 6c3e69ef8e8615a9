import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import { valueOf, type EntryValues } from '../records/entry';
import { getPrimaryColumn } from './getPrimaryColumn';

function isEmpty(value: unknown) {
  if (value === undefined || value === null || value === '') return true;
  return typeof value === 'object' && !(value instanceof Date) && Object.keys(value).length === 0;
}

/** The fields that hold a value in the entry. Zero and false are values. */
export function getNonEmptyElements(
  listElements: readonly Element[],
  listEntry: EntryValues,
  { requireTimeForDate = false, checkReferencesForSubentries = true } = {},
): Element[] {
  return listElements.filter(listElement => {
    const type = elementCategoryOf(listElement)?.name;
    if (type === 'Date' && requireTimeForDate && valueOf(listEntry, listElement, 'hasTime') === false) return false;
    if (type !== 'Subentries') return !isEmpty(listEntry[getPrimaryColumn({ listElement })]);
    return (
      (listElement.elementData.showPath && valueOf(listEntry, listElement, 'path')) ||
      (checkReferencesForSubentries && !isEmpty(valueOf(listEntry, listElement, 'references')))
    );
  });
}
