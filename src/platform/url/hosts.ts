import type { App } from '@/shared/constants/apps';
import { addressByName, type Site } from '@/shared/constants/sites';
import { globals } from '@/shell/globals';

/** The origin at which the server shows a site. Undefined when it has no address for it. */
export function addressOfSite(site: Site): string | undefined {
  const own = new URL(globals.serverUrl);
  if (site === globals.sites.site) return own.origin;
  const given = globals.sites.addresses[site];
  if (typeof given !== 'number') return given ?? addressByName(own.origin, site);
  own.port = String(given);
  return own.origin;
}

const atSite = (url: string, site: Site) => url.replace(/^https?:\/\/[^/?#]+/, own => addressOfSite(site) ?? own);

export const isPublicSubdomain = () => globals.sites.site === 'public';

export const convertToPublicHref = (url: string) => atSite(url, 'public');

export const convertToNonPublicHref = (url: string) => atSite(url, globals.appType);

/** Where a flavour is served, without a closing slash. The account's pages belong to the running one. */
export const urlOfApp = ({ type }: Pick<App, 'type'>) => addressOfSite(type === 'account' ? globals.appType : type);

/** One of this server's two apps, under any of its names; never the host of published lists. */
export function isOriginOfApp(origin: string): boolean {
  const todos = addressOfSite('todos');
  const localNames = ['todo.localhost', '127.0.0.1'].map(name => todos?.replace(/(?<=\/\/)localhost(?=:|$)/, name));
  return [todos, addressOfSite('base'), ...localNames].includes(origin);
}
