import { apps } from '@/shared/constants/apps';
import { customUrlScheme } from '@/shared/customUrlScheme';
import { Refusal } from '../core/Refusal';
import { isLoopback } from '../settings';

const subdomains: string[] = [apps.todos.subdomain, apps.base.subdomain];

/**
 * The public host and those of the other apps beside it; never that of published lists, which other sites may frame.
 */
function ownHosts({ hostname }: URL): string[] {
  const [first = '', ...rest] = hostname.split('.');
  const parent = hostname === 'localhost' ? hostname : subdomains.includes(first) && rest.join('.');
  return [hostname, ...(parent ? subdomains.map(subdomain => `${subdomain}.${parent}`) : [])];
}

/** Whether the phone app of this server, or of another app beside it, opens links with this protocol. */
export const isPhoneApp = (protocol: string, publicUrl: URL): boolean =>
  ownHosts(publicUrl).some(host => protocol === `${customUrlScheme(host)}:`);

function isAllowed({ protocol, hostname, port, pathname }: URL, own: URL): boolean {
  const hosts = ownHosts(own);
  if (protocol === own.protocol && port === own.port && hosts.includes(hostname)) return pathname === '/login';
  if (protocol === 'http:') return isLoopback(hostname);
  return !hostname && pathname === '/login' && isPhoneApp(protocol, own);
}

/**
 * A sign-in ends with a token in this address, so it must be our own sign-in page, the phone app or the desktop shell's
 * server on the person's machine. Of its query only `nextState` stays.
 */
export function returnAddress(given: string, publicUrl: string, generalAppUrl?: string): URL {
  const url = URL.canParse(given) ? new URL(given) : undefined;
  const isGeneralApp = url && generalAppUrl && url.origin + url.pathname === `${generalAppUrl}/login`;
  if (!url || !(isGeneralApp || isAllowed(url, new URL(publicUrl))))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.SIGN_IN_ELSEWHERE', { address: publicUrl });
  const address = new URL(`${url.protocol}//${url.host}${url.pathname}`);
  const nextState = url.searchParams.get('nextState');
  if (nextState) address.searchParams.set('nextState', nextState);
  return address;
}
