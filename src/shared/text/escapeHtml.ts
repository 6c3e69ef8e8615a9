/* For the few places that write markup as text, such as mails. Text in TSX is never escaped: it would show twice. */

const htmlEscapeEntityMap: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
  '/': '&#x2F;',
  ';': '&#59;',
};

type Text = string | null | undefined;

function textArgument(value: unknown): string {
  if (typeof value === 'string') return value;
  if (value != null) console.warn('VoxnikControlsShared: Expected argument to be a string. Got', typeof value);
  return '';
}

const characterOf = (entity: string) =>
  Object.keys(htmlEscapeEntityMap).find(key => htmlEscapeEntityMap[key] === entity);

const escapeTemplateBraces = (text: Text) => textArgument(text).replaceAll('{{', '[[').replaceAll('}}', ']]');

export const unescapeHtml = (text: Text): string =>
  textArgument(text).replace(/&#?\w+;/g, entity => characterOf(entity) ?? entity);

/** Safe between tags and inside a quoted attribute. Escaping twice gives the same text as escaping once. */
export const escapeHtml = (text: Text): string =>
  unescapeHtml(text).replace(/[&<>"']/g, character => htmlEscapeEntityMap[character]!);

export const escapeHtmlAndTemplateBraces = (text: Text): string => escapeHtml(escapeTemplateBraces(text));

/**
 * Turns script, style and frame tags into visible words. This is no sanitiser: the result still needs one. It looks
 * only so far for a tag's end, or a note of unclosed tags would take minutes.
 */
export const escapeUnsafeHtml = (text: Text): string =>
  escapeTemplateBraces(text)
    .replace(/<(\/?(?:script|style|iframe)).{0,300}?>/gi, (_, tag: string) => `[${tag.toLowerCase()}]`)
    .replace(
      /(["\s])(onload|onerror).{0,300}?=/gi,
      (_, before: string, name: string) => `${before}data-${name.toLowerCase()}=`,
    );
