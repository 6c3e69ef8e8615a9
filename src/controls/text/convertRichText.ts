import { attempt, sumBy } from 'es-toolkit';
import { Marked } from 'marked';
import TurndownService from 'turndown';
import { isInAppUrl } from '@/platform/url/serverUrls';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { escapeHtml } from '@/shared/text/escapeHtml';
import { plainAsHtml } from '@/shared/text/plainAsHtml';
import { textOfBlocks } from '@/shared/text/textOfBlocks';

const markdown = new Marked({
  gfm: true,
  breaks: true,
  renderer: {
    image: ({ href, text }) => `<img src="${escapeHtml(href)}" alt="${escapeHtml(text)}" title="${escapeHtml(text)}">`,
    link({ href, title, tokens }) {
      const target = isInAppUrl(href) ? '' : ' target="_blank"';
      const attributes = `href="${escapeHtml(href)}" title="${escapeHtml(title ?? '')}" rel="noreferrer"${target}`;
      return `<a ${attributes}>${this.parser.parseInline(tokens)}</a>`;
    },
  },
});

const turndown = new TurndownService({ headingStyle: 'atx', codeBlockStyle: 'fenced', bulletListMarker: '-' })
  .remove(['script', 'style'])
  .addRule('table', { filter: 'table', replacement: (_, table) => tableAsMarkdown(table as HTMLTableElement) })
  .addRule('link', {
    filter: node => node.matches('a[href], a[voxnik-inline]'),
    replacement(content, link) {
      if (link.hasAttribute('voxnik-inline')) return link.outerHTML;
      return `[${content}${link.title && ` | ${link.title}`}](${link.getAttribute('href')})`;
    },
  });

function tableAsMarkdown(table: HTMLTableElement): string {
  const cellText = (cell: Element) =>
    turndown
      .turndown(cell.innerHTML)
      .replace(/\s*\n\s*/g, ' ')
      .replaceAll('|', '\\|');
  const [head = [], ...body] = [...table.rows].map(row => [...row.cells].map(cellText));
  const lines = [head, head.map(() => ' ------------- '), ...body].map(cells => `|${cells.join('|')}|`);
  return `\n\n${lines.join('\n')}\n\n`;
}

const lineBreaks = /\r\n?|\n/g;
const breakElements = /<br\s*\/?>/gi;
/** White space between the parts of a table, where it means nothing. */
const tableSpace = /(<\/?t(?:able|head|body|foot|[rdh])\b[^<>]*>)\s+(?=<\/?t)/gi;
const lineStarts =
  /(?<!<t[dh]\b[^<>]*>)<p\b[^<>]*>(?:<br\s*\/?>)?|(?:<br\s*\/?>)?<\/div ?>|<br\s*\/?>|(?<!\n)<(?:li|tr|h\d)\b[^<>]*>/gi;

/**
 * In a document that was only parsed, scripts do not run and pictures are not loaded. The parser would move the line
 * breaks between a table's rows out of the table, so it sees no tables.
 */
const textOf = (html: string) =>
  new DOMParser().parseFromString(`<body>${html.replace(/<table\b[^<>]*>/gi, '')}`, 'text/html').body.textContent;

function htmlAsPlain(html: string, keepLinebreaks: boolean) {
  const text = textOfBlocks(keepLinebreaks ? html.replace(tableSpace, '$1').replace(lineStarts, '\n') : html, textOf);
  return keepLinebreaks ? text.trimStart() : text.replace(/\s+/g, ' ').trim();
}

/**
 * The parser's time grows with the square of the number of formatting characters in a paragraph. 10,000 of them take up
 * to half a second.
 */
const MOST_EFFORT = 10_000 ** 2;
const effortOf = (text: string) =>
  sumBy(text.split(/\n *\r?\n/), paragraph => paragraph.replace(/[^[*_~`<]+/g, '').length ** 2);

/**
 * Null for a text that would block the parser, or is nested too deeply for it. Such a text is shown unformatted. Anybody
 * who can write a text could otherwise freeze the page for its readers.
 */
const parsed = <Result>(text: string, parse: () => Result): Result | null =>
  attempt(() => (effortOf(text) > MOST_EFFORT ? null : parse()))[1];

const rendered = (text: string): string =>
  parsed(text, () => markdown.parse(text, { async: false }))?.replace(/\n$/, '') ?? plainAsHtml(text);

/** What looks like a tag in a plain text is meant to be seen. In code, Markdown shows it anyway. */
function escapeTags(text: string): string {
  let [escaped, end] = ['', 0];
  markdown.walkTokens(parsed(text, () => markdown.lexer(text)) ?? [], ({ type, raw }) => {
    if (!['html', 'code', 'codespan', 'escape'].includes(type)) return;
    // Line by line, because the parser takes the indentation and the quotation marks off the lines of a block.
    for (const line of raw.split('\n').map(line => line.trim())) {
      const start = text.indexOf(line, end);
      if (!line || start < 0) continue;
      escaped += text.slice(end, start) + (type === 'html' ? line.replace(/<(?=[a-z/!?])/gi, '\\<') : line);
      end = start + line.length;
    }
  });
  return escaped + text.slice(end);
}

function asHtml(text: string, type: TextType, keepLinebreaks: boolean) {
  if (type === textTypes.PLAIN) return plainAsHtml(text, keepLinebreaks);
  const html = type === textTypes.HTML ? text : rendered(text);
  return keepLinebreaks ? html : html.replace(breakElements, ' ');
}

/**
 * The result is not safe to insert into the page: see `sanitizeHtml`. This module is large and should be loaded late.
 */
export function convertRichText(text: string | null | undefined, from: TextType, to: TextType, keepLinebreaks = true) {
  if (![from, to].every(type => Object.values(textTypes).includes(type)))
    throw new Error('Cannot convert text. Editortype is missing or incorrect.');
  if (!text || from === to) return text ?? '';
  if (from === textTypes.PLAIN && to === textTypes.MARKDOWN)
    return escapeTags(keepLinebreaks ? text : text.replace(lineBreaks, ' '));

  const html = asHtml(text, from, keepLinebreaks);
  if (to === textTypes.HTML) return html;
  return to === textTypes.PLAIN ? htmlAsPlain(html, keepLinebreaks) : turndown.turndown(html);
}
