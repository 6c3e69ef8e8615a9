import { textTypes } from '@/shared/constants/formats';
import { plainAsHtml } from './plainAsHtml';
import type { TypedText } from './TypedText';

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
  if (stored.text.includes(typed.text)) return stored;
  const holdsStored = !stored.text || (stored.textType === typed.textType && typed.text.includes(stored.text));
  return holdsStored ? typed : join([stored, typed], gap);
}
