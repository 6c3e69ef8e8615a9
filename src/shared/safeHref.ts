/**
 * An address from a person as the target of a link: a path inside the app, or an http, https, mailto or tel address.
 * Undefined for everything else. Words before a scheme are dropped; a bare host gets "http://".
 */
export function safeHref(address: string | null | undefined): string | undefined {
  // Browsers skip these characters, so "/<tab>/host" would leave the app.
  const text = address?.replace(/[\t\n\r]/g, '').trim();
  if (!text) return;
  if (/^(mailto|tel):/i.test(text) || /^#?\/(?![/\\])/.test(text)) return text;

  const schemeAt = text.search(/(?<![a-z])[a-z]+:\/\//i);
  const href = schemeAt === -1 ? `http://${text.replace(/^[/\\]+/, '')}` : text.slice(schemeAt);
  return /^https?:/i.test(href) && URL.canParse(href) ? href : undefined;
}
