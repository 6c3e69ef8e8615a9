import { escapeRegExp } from 'es-toolkit';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { FormulaBuildingBlock } from '@/shared/requests/listRequests';

export interface Suggestion {
  name: string;
  type: string;
  mathOperator?: true;
}

/** The formula field that is being edited. */
interface OwnField {
  name: string;
  isNew: boolean;
}

const operators = Object.entries({ Addition: '+', Subtraction: '-', Division: '/', Multiplication: '*' }).map(
  ([type, name]): Suggestion => ({ mathOperator: true, type, name }),
);
const aggregating = ['sum', 'count', 'avg', 'min', 'max'];
const takingValues = ['avg', 'min', 'max', 'sqrt', 'abs', 'exp', 'power'];

export const contains = (name: string, part: string): boolean => name.toLowerCase().includes(part.toLowerCase());

export const openParenthesesIn = (text: string): number => text.split('(').length - text.split(')').length;

export const lastFunctionIn = (text: string): string | undefined => text.match(/\b[a-z]+(?=\()/gi)?.at(-1);

/**
 * A formula may contain one aggregation of its own field, which is computed from the lowest level of an outline
 * upwards. With more than one that is impossible.
 */
export function refersTooOftenToItself(formula: string, fieldName: string): boolean {
  const aggregation = String.raw`(?:${aggregating.join('|')}) *\( *\{[^{}]+: *${escapeRegExp(fieldName)} *\} *\)`;
  return (formula.match(new RegExp(aggregation, 'gi'))?.length ?? 0) > 1;
}

/** What can follow the text to the left of the caret. Undefined means that the previous suggestions stay. */
export function formulaSuggestions(
  left: string,
  blocks: readonly FormulaBuildingBlock[],
  own: OwnField,
): Suggestion[] | undefined {
  const ofType = (...types: string[]) => blocks.filter(({ type }) => types.includes(type));
  const fields = ofType('Number', 'Formula').filter(({ name }) => name !== own.name);
  const references = ofType('Reference');
  const values = [...fields, ...(references.length ? ofType('Function', 'Aggregation') : ofType('Function'))];

  function fieldsBehind(referenceName: string | undefined, part = '') {
    const reference = references.find(({ name }) => name === referenceName);
    const reachesItself = own.isNew && reference?.elementcategory === elementCategoryIds.Subentries;
    const itself = reachesItself ? [{ name: own.name, type: 'Formula' }] : [];
    return [...(reference?.formulaElements ?? []), ...itself].filter(({ name }) => contains(name, part));
  }

  const text = left.trimEnd();
  const last = text.at(-1);
  if (!last || '+-*/,'.includes(last)) return values;

  const word = /\w+$/.exec(text)?.[0];
  if (word) {
    if (left !== text && /\b\d+([.,]\d+)?$/.test(text)) return operators;
    const [, reference, part] = /\{([^{}:]+):([\w ]*)$/.exec(text) ?? [];
    if (reference) return fieldsBehind(reference, part);
    return blocks.filter(({ name }) => name !== own.name && contains(name, word));
  }

  if (openParenthesesIn(left) <= 0) return { '}': operators, ')': operators, '{': fields, '(': values }[last] ?? [];

  const called = lastFunctionIn(left)?.toLowerCase();
  if (!called) return undefined;
  const aggregates = aggregating.includes(called);
  if (last === '{') return aggregates ? references : fields;
  if (last === ':') return aggregates ? fieldsBehind(/([^{}():]+):$/.exec(text)?.[1]) : [];
  if (last !== '(') return [];
  if (!/\w{3}\($/.test(text)) return values;
  return [...(aggregates ? references : []), ...(takingValues.includes(called) ? values : [])];
}
