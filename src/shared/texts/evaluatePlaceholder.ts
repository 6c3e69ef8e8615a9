export type TextValues = Readonly<Record<string, unknown>>;

const tokenPattern = /'[^']*'|\w+|===|\S/g;

/**
 * The value of what stands between a placeholder's braces. It knows names, numbers, 'texts', `+`, `-`, `===` and
 * `a ? b : c`, and runs no code. A missing value and an expression beyond this give undefined.
 */
export function evaluatePlaceholder(expression: string, values: TextValues): unknown {
  const tokens = expression.replace(/^\s*::/, '').match(tokenPattern) ?? [];
  let position = 0;
  let isWellFormed = true;

  const skip = (token: string) => tokens[position] === token && ++position > 0;

  function operand(): unknown {
    const token = tokens[position++] ?? '';
    if (/^'[^']*'$/.test(token)) return token.slice(1, -1);
    if (/^\d+$/.test(token)) return Number(token);
    isWellFormed &&= /^\w+$/.test(token);
    return Object.hasOwn(values, token) ? values[token] : undefined;
  }

  function sum(): unknown {
    let result = operand();
    for (;;) {
      if (skip('+')) result = add(result, operand());
      else if (skip('-')) result = Number(result) - Number(operand());
      else return result;
    }
  }

  function conditional(): unknown {
    let condition = sum();
    if (skip('===')) condition = condition === sum();
    if (!skip('?')) return condition;
    const whenTrue = conditional();
    isWellFormed &&= skip(':');
    const whenFalse = conditional();
    return condition ? whenTrue : whenFalse;
  }

  const result = conditional();
  return isWellFormed && position === tokens.length && !Number.isNaN(result) ? result : undefined;
}

const add = (left: unknown, right: unknown) =>
  typeof left === 'number' && typeof right === 'number' ? left + right : `${left ?? ''}${right ?? ''}`;
