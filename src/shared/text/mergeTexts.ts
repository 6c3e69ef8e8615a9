import { isEqual } from 'es-toolkit';
import { textTypes } from '../constants/formats';
import { comparableHtml } from './comparableHtml';
import { htmlLinesOf, htmlOfLines, type HtmlLine } from './htmlLines';
import { keepBoth } from './keepBoth';
import { type Comparison, mergeLines } from './mergeLines';
import type { TypedText } from './TypedText';

// An empty line might be any other, so it is compared together with the line below it. The last item has no such line.

function plainItemsOf(text: string): string[] {
  const items: string[] = [];
  let gap = '';
  for (const line of text ? text.replaceAll(/\r\n?/g, '\n').split('\n') : [])
    if (line.trim()) {
      items.push(gap + line);
      gap = '';
    } else gap += `${line}\n`;
  items.push(gap);
  return items;
}

const plainItems: Comparison<string> = {
  keyOf: item => item.slice(item.lastIndexOf('\n') + 1).trimEnd(),
  isSame: (a, b) => a === b,
  closeness: () => 0,
};

function htmlItemsOf(html: string): HtmlLine[][] | undefined {
  const items: HtmlLine[][] = [[]];
  const lines = htmlLinesOf(html);
  for (const line of lines ?? []) {
    items.at(-1)!.push(line);
    if (line.content) items.push([]);
  }
  return lines && items;
}

const htmlItems: Comparison<HtmlLine[]> = {
  keyOf: item => comparableHtml(item.at(-1)?.content ?? ''),
  isSame: isEqual,
  closeness: item => item[0]?.shared ?? 0,
};

/** What to save when `typed` went on from `base`, and somebody else has stored another text meanwhile. */
export function mergeTexts(stored: TypedText, typed: TypedText, base: string): TypedText {
  if (stored.text === base) return typed;
  if (stored.textType !== typed.textType) return keepBoth(stored, typed, base);
  if (typed.text === base || typed.text === stored.text) return stored;
  const texts = [base, stored.text, typed.text] as const;
  if (typed.textType !== textTypes.HTML) {
    const [before, theirs, mine] = texts.map(plainItemsOf);
    return { ...typed, text: mergeLines(before!, theirs!, mine!, plainItems).join('\n').slice(0, -1) };
  }
  const [before, theirs, mine] = texts.map(htmlItemsOf);
  if (!before || !theirs || !mine) return keepBoth(stored, typed, base);
  return { ...typed, text: htmlOfLines(mergeLines(before, theirs, mine, htmlItems).flat()) };
}
