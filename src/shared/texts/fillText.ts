import { evaluatePlaceholder, type TextValues } from './evaluatePlaceholder';

export type { TextValues };

/** One of these marks in a name would turn round the rest of our sentence. */
const withoutOverrides = (value: unknown) =>
  typeof value === 'string' ? value.replace(/[\u202a-\u202e]/g, '') : value;

/** A value may be an element, a link for example, that holds the text. */
function endsWithDot(value: unknown): boolean {
  if (typeof value === 'string') return value.endsWith('.');
  const { props } = Object(value) as { props?: { children?: unknown } };
  return !!props && endsWithDot(props.children);
}

/**
 * A text cut at its `{{ placeholders }}`: its own words at the even places, the values at the odd ones, as they were
 * given (a missing one as ''). A value is never searched for placeholders itself. One that ends with a dot, as shortened
 * ones do, ends the sentence too.
 */
export function fillParts(text: string, values: TextValues = {}): unknown[] {
  const parts: unknown[] = [];
  for (const [index, part] of text.split(/\{\{(.*?)\}\}/s).entries()) {
    if (index % 2) parts.push(withoutOverrides(evaluatePlaceholder(part, values) ?? ''));
    else parts.push(endsWithDot(parts.at(-1)) ? part.replace(/^\.(?!\.)/, '') : part);
  }
  return parts;
}

/** Values enter unchanged, unless the result is markup and the caller names a way to `escape` them. */
export const fillText = (text: string, values?: TextValues, escape?: (value: string) => string): string =>
  fillParts(text, values)
    .map((part, index) => (escape && index % 2 ? escape(String(part)) : String(part)))
    .join('');
