import type { Element } from '../records/element';
import { FormulaError } from './FormulaError';
import { formulaElementsOf, getReferencedList, isNumeric, typeOf, type FormulaScope } from './FormulaScope';
import { Lexer, reject, type Rule } from './Lexer';

export const Modi = { NAME_TO_ID: 0, ID_TO_NAME: 1, ID_TO_VALUE: 2, NAME_TO_VALIDATION: 3 } as const;

export type Operand =
  | { type: 'number'; value: number }
  | { type: 'field'; element: Element }
  | { type: 'aggregation'; operator: string; referencingElement: Element; referencedElement: Element };

/** Operators and the names of functions are texts. */
export type ValueToken = string | Operand;

export interface LexerScope extends FormulaScope {
  formulaElement: Pick<Element, 'uuid'>;
}

/** The tokens are texts, which joined are the converted formula; only `ID_TO_VALUE` gives what is computed with. */
export function createLexer(
  params: LexerScope & { mode: typeof Modi.NAME_TO_ID | typeof Modi.ID_TO_NAME | typeof Modi.NAME_TO_VALIDATION },
): Lexer<string>;
export function createLexer(params: LexerScope & { mode: typeof Modi.ID_TO_VALUE }): Lexer<ValueToken>;
export function createLexer({ mode, ...scope }: LexerScope & { mode: 0 | 1 | 2 | 3 }): Lexer<ValueToken> {
  return new Lexer<ValueToken>([
    ...commonRules,
    ...([nameToId, idToName, idToValue, nameToValidation] as const)[mode](scope),
  ]);
}

const uuid = '[0-9a-f]{8}(?:-[0-9a-fAB]{4}){3}-[0-9a-f]{12}';
const fieldByUuid = new RegExp(uuid);
const aggregationByUuid = new RegExp(`(sum|avg|min|max|count)\\((${uuid}):(${uuid})\\)`);
const same = (text: string) => text;

const commonRules: Rule<string>[] = [
  [/[,*/\-+^()]/, same],
  [/(?:E|exp)\b/, () => 'exp'],
  [/(?:sqrt|abs)\b/i, word => word.toLowerCase()],
  [/pow(?:er)?\b/i, () => 'power'],
  [
    /avg\(((?:\d+, ?)*\d*)\)/i,
    (_, run) => {
      const operands = run ? run.split(/, ?/) : [];
      return `((${operands.join('+')})/${operands.length})`;
    },
  ],
];

/** A field of the same name goes before these words. */
const wordRules: Rule<string>[] = [
  [/PI\b/, same],
  [/(?:min|max|avg)\b/i, word => word.toLowerCase()],
];

/** Text without a comma or an end of its own brackets. */
const part = String.raw`(?:\{[^{}]*\}|\([^()]*\)|[^{}(),])*`;
/**
 * The only comma in the brackets of a function that compares or joins several numbers: "max(10,2)" has two of them. Else
 * a comma between digits is a decimal one.
 */
const partingComma = String.raw`(?<=\b(?:avg|max|min|pow|power)\(${part}),${part}\)`;

const typedNumber: Rule<string> = [
  new RegExp(String.raw`\d+(?:\.\d+|(?!${partingComma}),\d+)?`, 'i'),
  number => number.replace(',', '.'),
];

const unknownField = (name: string): never => {
  throw new FormulaError('FORMULA_UNKNOWN_FIELD', name);
};

