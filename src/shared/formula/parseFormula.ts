import { createLexer, Modi, type LexerScope, type Operand } from './createLexer';
import { FormulaError } from './FormulaError';
import { UnexpectedCharacter } from './Lexer';

export type Input = Exclude<Operand, { type: 'number' }>;
type Expression = (read: (input: Input) => number) => number;

export interface ParsedFormula {
  /** The fields and aggregations that it reads. */
  inputs: Input[];
  compute: Expression;
}

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

export const formulaFunctions: Record<string, { parametersCount: number; apply(values: number[]): number }> = {
  sqrt: { parametersCount: 1, apply: ([value]) => Math.sqrt(value!) },
  abs: { parametersCount: 1, apply: ([value]) => Math.abs(value!) },
  exp: { parametersCount: 1, apply: ([value]) => Math.exp(value!) },
  power: { parametersCount: 2, apply: ([base, exponent]) => base! ** exponent! },
};

/** Over referenced entries; all but `sum` and `count` also over parameters. They are never given an empty list. */
export const formulaAggregations: Record<string, (values: number[]) => number> = {
  sum,
  avg: values => sum(values) / values.length,
  min: values => values.reduce((a, b) => Math.min(a, b)),
  max: values => values.reduce((a, b) => Math.max(a, b)),
  count: values => values.length,
};

function divide(a: number, b: number) {
  if (b === 0) throw new FormulaError('FORMULA_DIVISION_BY_ZERO');
  return a / b;
}

type Operators = Record<string, (a: number, b: number) => number>;
const additive: Operators = { '+': (a, b) => a + b, '-': (a, b) => a - b };
const multiplicative: Operators = { '*': (a, b) => a * b, '/': divide };

/** Keeps the recursion far from the end of the stack. */
const mostTokens = 1000;

/** Reads the form with uuids. Throws `UnexpectedCharacter` at the first token that does not fit. */
export function parseFormula(text: string, scope: LexerScope): ParsedFormula {
  const tokens = createLexer({ ...scope, mode: Modi.ID_TO_VALUE }).lex(text);
  const inputs: Input[] = [];
  let at = 0;

  function fail(): never {
    const position = (tokens[at] ?? tokens.at(-1))?.position ?? 0;
    throw new UnexpectedCharacter(position, text.charAt(position));
  }
  const accept = (token: string) => tokens[at]?.token === token && ++at > 0;
  const expect = (token: string) => accept(token) || fail();

  function chain(operators: Operators, operand: () => Expression): Expression {
    let expression = operand();
    for (;;) {
      const [, apply] = Object.entries(operators).find(([sign]) => accept(sign)) ?? [];
      if (!apply) return expression;
      const [left, right] = [expression, operand()];
      expression = read => apply(left(read), right(read));
    }
  }
  const terms = (): Expression => chain(additive, () => chain(multiplicative, signed));

  function signed(): Expression {
    if (accept('+')) return signed();
    if (accept('-')) {
      const negated = signed();
      return read => 0 - negated(read);
    }
    const base = single();
    if (!accept('^')) return base;
    const exponent = signed();
    return read => base(read) ** exponent(read);
  }

  function single(): Expression {
    if (accept('(')) {
      const inner = terms();
      expect(')');
      return inner;
    }
    if (accept('PI')) return () => Math.PI;
    const token = tokens[at]?.token ?? fail();
    if (typeof token === 'string') return call(token);
    at++;
    if (token.type === 'number') return () => token.value;
    inputs.push(token);
    return read => read(token);
  }

  function call(name: string): Expression {
    const apply = formulaFunctions[name]?.apply ?? formulaAggregations[name] ?? fail();
    const count = formulaFunctions[name]?.parametersCount;
    at++;
    if (name === 'exp' && tokens[at]?.token !== '(') return () => Math.E;
    expect('(');
    const parameters = [terms()];
    while (count ? parameters.length < count && expect(',') : accept(',')) parameters.push(terms());
    expect(')');
    return read => apply(parameters.map(parameter => parameter(read)));
  }

  if (tokens.length === 0) return { inputs, compute: () => 0 };
  if (tokens.length > mostTokens) {
    at = mostTokens;
    fail();
  }
  const compute = terms();
  if (at < tokens.length) fail();
  return { inputs, compute };
}

/** Positions count from 1 for people. */
export const syntaxError = (text: string, position: number) =>
  new FormulaError('FORMULA_SYNTAX', position + 1, text.charAt(position));
