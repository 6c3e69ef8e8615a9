import { isLive } from '../entries/EntryTable';
import type { Element } from '../records/element';
import { valueOf, type Entry } from '../records/entry';
import { FormulaError } from './FormulaError';
import { typeOf, type FormulaScope } from './FormulaScope';
import { UnexpectedCharacter } from './Lexer';
import { formulaAggregations, parseFormula, syntaxError, type Input, type ParsedFormula } from './parseFormula';

/** An entry's two values of a Formula field. A result that is no real number has neither value nor message. */
export interface FormulaResult {
  value: number | null;
  valueErrorMessage: string;
}

/**
 * Computes the Formula fields of one list. Formulas that read others of that list compute them afresh, so the order of
 * the calls does not matter; those of other lists are read as stored. Results are remembered: use one evaluator for one
 * state of the entries. Those for the same fields may share what they have `parsed`.
 */
export function formulaEvaluator(
  listElements: readonly Element[],
  scopeOf: (formulaElement: Element) => FormulaScope,
  getEntry: (listId: number, uuid: string) => Entry | undefined,
  parsed = new Map<string, ParsedFormula>(),
) {
  const results = new Map<string, number | FormulaError>();
  /** Hundreds of places in a list's formulas may ask for the same one, over thousands of referenced entries. */
  const aggregates = new Map<string, number>();
  const ownFormulas = new Set(listElements.filter(field => typeOf(field) === 'Formula').map(({ uuid }) => uuid));
  const cycle = new FormulaError('FORMULA_CYCLE');

  function formulaOf(formulaElement: Element) {
    const text = formulaElement.elementData.formulaWithIds ?? '';
    const formula = parsed.get(formulaElement.uuid) ?? parseOrFailing(text, formulaElement);
    parsed.set(formulaElement.uuid, formula);
    return formula;
  }

  function parseOrFailing(text: string, formulaElement: Element): ParsedFormula {
    try {
      const scope = scopeOf(formulaElement);
      const formula = parseFormula(text, { ...scope, formulaElement });
      if (scope.isCyclic) throw cycle;
      return formula;
    } catch (error) {
      const compute = () => {
        throw error instanceof UnexpectedCharacter ? syntaxError(text, error.position) : error;
      };
      return { inputs: [], compute };
    }
  }

  function resultOf(entry: Entry, element: Element): number | FormulaError {
    const key = entry.uuid + element.uuid;
    let result = results.get(key);
    if (result !== undefined) return result;
    results.set(key, cycle);
    try {
      result = formulaOf(element).compute(input => read(entry, input));
    } catch (error) {
      if (!(error instanceof FormulaError)) throw error;
      result = error;
    }
    results.set(key, result);
    return result;
  }

  function numberOf(entry: Entry, element: Element): number | null {
    const stored = valueOf(entry, element, typeOf(element) === 'Formula' ? 'value' : 'number');
    const value = ownFormulas.has(element.uuid) ? resultOf(entry, element) : stored;
    if (value instanceof FormulaError) throw value;
    return typeof value === 'number' ? value : null;
  }

  function read(entry: Entry, input: Input): number {
    if (input.type === 'field') return numberOf(entry, input.element) ?? 0;
    const { operator, referencingElement, referencedElement } = input;
    const key = [entry.uuid, operator, referencingElement.uuid, referencedElement.uuid].join(' ');
    const known = aggregates.get(key);
    if (known !== undefined) return known;
    const values = (valueOf(entry, referencingElement, 'references') ?? [])
      .map(uuid => getEntry(referencedElement.listId, uuid))
      .filter(isLive)
      .map(referenced => numberOf(referenced, referencedElement))
      .filter(value => value !== null);
    const aggregate = values.length > 0 ? (formulaAggregations[operator]?.(values) ?? 0) : 0;
    aggregates.set(key, aggregate);
    return aggregate;
  }

  return (entry: Entry, element: Element): FormulaResult => {
    const result = resultOf(entry, element);
    if (result instanceof FormulaError) return { value: null, valueErrorMessage: result.message };
    return { value: Number.isFinite(result) ? result : null, valueErrorMessage: '' };
  };
}
