import { evaluatePlaceholder, type TextValues } from './evaluatePlaceholder';

export type { TextValues };

/** One of these marks in a name would turn round the rest of our sentence. */
const withoutOverrides = (value: unknown) =>
  typeof value === 'string' ? value.replace(/[\u202a-\u202e]/g, '') : value;

/**
 * A text cut at its `{{ placeholders }}`: its own words at the even places, the values at the odd ones, as they were
 * given (a missing one as ''). A value is never searched for placeholders itself.
 */
export const fillParts = (text: string, values: TextValues = {}): unknown[] =>
  text
    .split(/\{\{(.*?)\}\}/s)
    .map((part, index) => (index % 2 ? withoutOverrides(evaluatePlaceholder(part, values) ?? '') : part));

/** Values enter unchanged, unless the result is markup and the caller names a way to `escape` them. */
export const fillText = (text: string, values?: TextValues, escape?: (value: string) => string): string =>
  fillParts(text, values)
    .map((part, index) => (escape && index % 2 ? escape(String(part)) : String(part)))
    .join('');
