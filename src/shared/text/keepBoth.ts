import { textTypes } from '../constants/formats';
import { plainAsHtml } from './plainAsHtml';
import type { TypedText } from './TypedText';

/** Between two titles, which stay on one line. */
export const titleGap = ' / ';

/** Markdown can hold the other two types, and HTML can hold plain text, so neither half loses its formatting. */
function join(halves: [TypedText, TypedText], gap: string): TypedText {
  const textType =
    [textTypes.MARKDOWN, textTypes.HTML].find(type => halves.some(half => half.textType === type)) ?? textTypes.PLAIN;
  const texts = halves.map(half => {
    if (half.textType === textTypes.HTML) return `<div>${half.text}</div>`;
    return textType === textTypes.HTML ? `<div>${plainAsHtml(half.text)}</div>` : half.text;
  });
  return { text: texts.join(textType === textTypes.HTML ? '<br>' : gap), textType };
}

/** What to save. Whatever somebody else has stored since the writer's `storedText` stays above the typed text. */
export function keepBoth(stored: TypedText, typed: TypedText, storedText: string, gap = '\n\n'): TypedText {
  if (stored.text === storedText) return typed;
  const isSameType = stored.textType === typed.textType;
  const lower = (text: string) => (typed.textType === textTypes.HTML ? `<br><div>${text}</div>` : gap + text);
  // The text that the writer goes on with already stands below somebody else's.
  if (isSameType && storedText && stored.text !== typed.text && !stored.text.endsWith(lower(typed.text))) {
    const known = lower(storedText);
    if (stored.text.endsWith(known)) return { ...typed, text: stored.text.slice(0, -known.length) + lower(typed.text) };
  }
  if (stored.text.includes(typed.text)) return stored;
  const holdsStored = !stored.text || (isSameType && typed.text.includes(stored.text));
  return holdsStored ? typed : join([stored, typed], gap);
}
