import type { Element } from '../records/element';
import { createLexer, Modi, type LexerScope } from './createLexer';
import { type FindField, readByFormulas } from './cyclicFormulas';
import { FormulaError } from './FormulaError';
import { UnexpectedCharacter } from './Lexer';
import { parseFormula, syntaxError } from './parseFormula';

/** Longer texts are refused unread: the lexer's work grows faster than their length. */
const longestFormula = 5000;

/**
 * The stored form of a typed formula, which survives the renaming of fields. Throws a `FormulaError` unless it can be
 * computed. A new formula field must already stand among the scope's fields. `findField` knows those of all lists, also
 * where the author may not read them.
 */
export function formulaWithIds(
  formula: string,
  scope: LexerScope & { formulaElement: Element },
  findField: FindField,
): string {
  if (formula.length > longestFormula) throw syntaxError(formula, longestFormula);
  let typedPosition = (position: number) => position;
  try {
    const tokens = createLexer({ ...scope, mode: Modi.NAME_TO_ID }).lex(formula);
    typedPosition = position => {
      let end = 0;
      return tokens.find(({ token }) => (end += token.length) > position)?.position ?? 0;
    };
    const text = tokens.map(({ token }) => token).join('');
    parseFormula(text, scope);
    const { formulaElement } = scope;
    const stored = { ...formulaElement, elementData: { formulaWithIds: text } };
    for (const read of readByFormulas([stored], findField).values())
      if (read.includes(formulaElement.uuid)) throw new FormulaError('FORMULA_CYCLE');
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
