import { unescape } from 'es-toolkit';
import { textTypes } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';

const withoutHtml = (html: string) =>
  unescape(
    html
      .replaceAll(/<br\s*\/?>|<\/(p|div|li|h\d|tr)>/gi, '\n')
      .replaceAll(/<[^<>]*>/g, '')
      .replaceAll('&nbsp;', ' '),
  ).trim();

const withoutMarkdown = (markdown: string) =>
  markdown
    .replaceAll(/^#{1,6} +|^> ?/gm, '')
    .replaceAll(/!?\[([^[\]\n]*)\]\(([^()\s]*)\)/g, '$1 ($2)')
    .replaceAll(/(\*{1,2}|~~|`)([^*~`\s][^*~`\n]*)\1/g, '$2');

/** The words of a text field, without the marks of rich text. */
export function textOfField(entry: SavedEntry, field: Element, keepsRichText = false): string {
  const text = valueOf(entry, field, 'text') ?? '';
  const type = keepsRichText ? textTypes.PLAIN : valueOf(entry, field, 'textType');
  return type === textTypes.HTML ? withoutHtml(text) : type === textTypes.MARKDOWN ? withoutMarkdown(text) : text;
}
