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

/** The origins of the sites, for a name at which people may reach the server. Few names are asked for. */
export const originsOfSites = (settings: Settings) =>
  memoize((hostname: string) => {
    const publicUrl = Object.assign(new URL(settings.publicUrl), { hostname }).origin;
    return (['todos', ...furtherSites] as const).map(site => addressOfSite({ ...settings, publicUrl }, site));
  });

/**
 * Whether an address leads to one of the sites, under any name at which people may reach it. Where many addresses are
 * compared, `originsAt` is worked out beforehand.
 */
export function leadsToSite(settings: Settings, address: string, originsAt = originsOfSites(settings)): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname, port, origin } = new URL(address);
  if (settings.furtherPorts.base === undefined) {
    const main = new URL(settings.publicUrl).hostname;
    const isBothLocal = [hostname, main].every(name => localNames.includes(name));
    return originsAt(isBothLocal ? hostname : main).includes(origin);
  }
  // Any name is ours then. Of the sites' addresses, only its first label decides.
  const name = `${siteOfName(hostname) ? hostname.split('.')[0] : 'any'}.name`;
  const origins = originsAt(name);
  return origins.includes(origin) || origins.includes(`${protocol}//${name}${port && `:${port}`}`);
}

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
