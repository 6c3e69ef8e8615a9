import { apps } from '@/shared/constants/apps';
import { globals } from '@/shell/globals';
import { serverSetup$ } from '../serverSetup';

export const marketingPageIds = apps[globals.appType].marketingPageIds;

const siteLanguages: Record<string, string> = { pt: 'pt-br', zh: 'zh-hant' };

/**
 * A page of the product's site in the page's language, unless the server names another address for it. Undefined when
 * the server knows neither: then no link is drawn. Called in markup, this follows the server's setup.
 */
export function getAbsoluteMarketingPath(pageId: number): string | undefined {
  const { marketingSiteUrl, termsOfServiceUrl, privacyPolicyUrl } = serverSetup$.getValue();
  const own = {
    [marketingPageIds.termsOfService]: termsOfServiceUrl,
    [marketingPageIds.privacyPolicy]: privacyPolicyUrl,
  };
  const language = globalThis.document?.documentElement.lang || 'en';
  return (
    own[pageId] ?? (marketingSiteUrl && `${marketingSiteUrl}${siteLanguages[language] ?? language}/?page_id=${pageId}`)
  );
}
