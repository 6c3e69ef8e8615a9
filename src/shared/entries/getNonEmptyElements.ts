import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import { valueOf, type EntryValues } from '../records/entry';
import { getPrimaryColumn } from './getPrimaryColumn';

function isEmpty(value: unknown) {
  if (value === undefined || value === null || value === '') return true;
  return typeof value === 'object' && !(value instanceof Date) && Object.keys(value).length === 0;
}

const holdsValue = (listEntry: EntryValues, listElement: Element) =>
  !isEmpty(listEntry[getPrimaryColumn({ listElement })]);

/** The fields that a formula reads in its own entry. In `sum(a:b)`, the second one belongs to the related entries. */
const fieldsRead = /(?<!:)[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/gi;

/** False if the formula reads empty fields alone. Its value is then a 0 that nobody has entered. */
export function hasFormulaInput(
  formula: Element,
  listElements: readonly Element[],
  listEntry: EntryValues,
  // Each formula is asked once, however many others read it.
  asked = new Set<Element>(),
): boolean {
  asked.add(formula);
  const text = formula.elementData.formulaWithIds;
  // Guests get the values without the formulas.
  if (text === undefined) return true;
  const read = text.match(fieldsRead);
  const isInput = (field: Element) =>
    elementCategoryOf(field)?.name === 'Formula'
      ? !asked.has(field) && hasFormulaInput(field, listElements, listEntry, asked)
      : holdsValue(listEntry, field);
  return read ? listElements.some(field => read.includes(field.uuid) && isInput(field)) : text !== '';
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
    if (type !== 'Subentries') return holdsValue(listEntry, listElement);
    return (
      (listElement.elementData.showPath && valueOf(listEntry, listElement, 'path')) ||
      (checkReferencesForSubentries && !isEmpty(valueOf(listEntry, listElement, 'references')))
    );
  });
}
