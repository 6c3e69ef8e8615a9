import { evaluatePlaceholder, type TextValues } from './evaluatePlaceholder';

export type { TextValues };

/**
 * A text cut at its `{{ placeholders }}`: its own words at the even places, the values at the odd ones, as they were
 * given (a missing one as ''). A value is never searched for placeholders itself.
 */
export const fillParts = (text: string, values: TextValues = {}): unknown[] =>
  text.split(/\{\{(.*?)\}\}/s).map((part, index) => (index % 2 ? (evaluatePlaceholder(part, values) ?? '') : part));

/** Values enter unchanged, unless the result is markup and the caller names a way to `escape` them. */
export const fillText = (text: string, values?: TextValues, escape?: (value: string) => string): string =>
  fillParts(text, values)
    .map((part, index) => (escape && index % 2 ? escape(String(part)) : String(part)))
    .join('');
