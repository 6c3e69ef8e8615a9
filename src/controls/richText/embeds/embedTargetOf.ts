import { serverSetup$ } from '@/platform/serverSetup';
import { screenPathOf } from '@/platform/url/ownAddresses';

export type EmbedTarget =
  | { name: 'list-entry'; listShortId: string; entryId: string }
  | { name: 'list'; listShortId: string }
  | { name: 'integrations'; appName: string; widgetUrl: string }
  | { name: 'outside' };

/** Undefined for an address without content to embed, such as another screen of the app. */
export function embedTargetOf(address: string): EmbedTarget | undefined {
  const path = screenPathOf(address);
  if (path !== undefined) {
    const [, kind, listShortId, entryId] = path.replace(/[?#].*/, '').split('/');
    if (kind === 'i' && listShortId && entryId) return { name: 'list-entry', listShortId, entryId };
    return kind === 'c' && listShortId ? { name: 'list', listShortId } : undefined;
  }
  if (!/^https?:/i.test(address) || !URL.canParse(address)) return;
  const { origin, pathname } = new URL(address);
  const { automationHost, automationWidgetUrl: widgetUrl } = serverSetup$.getValue();
  const appName = origin === `https://${automationHost}` && /^\/apps\/([^/]+)/.exec(pathname)?.[1];
  return appName && widgetUrl ? { name: 'integrations', appName, widgetUrl } : { name: 'outside' };
}

/** The value of the attribute `voxnik-inline`. It only names the site: what is shown depends on the address alone. */
export function findEmbedIdentifier(address: string): string | undefined {
  const target = embedTargetOf(address);
  if (target?.name === 'list' || target?.name === 'list-entry') return `voxnik/${target.name}`;
  return target && new URL(address).hostname.replace(/^www\./, '');
}
