import { apps } from '@/shared/constants/apps';
import { globals } from '@/shell/globals';
import { getAbsolutePath } from './serverUrls';

export const marketingPageIds = apps[globals.appType].marketingPageIds;

/** Without one, no link to it is drawn. */
export const hasMarketingSite = !!import.meta.env.VITE_MARKETING_SITE_URL;

const siteLanguages: Record<string, string> = { pt: 'pt-br', zh: 'zh-hant' };

/** A page of the product's site in the page's language. A build names that site by `VITE_MARKETING_SITE_URL`. */
export function getAbsoluteMarketingPath(pageId: number): string {
  const marketingSiteUrl: string = import.meta.env.VITE_MARKETING_SITE_URL ?? getAbsolutePath('site/');
  const language = globalThis.document?.documentElement.lang || 'en';
  return `${marketingSiteUrl}${siteLanguages[language] ?? language}/?page_id=${pageId}`;
}
