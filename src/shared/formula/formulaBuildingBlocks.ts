import type { Element } from '../records/element';
import type { FormulaBuildingBlock } from '../requests/listRequests';
import { formulaElementsOf, getReferencedList, typeOf, type FormulaScope } from './FormulaScope';
import { formulaAggregations, formulaFunctions } from './parseFormula';

const fieldBlock = (element: Element) =>
  ({ name: element.name, type: typeOf(element) === 'Formula' ? 'Formula' : 'Number' }) as const;

/** What the formula editor suggests for a list. */
export function formulaBuildingBlocks(scope: FormulaScope): FormulaBuildingBlock[] {
  const fields = formulaElementsOf(scope.listElements).map(element => ({
    ...fieldBlock(element),
    elementcategory: element.elementcategory,
  }));
  const references = scope.listElements.flatMap((element): FormulaBuildingBlock[] => {
    const list = getReferencedList(element, scope);
    if (!list || list.deprecated_at) return [];
    const { name, elementcategory } = element;
    return [
      { name, type: 'Reference', elementcategory, formulaElements: formulaElementsOf(list.elements).map(fieldBlock) },
    ];
  });
  const functions = Object.entries(formulaFunctions).map(([name, { parametersCount }]): FormulaBuildingBlock => ({
    name: `${name}()`,
    type: 'Function',
    parametersCount,
  }));
  const aggregations = Object.keys(formulaAggregations).map((name): FormulaBuildingBlock => ({
    name: `${name}()`,
    type: 'Aggregation',
    parametersCount: name === 'sum' || name === 'count' ? 1 : -1,
  }));
  return [...fields, ...references, ...functions, ...aggregations];
}
