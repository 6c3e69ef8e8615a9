/** Markup that shows the text as it stands. */
export function plainAsHtml(text: string, keepLinebreaks = true): string {
  const html = text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
  return keepLinebreaks ? html.replace(/\r\n?|\n/g, '<br>') : html;
}
