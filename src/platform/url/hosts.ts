import { apps, publicSubdomain, type App } from '@/shared/constants/apps';
import { globals } from '@/shell/globals';
import { openAppUrlInNewTab } from '@/shell/dom/openInNewTab';

const appSubdomain = () => apps[globals.appType].subdomain;

/** Only the host's first label is exchanged; the scheme stays, and so does the same word in a path. */
const exchangeSubdomain = (url: string, from: string, to: string) =>
  url.replace(new RegExp(`^(https?://)${from}\\.`), `$1${to}.`);

export const isPublicSubdomain = () => globalThis.location?.host.startsWith(`${publicSubdomain}.`) ?? false;

/** The local server's plain address has no label to exchange, but every name below it leads there too. */
const withSubdomain = (url: string, to: string) =>
  exchangeSubdomain(url, appSubdomain(), to).replace(/^(https?:\/\/)(?=localhost(?:[:/]|$))/, `$1${to}.`);

export const convertToPublicHref = (url: string) => withSubdomain(url, publicSubdomain);

export const convertToNonPublicHref = (url: string) => exchangeSubdomain(url, publicSubdomain, appSubdomain());

/** Opens an address of this app in another flavour. */
export function openInApp(url: string, app: Pick<App, 'subdomain'>): void {
  openAppUrlInNewTab(withSubdomain(url, app.subdomain));
}
