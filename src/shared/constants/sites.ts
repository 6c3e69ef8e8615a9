import { apps, publicSubdomain } from './apps';

/** What one server shows at its three addresses: the to-do app, the general app, and published lists. */
export type Site = 'todos' | 'base' | 'public';

const siteLabels: Record<Site, string> = {
  todos: apps.todos.subdomain,
  base: apps.base.subdomain,
  public: publicSubdomain,
};

/** What the server writes into the start page, as the content of a meta element of this name. */
export const sitesMetaName = 'voxnik-sites';

export interface SitesOfPage {
  site: Site;
  /** An origin, or a port of the page's own host. A site that is not named here is found by `addressByName`. */
  addresses: Partial<Record<Site, string | number>>;
}

export const siteOfName = (hostname: string): Site | undefined =>
  (['todos', 'base', 'public'] as const).find(site => hostname.startsWith(`${siteLabels[site]}.`));

/**
 * Whether other programs answer at the same name or address, at ports of their own. Cookies ignore ports. `host` has its
 * port, unless that is the usual one.
 */
export const isSharedHost = (host: string): boolean => /:|^[\d.]+$|(^|\.)localhost$/.test(host);

/**
 * The origin of a site beside this address: its first label exchanged, or on this machine a name below "localhost".
 * Undefined for any other host.
 */
export function addressByName(beside: string, site: Site): string | undefined {
  const url = new URL(beside);
  const isLocal = /^([a-z]+\.)?localhost$|^127\.0\.0\.1$/.test(url.hostname);
  if (!isLocal && !siteOfName(url.hostname)) return undefined;
  const parent = isLocal ? 'localhost' : url.hostname.replace(/^[^.]+\./, '');
  url.hostname = isLocal && site === 'todos' ? parent : `${siteLabels[site]}.${parent}`;
  return url.origin;
}
