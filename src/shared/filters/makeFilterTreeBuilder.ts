import { elementCategoryOf } from '../constants/elementCategories';
import { dateTimeFilterModi, filterTermModi } from '../constants/filters';
import type { Element } from '../records/element';
import type { FilterTerm, FilterTree } from '../records/view';
import { isFilterEmpty } from './getAllFilterTerms';

/** The key under which a term holds its value; undefined when its field is not among the given ones. */
export function getFilterKeyForTerm(term: FilterTerm, listElements: readonly Element[]): string | undefined {
  const element = listElements.find(({ id }) => id === term.elementId);
  const category = element && elementCategoryOf(element);
  if (category?.name !== 'Number' && category?.name !== 'Formula') return category?.filterKeys[0];
  return term.modus === filterTermModi.LESS_OR_EQUAL ? 'numberTo' : 'numberFrom';
}

export const makeFilterTreeBuilder = ({ listElements }: { listElements: readonly Element[] }) => ({
  term(params: { elementId: number; modus?: string; negated?: boolean; value?: unknown }): FilterTerm {
    const { elementId, modus = filterTermModi.CONTAINS, negated = false, value } = params;
    const key = getFilterKeyForTerm({ elementId, modus }, listElements);
    if (!key) throw new Error(`The list has no field ${elementId}.`);
    return { elementId, modus, negated, [key]: value };
  },

  dateTerm(params: { elementId: number; dateType?: number; dateFrom?: string; dateTo?: string }): FilterTerm {
    const { elementId, dateType = dateTimeFilterModi.EVERYTIME, dateFrom, dateTo } = params;
    return { elementId, modus: null, negated: false, dateType, dateFrom, dateTo };
  },

  /** `lower` and `upper` are depths; the top level is 0. */
  subentryTerm(params: {
    elementId: number;
    lower?: number;
    upper?: number;
    connected?: boolean | null;
    ancestorUuid?: string | null;
    negated?: boolean;
  }): FilterTerm {
    const { elementId, lower, upper, connected = null, ancestorUuid = null, negated = false } = params;
    return { elementId, modus: filterTermModi.EQUALS, lower, upper, connected, ancestorUuid, negated };
  },

  /** Joins the terms and the base tree with the operator. */
  filterTree(params: { terms: FilterTerm[]; operator?: 'AND' | 'OR'; baseTree?: FilterTree | null }): FilterTree {
    const { terms, operator = 'AND', baseTree } = params;
    const base = isFilterEmpty(baseTree) ? [] : Object.entries(baseTree ?? {}).filter(([key]) => key !== 'TERMS');
    return { [operator]: { TERMS: terms, ...Object.fromEntries(base) } };
  },
});
