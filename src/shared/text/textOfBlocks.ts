const blockTags = /<\/?(?:p|div|li|tr|h\d|hr|pre|blockquote)\b[^<>]*>/gi;
/** Stands where a block began or ended. No text contains it. */
const EDGE = '\uFFFF';

/**
 * The text of an HTML whose line breaks are line feeds already; `textOf` takes away the tags. Words that only a block or
 * a cell keeps apart don't run together. Browsers, for instance, leave the first line that is typed outside any block.
 */
export const textOfBlocks = (html: string, textOf: (html: string) => string): string =>
  textOf(html.replaceAll(/<\/t[dh]>(?=<t[dh])/gi, '$& ').replaceAll(blockTags, EDGE))
    .replaceAll(/(?<=[^\s\uFFFF])\uFFFF+(?=[^\s\uFFFF])/g, '\n')
    .replaceAll(EDGE, '');
