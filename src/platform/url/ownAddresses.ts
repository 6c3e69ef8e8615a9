import { globals } from '@/shell/globals';
import { addressOfSite, isOriginOfApp } from './hosts';

/**
 * What follows the host, if the address is on our server. Both apps' names count, because texts written in one app are
 * also read in the other.
 */
function ownPathOf(address: string): string | undefined {
  if (!URL.canParse(address, globals.serverUrl)) return;
  const url = new URL(address, globals.serverUrl);
  const isOwn = isOriginOfApp(url.origin) || url.origin === addressOfSite('public');
  return isOwn && !url.pathname.startsWith('//') ? url.pathname + url.search + url.hash : undefined;
}

/** For an address that the router can show. */
export function screenPathOf(address: string): string | undefined {
  const path = ownPathOf(address);
  return path?.startsWith('/api/') ? undefined : path;
}

/** For the address of an uploaded file. */
export function filePathOf(address: string): string | undefined {
  const path = ownPathOf(address);
  return path && /^\/api\/v1(\/lists\/[\w-]+)?\/files\/[\w-]+(\/convert)?(\?|$)/.test(path) ? path : undefined;
}
