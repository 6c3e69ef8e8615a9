/** A line of a formatted text: a paragraph, an item, a row of a table, or what stands between two line breaks. */
export interface HtmlLine {
  /** The start tags of the elements around it, from the outermost. */
  around: string[];
  /** How many of these elements the line before it stands in too. */
  shared: number;
  content: string;
  endsInBreak: boolean;
}

interface OpenElement {
  name: string;
  tag: string;
  /** Part of a line's content, with all that it holds. */
  isInLine: boolean;
}

const mostTags = 20_000;
/** In characters. They are repeated for each line that ends up elsewhere. */
const mostAround = 2000;

const anyTag = /<(\/?)([a-z][\w-]*)(?![\w-])(?:"[^"]*"|'[^']*'|[^'"<>])*>/gi;
const blocks =
  /^(address|article|aside|blockquote|center|d[dlt]|details|div|fig\w+|footer|h[1-6]|header|li|main|nav|[ou]l|p|section|summary|table|tbody|tfoot|thead)$/;
/** Blocks that are one line, whatever they hold. */
const rows = /^(caption|colgroup|hr|pre|tr)$/;
const withoutEnd = /^(area|br|col|embed|hr|img|input|link|source|track|wbr)$/;
/** Of these, two that follow each other are one. */
const lists = /^<([ou]l|table|tbody|tfoot|thead)\b/i;

/** Undefined if the text is not well formed, or too large. */
export function htmlLinesOf(html: string): HtmlLine[] | undefined {
  const lines: HtmlLine[] = [];
  const open: OpenElement[] = [];
  let above: OpenElement[] = [];
  let [content, hasContent, isInRow] = ['', false, false];

  function endLine(endsInBreak = false) {
    const firstNew = open.findIndex((element, at) => element !== above[at]);
    const shared = firstNew < 0 ? open.length : firstNew;
    lines.push({ around: open.map(({ tag }) => tag), shared, content, endsInBreak });
    [above, content, hasContent] = [[...open], '', false];
  }

  function leaveBlock() {
    const block = open.at(-1)!;
    const showsEmpty = /^(li|d[dt])$/.test(block.name) && !above.includes(block);
    if (hasContent || showsEmpty || isInRow) endLine();
    isInRow = false;
    open.pop();
  }

  function begin(name: string, tag: string) {
    const isRow = rows.test(name);
    const isBlock = isRow || blocks.test(name);
    // Some pasted texts have a format around all their paragraphs.
    if (isBlock && !hasContent && !isInRow) {
      for (const element of open) element.isInLine = false;
      content = '';
    }
    const isInLine = isInRow || !!open.at(-1)?.isInLine;
    if (name === 'br' && !isInLine) return endLine(true);
    if (!isBlock || isInLine) {
      content += tag;
      if (withoutEnd.test(name)) hasContent = true;
      else open.push({ name, tag, isInLine: true });
      return;
    }
    if (open.at(-1)?.name === 'p') leaveBlock();
    else if (hasContent) endLine();
    open.push({ name, tag, isInLine: false });
    isInRow = isRow;
    if (withoutEnd.test(name)) leaveBlock();
  }

  function isEnded(name: string): boolean {
    const element = open.at(-1);
    // Browsers write blocks into a <p>, which ends it when the text is read again.
    if (element?.name !== name) return name === 'p' && !element?.isInLine;
    if (!element.isInLine) leaveBlock();
    else {
      content += `</${name}>`;
      hasContent = true;
      open.pop();
    }
    return true;
  }

  function isText(text: string): boolean {
    if (!hasContent && !isInRow && /^[ \t\r\n]*$/.test(text)) return true;
    content += text;
    hasContent = true;
    return !/<[a-z/!?]/i.test(text);
  }

  let [end, tags] = [0, 0];
  for (const { 0: tag, 1: slash, 2: given = '', index } of html.matchAll(anyTag)) {
    if (!isText(html.slice(end, index)) || ++tags > mostTags) return undefined;
    end = index + tag.length;
    const name = given.toLowerCase();
    if (!slash) begin(name, tag);
    else if (!isEnded(name)) return undefined;
    if (!open.at(-1)?.isInLine && open.reduce((sum, each) => sum + each.tag.length, 0) > mostAround) return undefined;
  }
  if (!isText(html.slice(end)) || open.length > 0) return undefined;
  if (hasContent) endLine();
  return lines;
}

const endTags = (tags: string[]) =>
  tags
    .map(tag => /[\w-]+/.exec(tag)![0])
    .map(name => (withoutEnd.test(name.toLowerCase()) ? '' : `</${name}>`))
    .reverse()
    .join('');

/** The lines may come from different texts. Elements that are left open end here, so the markup is well formed. */
export function htmlOfLines(lines: HtmlLine[]): string {
  let html = '';
  let above: HtmlLine = { around: [], shared: 0, content: '', endsInBreak: false };
  for (const [index, line] of lines.entries()) {
    const { around, content } = line;
    let shared = 0;
    while (shared < around.length && around[shared] === above.around[shared]) {
      const isSame = shared < line.shared || (shared < around.length - 1 && lists.test(around[shared]!));
      if (!isSame) break;
      shared++;
    }
    const goesOn = index > 0 && shared === around.length && shared === above.around.length;
    html += goesOn || above.endsInBreak ? '<br>' : '';
    html += endTags(above.around.slice(shared)) + around.slice(shared).join('') + content;
    above = line;
  }
  return html + (above.endsInBreak ? '<br>' : '') + endTags(above.around);
}
