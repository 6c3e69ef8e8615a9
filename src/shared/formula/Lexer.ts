/** An action's answer that hands the place to the next shorter match. */
export const reject = Symbol('reject');

/** An action that returns nothing consumes its text without a token. */
export type Rule<Token> = [pattern: RegExp, action: (...match: string[]) => Token | undefined | typeof reject];

export class UnexpectedCharacter extends Error {
  constructor(
    readonly position: number,
    readonly character: string,
  ) {
    super(`Unexpected character at index ${position}: ${character}`);
  }
}

/** Cuts a text into tokens: at each place the longest match wins, among equally long ones the earlier rule. */
export class Lexer<Token> {
  private readonly rules: Rule<Token>[];

  constructor(rules: Rule<Token>[]) {
    this.rules = rules.map(([pattern, action]) => [new RegExp(pattern, `${pattern.flags}y`), action]);
  }

  lex(text: string): { token: Token; position: number }[] {
    const tokens = [];
    for (let position = 0; position < text.length;) {
      const { token, length } = this.next(text, position);
      if (token !== undefined) tokens.push({ token, position });
      position += length;
    }
    return tokens;
  }

  private next(text: string, position: number) {
    const candidates = this.rules.flatMap(([pattern, action]) => {
      pattern.lastIndex = position;
      const match = pattern.exec(text);
      return match?.[0] ? [{ match, action, length: match[0].length }] : [];
    });
    for (const { match, action, length } of candidates.sort((a, b) => b.length - a.length)) {
      const token = action(...match);
      if (token !== reject) return { token, length };
    }
    throw new UnexpectedCharacter(position, text.charAt(position));
  }
}
