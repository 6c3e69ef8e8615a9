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
  const isHtml = typed.textType === textTypes.HTML;
  const lower = (text: string) => (isHtml ? `<br><div>${text}</div>` : gap + text);
  const upper = (text: string) => (isHtml ? `<div>${text}</div><br>` : text + gap);
  // The text that the writer goes on with already stands below or above somebody else's.
  if (isSameType && storedText && stored.text !== typed.text) {
    const [below, above] = [lower(storedText), upper(storedText)];
    if (stored.text.endsWith(below) && !stored.text.endsWith(lower(typed.text)))
      return { ...typed, text: stored.text.slice(0, -below.length) + lower(typed.text) };
    if (typed.text && stored.text.startsWith(above) && !stored.text.startsWith(upper(typed.text)))
      return { ...typed, text: upper(typed.text) + stored.text.slice(above.length) };
  }
  if (stored.text.includes(typed.text)) return stored;
  const holdsStored = !stored.text || (isSameType && typed.text.includes(stored.text));
  return holdsStored ? typed : join([stored, typed], gap);
}
