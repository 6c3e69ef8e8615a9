import { pick } from 'es-toolkit';
import { t } from '@/localization/t';
import { elementCategoryByName, elementCategoryOf } from '@/shared/constants/elementCategories';
import {
  allElementsFilterId,
  dateTimeFilterModi,
  filterTermModi,
  type FilterTermModus,
} from '@/shared/constants/filters';
import type { Element, ElementCategory, ElementCategoryName } from '@/shared/records/element';
import type { FilterTerm } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import { getModiForElementcategory } from './getModiForElementcategory';

/** A field, or the placeholder that stands for all fields. */
export type TermElement = Pick<Element, 'id' | 'name' | 'elementcategory'> & Partial<Pick<Element, 'elementData'>>;

type Values = Record<string, unknown>;

export const filterAllElements = (): TermElement => ({
  id: allElementsFilterId,
  name: t('FILTERS.ANY_ELEMENT'),
  elementcategory: elementCategoryByName('Textfield').id,
});

const getFilterableProperties = (values: Values, { filterKeys }: ElementCategory): Values =>
  Object.fromEntries(filterKeys.filter(key => values[key] !== undefined).map(key => [key, values[key]]));

/** The records of the people and entries whose ids the term contains. They are only shown, and never saved. */
const displayKeys = ['filterPersonsObjects', 'filterReferencesObjects', 'ancestor'];

const fieldsWithItems: ElementCategoryName[] = ['Categories', 'Persons', 'References'];

const isFilled = (value: unknown) =>
  typeof value === 'number' || (!!value && value !== true && Object.keys(value).length > 0);

export interface Condition {
  /** The comparison. Null if the type of field offers no choice. */
  modus: FilterTermModus | null;
  negated: boolean;
  /** The values to compare with, by the filter keys of the field's type. */
  values: Values;
}

let terms = 0;

/** One condition on one field. To change it, call the methods of its filter. */
export class ListFilterTerm {
  readonly id = ++terms;
  readonly element: TermElement;
  readonly elementcategory: ElementCategory;
  /** The comparisons to choose from. */
  readonly MODI: readonly FilterTermModus[];
  readonly condition$: ObservableValue<Condition>;

  constructor(element: TermElement, values: Values = {}, modus?: string | null, negated = false) {
    const elementcategory = elementCategoryOf(element);
    if (!elementcategory) throw new Error(`The field ${element.id} is of no known type.`);
    this.element = element;
    this.elementcategory = elementcategory;
    this.MODI = getModiForElementcategory(elementcategory);
    this.condition$ = new ObservableValue<Condition>({
      modus: this.MODI.find(offered => offered === modus) ?? this.MODI[0] ?? null,
      negated,
      values: { ...getFilterableProperties(values, elementcategory), ...pick(values, displayKeys) },
    });
  }

  /**
   * Only active terms are part of a query. This follows from the values and is not stored, so a saved filter has the
   * same effect.
   */
  get active(): boolean {
    const { modus, values } = this.condition$.getValue();
    const sought =
      values.dateType === dateTimeFilterModi.CUSTOM
        ? [values.dateFrom, values.dateTo]
        : Object.values(getFilterableProperties(values, this.elementcategory));
    return modus === filterTermModi.EMPTY || sought.some(isFilled);
  }

  /** The current version of the term's field. Undefined when it was deleted or has another type now. */
  elementIn(listElements: readonly Element[]): TermElement | undefined {
    const { id, elementcategory } = this.element;
    if (id === allElementsFilterId) return this.element;
    return listElements.find(field => field.id === id && field.elementcategory === elementcategory);
  }

  /** Null when the list no longer has the term's field. */
  static deserializeFromJSON(record: FilterTerm, listElements: readonly Element[]): ListFilterTerm | null {
    const element = [filterAllElements(), ...listElements].find(({ id }) => id === record.elementId);
    return element ? new ListFilterTerm(element, record, record.modus, !!record.negated) : null;
  }

  serializeToJSON(): FilterTerm {
    const { modus, negated, values } = this.condition$.getValue();
    return { elementId: this.element.id, modus, negated, ...getFilterableProperties(values, this.elementcategory) };
  }
  /** The condition for a query. In which order labels, people or linked entries were chosen makes no difference. */
  buildCriterion(): FilterTerm {
    const term = this.serializeToJSON();
    const asksForItems = term.modus === filterTermModi.EQUALS && fieldsWithItems.includes(this.elementcategory.name);
    return asksForItems ? { ...term, modus: filterTermModi.SAME_ITEMS } : term;
  }
}
