import { escapeRegExp } from 'es-toolkit';
import { linkHref, schemeOfAddress } from '@/shared/safeHref';

export interface TextToken {
  text: string;
  /** What makes this stretch special, if anything. */
  match?: RegExpExecArray;
}

/** The text in stretches that do and do not match; joined, they give the text again. */
function splitAt(text: string, pattern: RegExp): TextToken[] {
  const tokens: TextToken[] = [];
  let end = 0;
  for (const match of text.matchAll(pattern)) {
    tokens.push({ text: text.slice(end, match.index) }, { text: match[0], match });
    end = match.index + match[0].length;
  }
  return [...tokens, { text: text.slice(end) }].filter(token => token.text);
}

export function searchTokens(text: string, searchWords: string | readonly string[] = []): TextToken[] {
  const words = [searchWords]
    .flat()
    .flatMap(words => words.split(' '))
    .filter(Boolean);
  if (words.length === 0) return [{ text }];
  return splitAt(
    text,
    new RegExp(
      words
        .sort((a, b) => b.length - a.length)
        .map(escapeRegExp)
        .join('|'),
      'gi',
    ),
  );
}

export const mentionTokens = (text: string) => splitAt(text, /(?<!\S)@\S+/g);

// Each kind may begin only at the start of a run and is bounded, so that a long text is searched in linear time.
const withScheme = String.raw`${schemeOfAddress}[-\p{L}\d+&@#/%?=~_|!:,.;]*[-\p{L}\d+&@#/%=~_|]`;
const withWww = String.raw`(?<![/\w@.])(?<www>www\.)[^\s<>"]*[\p{L}\d_]`;
const local = String.raw`[^\s<>()[\]\\.,;:@"]`;
const mail = String.raw`(?<!${local})(?<mail>${local}{1,64}(?:\.${local}{1,64}){0,8}@)(?:\[[\d.]{7,15}\]|(?:[a-z\d-]+\.)+[a-z]{2,})`;
const addresses = new RegExp(`${withScheme}|${withWww}|${mail}`, 'giu');

/** Addresses carry their `href`, except for those that are unsafe to open. */
export function linkTokens(text: string): { text: string; href?: string }[] {
  return splitAt(text, addresses).map(({ text, match }) => {
    if (match?.groups?.mail) return { text, href: `mailto:${text}` };
    if (match?.groups?.www) return { text, href: `http://${text}` };
    return { text, href: match && linkHref(text) };
  });
}