function nameToId(scope: LexerScope): Rule<string>[] {
  const live = (name: string) => scope.listElements.find(field => field.name === name && !field.deprecated_at)?.uuid;
  const any = (name: string) => scope.listElements.find(field => field.name === name)?.uuid;
  return [
    [/\s+/, same],
    typedNumber,
    [/\{([^{}]+)\sdeprecated\s*\}/, (_, name = '') => any(name.trim()) ?? reject],
    [/\{([^{}]+)\}/, (_, name = '') => live(name.trim()) ?? unknownField(name.trim())],
    // A bare name may hold "," and "^"; where no field is named so, they separate.
    [/[^/*\-+\s{}()]+(?![^/*\-+\s{})])/, name => live(name) ?? reject],
    [/[^/*\-+\s{}(),^]+(?![^/*\-+\s{}),^])/, name => live(name) ?? reject],
    [
      /(sum|avg|min|max|count)\(\s*\{([^{}:]+):([^{}]+)\}\s*\)/i,
      (_, operator = '', reference = '', field = '') => {
        const { referencingElement, referencedElement } = findAggregated(scope, 'name', reference.trim(), field.trim());
        return `${operator.toLowerCase()}(${referencingElement.uuid}:${referencedElement.uuid})`;
      },
    ],
    ...wordRules,
    [/[\p{L}\d_]+(?![\p{L}\d_(])/u, unknownField],
  ];
}

/** For a formula that is being typed: the beginning, or any other part, of a field's name passes without a token. */
function nameToValidation({ listElements }: LexerScope): Rule<string>[] {
  function nameOf(typed: string) {
    if (listElements.some(({ name }) => name === typed)) return typed;
    return listElements.some(({ name }) => name.includes(typed)) ? undefined : reject;
  }
  return [
    [/\s+|<<.+?deprecated\s>>/, same],
    typedNumber,
    [/\{([^{}]*)\}/, (_, typed = '') => nameOf(typed.trim())],
    ...wordRules,
  ];
}

function idToName(scope: LexerScope): Rule<string>[] {
  const all = [...scope.listElements, ...scope.accessibleLists.flatMap(list => list.elements)];
  const nameIn = (fields: readonly Element[], id?: string) => fields.find(field => field.uuid === id)?.name;
  const braced = (...names: (string | undefined)[]) => (names.includes(undefined) ? reject : `{${names.join(':')}}`);
  return [
    [/\s+|\d+(?:\.\d+)?/, same],
    [fieldByUuid, id => braced(nameIn(scope.listElements, id))],
    [
      aggregationByUuid,
      (_, operator, reference, field) => {
        const names = braced(nameIn(scope.listElements, reference), nameIn(all, field));
        return names === reject ? reject : `${operator}(${names})`;
      },
    ],
    ...wordRules,
  ];
}

function idToValue(scope: LexerScope): Rule<ValueToken>[] {
  return [
    [/\s+/, () => undefined],
    [/\d+(?:\.\d+)?/, number => ({ type: 'number', value: Number(number) })],
    [
      fieldByUuid,
      id => {
        const element = scope.listElements.find(field => field.uuid === id);
        const isUsable = element && !element.deprecated_at && isNumeric(element);
        return isUsable ? { type: 'field', element } : unknownField(element?.name ?? id);
      },
    ],
    [
      aggregationByUuid,
      (_, operator = '', reference = '', field = '') => ({
        type: 'aggregation',
        operator,
        ...findAggregated(scope, 'uuid', reference, field),
      }),
    ],
    ...wordRules,
  ];
}

function findAggregated(scope: LexerScope, by: 'name' | 'uuid', reference: string, field: string) {
  const referencingElement = scope.listElements.find(
    element => element[by] === reference && getReferencedList(element, scope),
  );
  const list = referencingElement && getReferencedList(referencingElement, scope);
  const nameIn = (elements: readonly Element[], given: string) =>
    elements.find(element => element[by] === given)?.name ?? given;
  if (!referencingElement || !list)
    throw new FormulaError('FORMULA_UNKNOWN_REFERENCE', nameIn(scope.listElements, reference));
  if (list.deprecated_at) throw new FormulaError('FORMULA_REFERENCED_LIST_DELETED', referencingElement.name);

  const referencedElement = formulaElementsOf(list.elements).find(element => element[by] === field);
  if (!referencedElement)
    throw new FormulaError('FORMULA_UNKNOWN_REFERENCED_FIELD', nameIn(list.elements, field), referencingElement.name);
  // Referenced entries may refer back to the first one, and so to the formula's own result. Only an outline has an end.
  if (referencedElement.uuid === scope.formulaElement.uuid && typeOf(referencingElement) !== 'Subentries')
    throw new FormulaError('FORMULA_CYCLE');
  return { referencingElement, referencedElement };
}
