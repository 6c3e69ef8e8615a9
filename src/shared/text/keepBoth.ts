import { textTypes } from '../constants/formats';
import { compileIndexOf } from './compileIndexOf';
import { plainAsHtml } from './plainAsHtml';
import type { TypedText } from './TypedText';

/** Between two titles, which stay on one line. */
export const titleGap = ' / ';

const includes = (text: string, part: string) => compileIndexOf(part)(text) >= 0;

/**
 * What to save for a title, and for texts that cannot be merged line by line. Whatever somebody else has stored since the
 * writer's `storedText` stays above the typed text. Markdown can hold the other two types, and HTML can hold plain text,
 * so neither loses its formatting.
 */
export function keepBoth(stored: TypedText, typed: TypedText, storedText: string, gap = '\n\n'): TypedText {
  if (stored.text === storedText) return typed;
  const [isSameType, types] = [stored.textType === typed.textType, [stored.textType, typed.textType]];
  const textType = [textTypes.MARKDOWN, textTypes.HTML].find(type => types.includes(type)) ?? textTypes.PLAIN;
  const between = textType === textTypes.HTML ? '<br>' : gap;
  const show = ({ text, textType: own }: TypedText) => {
    if (own === textTypes.HTML) return `<div>${text}</div>`;
    return textType === textTypes.HTML ? `<div>${plainAsHtml(text)}</div>` : text;
  };
  const shown = show(typed);
  // The text that the writer goes on with already stands below or above somebody else's.
  if (stored.textType === textType && storedText && stored.text !== typed.text) {
    const former = show({ ...typed, text: storedText });
    if (stored.text.endsWith(between + former) && !stored.text.endsWith(between + shown))
      return { textType, text: stored.text.slice(0, -former.length) + shown };
    if (typed.text && stored.text.startsWith(former + between) && !stored.text.startsWith(shown + between))
      return { textType, text: shown + stored.text.slice(former.length) };
  }
  if ([typed.text, shown].some(text => includes(stored.text, text))) return stored;
  const holdsStored = !stored.text || (isSameType && includes(typed.text, stored.text));
  return holdsStored ? typed : { textType, text: show(stored) + between + shown };
}
