import type { Element } from '../records/element';
import { createLexer, Modi, type LexerScope } from './createLexer';
import { FormulaError } from './FormulaError';
import { typeOf } from './FormulaScope';
import { UnexpectedCharacter } from './Lexer';
import { parseFormula, syntaxError, type Input } from './parseFormula';

/** Longer texts are refused unread: the lexer's work grows faster than their length. */
const longestFormula = 5000;

/**
 * The stored form of a typed formula, which survives the renaming of fields. Throws a `FormulaError` unless it can be
 * computed. A new formula field must already stand among the scope's fields.
 */
export function formulaWithIds(formula: string, scope: LexerScope): string {
  if (formula.length > longestFormula) throw syntaxError(formula, longestFormula);
  let typedPosition = (position: number) => position;
  try {
    const tokens = createLexer({ ...scope, mode: Modi.NAME_TO_ID }).lex(formula);
    typedPosition = position => {
      let end = 0;
      return tokens.find(({ token }) => (end += token.length) > position)?.position ?? 0;
    };
    const text = tokens.map(({ token }) => token).join('');
    checkForCycle(parseFormula(text, scope).inputs, scope);
    return text;
  } catch (error) {
    throw error instanceof UnexpectedCharacter ? syntaxError(formula, typedPosition(error.position)) : error;
  }
}

/** A stored formula with the present names of its fields; undefined when one of them is unknown. */
export function formulaWithNames(text: string, scope: LexerScope): string | undefined {
  try {
    const tokens = createLexer({ ...scope, mode: Modi.ID_TO_NAME }).lex(text);
    return tokens.map(({ token }) => token).join('');
  } catch (error) {
    if (error instanceof UnexpectedCharacter) return undefined;
    throw error;
  }
}

function checkForCycle(inputs: Input[], { formulaElement, listElements, accessibleLists }: LexerScope) {
  const fields = [...accessibleLists.flatMap(list => list.elements), ...listElements];
  const byUuid = new Map(fields.map(field => [field.uuid, field]));
  // An aggregation over an outline leads to other entries, further down, and so never back.
  const isDownward = (reference?: Element) => reference !== undefined && typeOf(reference) === 'Subentries';
  const reached = new Set(
    inputs.flatMap(input => {
      if (input.type === 'field') return [input.element.uuid];
      return isDownward(input.referencingElement) ? [] : [input.referencedElement.uuid];
    }),
  );
  for (const uuid of reached) {
    if (uuid === formulaElement.uuid) throw new FormulaError('FORMULA_CYCLE');
    const text = byUuid.get(uuid)?.elementData.formulaWithIds ?? '';
    for (const [, reference = '', field = ''] of text.matchAll(/(?:([\w-]{36}):)?(\w{8}(?:-\w{4}){3}-\w{12})/g))
      if (!isDownward(byUuid.get(reference))) reached.add(field);
  }
}
