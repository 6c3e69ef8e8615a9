import { t } from '@/localization/t';
import { elementCategoryByName, elementCategoryOf } from '@/shared/constants/elementCategories';
import { allElementsFilterId, filterTermModi, type FilterTermModus } from '@/shared/constants/filters';
import type { Element, ElementCategory } from '@/shared/records/element';
import type { FilterTerm } from '@/shared/records/view';
import { getModiForElementcategory } from './getModiForElementcategory';

/** A field, or the stand-in for all of them. */
export type TermElement = Pick<Element, 'id' | 'name' | 'elementcategory'>;

type Values = Record<string, unknown>;

const filterAllElements = (): TermElement => ({
  id: allElementsFilterId,
  name: t('FILTERS.ANY_ELEMENT'),
  elementcategory: elementCategoryByName('Textfield').id,
});

const getFilterableProperties = (values: Values, { filterKeys }: ElementCategory): Values =>
  Object.fromEntries(filterKeys.filter(key => values[key] !== undefined).map(key => [key, values[key]]));

const isFilled = (value: unknown) =>
  typeof value === 'number' || (!!value && value !== true && Object.keys(value).length > 0);

/** One condition on one field. Only an active one takes part in a query. */
export class ListFilterTerm {
  readonly element: TermElement;
  readonly elementcategory: ElementCategory;
  /** Null for a type of field that offers no choice of comparison. */
  modus: FilterTermModus | null;
  negated: boolean;
  active: boolean;
  /** What the term looks for, by the filter keys of its field's type. */
  values: Values;

  constructor(element: TermElement, values: Values = {}, modus?: string | null, negated = false) {
    const elementcategory = elementCategoryOf(element);
    if (!elementcategory) throw new Error(`The field ${element.id} is of no known type.`);
    const modi = getModiForElementcategory(elementcategory);
    this.element = element;
    this.elementcategory = elementcategory;
    this.modus = modi.find(offered => offered === modus) ?? modi[0] ?? null;
    this.negated = negated;
    this.values = getFilterableProperties(values, elementcategory);
    this.active = this.modus === filterTermModi.EMPTY || Object.values(this.values).some(isFilled);
  }

  /** Null when the list no longer has the term's field. */
  static deserializeFromJSON(record: FilterTerm, listElements: readonly Element[]): ListFilterTerm | null {
    const element = [filterAllElements(), ...listElements].find(({ id }) => id === record.elementId);
    return element ? new ListFilterTerm(element, record, record.modus, !!record.negated) : null;
  }

  serializeToJSON(): FilterTerm {
    const { element, modus, negated } = this;
    return { elementId: element.id, modus, negated, ...getFilterableProperties(this.values, this.elementcategory) };
  }
}
