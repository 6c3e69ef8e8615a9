import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { getPublicListUrl } from '@/platform/url/getPublicListUrl';
import type { TextKey } from '@/shared/texts/TextKey';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { UsageEvent } from '@/shell/track';

interface HelpLink {
  icon: string;
  text: TextKey;
  href: string;
  event?: UsageEvent;
}

/** The ways to get help that the server has an address for. */
export function helpLinks(): HelpLink[] {
  const { knowledgeBaseListShortId, faqListShortId, supportUrl, marketingSiteUrl } = serverSetup$.getValue();
  const links: Partial<HelpLink>[] = [
    {
      icon: 'vx vx-documentation',
      text: 'USER_NAVIGATION_DROPDOWN.HELP.DOCUMENTATION',
      href:
        knowledgeBaseListShortId &&
        getPublicListUrl({ listShortId: knowledgeBaseListShortId, hide: ['workspaceLists', 'listName'] }),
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
    {
      icon: 'vx vx-comments',
      text: 'USER_NAVIGATION_DROPDOWN.CONTACT_SUPPORT',
      href: supportUrl ?? (marketingSiteUrl && `${marketingSiteUrl}en/contact-support`),
    },
  ];
  return links.filter((link): link is HelpLink => !!link.href);
}
