import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import type { List } from '../records/list';

export interface AccessibleList extends Pick<List, 'id' | 'uuid' | 'name' | 'deprecated_at'> {
  elements: readonly Element[];
}

/** What a formula may name. */
export interface FormulaScope {
  /** The fields of the formula's own list, deleted ones included. */
  listElements: readonly Element[];
  /** The lists that its reference fields may lead to, its own included. */
  accessibleLists: readonly AccessibleList[];
  /** The stored formula leads back to itself through several lists. Within one, computing it shows that. */
  isCyclic?: boolean;
}

export const typeOf = (element: Pick<Element, 'elementcategory'>) => elementCategoryOf(element)?.name;
export const isNumeric = (element: Element) => typeOf(element) === 'Number' || typeOf(element) === 'Formula';

export const formulaElementsOf = (elements: readonly Element[]) =>
  elements.filter(element => !element.deprecated_at && isNumeric(element));

/** The list whose entries a live References or Subentries field holds, when it is accessible. */
export function getReferencedList(element: Element, { accessibleLists }: FormulaScope): AccessibleList | undefined {
  if (element.deprecated_at) return undefined;
  if (typeOf(element) === 'Subentries') return accessibleLists.find(({ id }) => id === element.listId);
  if (typeOf(element) !== 'References') return undefined;
  return accessibleLists.find(({ uuid }) => uuid === element.elementData.childListUUID);
}
