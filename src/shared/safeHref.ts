/** Where an address begins, also in the middle of a text. Of "git+https://…", browsers know only the second half. */
export const schemeOfAddress = String.raw`(?<![a-z])(?:https?|[a-z][a-z\d+-]{0,30}(?<![^a-z]https?))://`;

const firstScheme = new RegExp(schemeOfAddress, 'i');

function hrefOf(address: string | null | undefined, isAllowed: (href: string) => boolean): string | undefined {
  // Browsers skip these characters, so "/<tab>/host" would leave the app.
  const text = address?.replace(/[\t\n\r]/g, '').trim();
  if (!text) return;
  if (/^(mailto|tel):/i.test(text) || /^#?\/(?![/\\])/.test(text)) return text;

  const schemeAt = text.search(firstScheme);
  const href = schemeAt === -1 ? `http://${text.replace(/^[/\\]+/, '')}` : text.slice(schemeAt);
  return isAllowed(href) && URL.canParse(href) ? href : undefined;
}

/**
 * An address from a person as the target of a link: a path inside the app, or an http, https, mailto or tel address.
 * Undefined for everything else. Words before a scheme are dropped; a bare host gets "http://".
 */
export const safeHref = (address: string | null | undefined) => hrefOf(address, href => /^https?:/i.test(href));

/**
 * The same for a link whose address the person sees. It may also open another program, such as "slack://…", but neither
 * run script nor show data or files.
 */
export const linkHref = (address: string | null | undefined) =>
  hrefOf(address, href => !/^(javascript|data|vbscript|blob|file):/i.test(href));

/** False for an address that another program opens: a new tab would stay behind empty. */
export const canFillTab = (href: string): boolean => /^((https?|mailto):|[/#])/i.test(href);
