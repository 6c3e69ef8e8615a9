import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { getPublicListUrl } from '@/platform/url/getPublicListUrl';
import { getSupportUrl } from '@/platform/url/getSupportUrl';
import type { TextKey } from '@/shared/texts/TextKey';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { UsageEvent } from '@/shell/track';
import { hasMenuRow } from '@/ui/menus/menuRows';

interface HelpLink {
  icon: string;
  text: TextKey;
  href: string;
  event?: UsageEvent;
}

/** The pages to read that the server has an address for. */
export function helpLinks(): HelpLink[] {
  const { faqListShortId } = serverSetup$.getValue();
  const links: Partial<HelpLink>[] = [
    {
      icon: 'vx vx-documentation',
      text: 'USER_NAVIGATION_DROPDOWN.HELP.DOCUMENTATION',
      href: getDocumentationUrl(),
      event: 'openDocumentation',
    },
    {
      icon: 'vx vx-download',
      text: 'USER_NAVIGATION_DROPDOWN.HELP.APPS',
      href: voxnikIsOnMobile ? undefined : getAbsoluteMarketingPath(marketingPageIds.apps),
    },
    {
      icon: 'vx vx-choose-type',
      text: 'NAVIGATION.FAQ',
      href: faqListShortId && getPublicListUrl({ listShortId: faqListShortId, hide: ['workspaceLists'] }),
    },
  ];
  return links.filter((link): link is HelpLink => !!link.href);
}

/** The API documentation alone, which the profile leads to as well, would be no help for most people. */
export const hasAnyHelp = (): boolean => helpLinks().length > 0 || !!getSupportUrl() || hasMenuRow('supportChat', {});
