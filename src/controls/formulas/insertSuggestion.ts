import type { FormulaBuildingBlock } from '@/shared/requests/listRequests';
import { contains, lastFunctionIn, openParenthesesIn, type Suggestion } from './formulaSuggestions';

interface Edited {
  text: string;
  caret: number;
}

const isCall = ({ type }: Suggestion) => type === 'Function' || type === 'Aggregation';

function textOf(suggestion: Suggestion): string {
  const { name, type, mathOperator } = suggestion;
  if (isCall(suggestion)) return name.slice(0, -1);
  if (type === 'Reference') return `{${name}:`;
  return mathOperator || /^\w+$/.test(name) ? name : `{${name}}`;
}

const joined = (left: string, right: string): Edited => ({ text: left + right, caret: left.length });

/** Moves the caret behind closing parentheses, since the next input comes after them. */
const joinedAndClosed = (left: string, right: string): Edited => ({
  text: left + right,
  caret: left.length + /^[) ]*/.exec(right)![0].length,
});

const withBlank = (left: string, right: string) => (/^ *[),]/.test(right) ? left : `${left} `);

function awaitsFurtherArguments(left: string, blocks: readonly FormulaBuildingBlock[]): boolean {
  const called = lastFunctionIn(left);
  if (!called || openParenthesesIn(left.slice(left.lastIndexOf(called))) !== 1) return false;
  const { parametersCount = 1 } = blocks.find(block => isCall(block) && block.name.includes(called)) ?? {};
  return parametersCount === -1 || parametersCount > 1;
}

function insertInBraces(left: string, right: string, suggestion: Suggestion, blocks: readonly FormulaBuildingBlock[]) {
  const text = left.trimEnd();
  if (text.endsWith(':') && !/^ *\w/.test(right))
    return joinedAndClosed(`${text}${suggestion.name}}`, (right.startsWith(')') ? '' : ')') + right.trimStart());
  if (/:[\w ]*$/.test(text)) {
    const rest = right.replace(/^[\w -]*\}/, '').trimStart();
    return joinedAndClosed(`${left.slice(0, left.lastIndexOf(':') + 1)}${suggestion.name}}`, rest);
  }
  const start = text.slice(0, Math.max(left.lastIndexOf('{'), left.lastIndexOf(')')));
  const rest = right.replace(/^[\w -]*[}:]/, '').trimStart();
  return (awaitsFurtherArguments(left, blocks) ? joined : joinedAndClosed)(start + textOf(suggestion), rest);
}

/** Replaces the beginning of the name that was typed already. That may be several words. */
function completeWord(left: string, right: string, suggestion: Suggestion) {
  const runs = left.trimEnd().split(/\b/);
  let typed = '';
  while (runs.length > 0 && contains(suggestion.name, runs.at(-1) + typed)) typed = runs.pop() + typed;
  const start = runs.join('') + textOf(suggestion);
  if (isCall(suggestion)) return joined(start, right.replace(/^\w*\(/, ''));
  const rest = right.replace(/^\w*/, '').trimStart();
  return joinedAndClosed(suggestion.type === 'Reference' ? start : withBlank(start, rest), rest);
}

/** Writes a suggestion at the caret, with the braces, colons, parentheses and blanks that it needs. */
export function insertSuggestion(
  { text, caret }: Edited,
  suggestion: Suggestion,
  blocks: readonly FormulaBuildingBlock[],
): Edited {
  const [left, right] = [text.slice(0, caret), text.slice(caret)];
  const last = left.trimEnd().at(-1) ?? '';
  const followsBlank = left === '' || left.endsWith(' ');
  if (/\{[^}]*$/.test(left) && (followsBlank || /[\w:{]/.test(last)))
    return insertInBraces(left, right, suggestion, blocks);
  if (/\w/.test(last) && !suggestion.mathOperator) return completeWord(left, right, suggestion);

  const start = left + (followsBlank || last === '(' ? '' : ' ') + textOf(suggestion);
  if (isCall(suggestion) || suggestion.type === 'Reference') return joined(start, right);
  return joinedAndClosed(withBlank(start, right), right);
}
