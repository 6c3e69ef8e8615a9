/*
 * Turns the stored text of a field into plain words. The type stored beside the text picks the
 * way: HTML has its blocks broken into lines and its tags removed, Markdown goes through a chain
 * of replacements, and other text is returned as it is.
 */
import { unescape } from 'es-toolkit';
import { textTypes } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import { textOfBlocks } from '@/shared/text/textOfBlocks';

const withoutTags = (html: string) => html.replaceAll(/<[^<>]*>/g, '');

const withoutHtml = (html: string) => {
  // A `<br>` right before a closing tag is taken together with it, so `<p><br></p>` gives one line
  // break and not two.
  const lines = html.replaceAll(/(<br\s*\/?>)?<\/(p|div|li|h\d|tr)>|<br\s*\/?>/gi, '\n');
  // Entities are decoded last, so that `&lt;b&gt;` becomes the visible text `<b>` and is not
  // removed as a tag.
  return unescape(textOfBlocks(lines, withoutTags).replaceAll('&nbsp;', ' ')).trim();
};

/** A mark behind a backslash is a character of the text. */
const withoutMarkdown = (markdown: string) =>
  markdown
    .replaceAll(/^#{1,6} +|^> ?/gm, '')
    .replaceAll(/(?<!\\)!?\[([^[\]\n]*)(?<!\\)\]\(([^()\s]*)\)/g, '$1 ($2)')
    .replaceAll(/(?<!\\)(\*{1,2}|~~|`)([^*~`\s][^*~`\n]*)(?<!\\)\1/g, '$2')
    .replaceAll(/\\([!-/:-@[-`{-~])/g, '$1');

/** The words of a text field, without the marks of rich text. */
export function textOfField(entry: SavedEntry, field: Element, keepsRichText = false): string {
  const text = valueOf(entry, field, 'text') ?? '';
  const type = keepsRichText ? textTypes.PLAIN : valueOf(entry, field, 'textType');
  return type === textTypes.HTML ? withoutHtml(text) : type === textTypes.MARKDOWN ? withoutMarkdown(text) : text;
}
