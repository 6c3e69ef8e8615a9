import { memoize } from 'es-toolkit';
import type { FastifyRequest } from 'fastify';
import { apps } from '@/shared/constants/apps';
import { addressByName, isSharedHost, type Site, siteOfName, type SitesOfPage } from '@/shared/constants/sites';
import type { Settings } from '../settings';

const furtherSites = ['base', 'public'] as const;

/** Where people are told to find a site. Undefined when the settings give it no address. */
export function addressOfSite({ publicUrl, siteUrls, furtherPorts }: Settings, site: Site): string | undefined {
  if (site === 'todos') return publicUrl;
  const port = furtherPorts[site];
  const byPort = port === undefined ? undefined : Object.assign(new URL(publicUrl), { port }).origin;
  return siteUrls[site] ?? byPort ?? addressByName(publicUrl, site);
}

const localNames = ['localhost', 'todo.localhost', '127.0.0.1'];

/** Knows the addresses of the sites under any name at which people may reach them. */
export function siteFinder(settings: Settings): (url: URL) => boolean {
  const main = new URL(settings.publicUrl);
  const originsBeside = memoize((hostname: string) => {
    const publicUrl = Object.assign(new URL(main), { hostname }).origin;
    return (['todos', ...furtherSites] as const).map(site => addressOfSite({ ...settings, publicUrl }, site));
  });
  if (settings.furtherPorts.base === undefined)
    return ({ hostname, origin }) => {
      const isBothLocal = [hostname, main.hostname].every(name => localNames.includes(name));
      return originsBeside(isBothLocal ? hostname : main.hostname).includes(origin);
    };
  // Any name is ours then, and only its first label can make a difference.
  return ({ protocol, hostname, port, origin }) => {
    const name = `${siteOfName(hostname) ? hostname.split('.')[0] : 'any'}.name`;
    return [origin, `${protocol}//${name}${port && `:${port}`}`].some(each => originsBeside(name).includes(each));
  };
}

/** Whether an address leads to one of the sites. Where many are compared, the finder is made beforehand. */
export const leadsToSite = (settings: Settings, address: string, isSite = siteFinder(settings)): boolean =>
  URL.canParse(address) && isSite(new URL(address));

/** Where links lead into an app. */
export const originOfApp = (settings: Settings, appType: string): string =>
  (appType === apps.base.type && addressOfSite(settings, 'base')) || settings.publicUrl;

/** An address of the settings decides first, then the port that the request came in at, then the host's first label. */
export function siteOf({ siteUrls, furtherPorts, publicUrl }: Settings, request: FastifyRequest): Site {
  const isAsked = (url?: string) => url !== undefined && new URL(url).host === request.host.toLowerCase();
  const cameInAt = (port?: number) => port !== undefined && port === request.socket.localPort;
  return (
    furtherSites.find(site => isAsked(siteUrls[site])) ??
    furtherSites.find(site => cameInAt(furtherPorts[site])) ??
    (siteUrls.base && isAsked(publicUrl) ? 'todos' : undefined) ??
    siteOfName(request.hostname.toLowerCase()) ??
    'todos'
  );
}

/** Whether the browser sends our cookies to other programs too. A proxy may have left out the port of the address. */
export function otherProgramsAnswerAt({ publicUrl, siteUrls }: Settings, { host, hostname }: FastifyRequest): boolean {
  const given = [publicUrl, ...Object.values(siteUrls)].map(url => new URL(url));
  return [host, ...given.filter(url => url.hostname === hostname).map(url => url.host)].some(isSharedHost);
}

/**
 * Where the sites differ by port, only the ports are named. The page adds them to the host name by which it was
 * reached, so nothing from the request gets into it.
 */
export function sitesOfPage(settings: Settings, request: FastifyRequest): SitesOfPage {
  const { siteUrls, furtherPorts, port } = settings;
  const site = siteOf(settings, request);
  if (siteUrls.base || siteUrls.public) {
    const given = (['todos', ...furtherSites] as const).map(each => [each, addressOfSite(settings, each)]);
    return { site, addresses: Object.fromEntries(given) };
  }
  const isByPort = furtherPorts.base !== undefined && !siteOfName(request.hostname);
  return { site, addresses: isByPort ? { todos: port, ...furtherPorts } : {} };
}
