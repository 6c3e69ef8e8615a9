import { getAbsoluteMarketingPath, hasMarketingSite, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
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

/** The ways to get help that this build has an address for. */
export function helpLinks(): HelpLink[] {
  const links: (HelpLink | false)[] = [
    import.meta.env.VITE_KNOWLEDGE_BASE_LIST && {
      icon: 'vx vx-documentation',
      text: 'USER_NAVIGATION_DROPDOWN.HELP.DOCUMENTATION',
      href: getPublicListUrl({
        listShortId: import.meta.env.VITE_KNOWLEDGE_BASE_LIST,
        hide: ['workspaceLists', 'listName'],
      }),
      event: 'openDocumentation',
    },
    hasMarketingSite &&
      !voxnikIsOnMobile && {
        icon: 'vx vx-download',
        text: 'USER_NAVIGATION_DROPDOWN.HELP.APPS',
        href: getAbsoluteMarketingPath(marketingPageIds.apps),
      },
    import.meta.env.VITE_FAQ_LIST && {
      icon: 'vx vx-choose-type',
      text: 'NAVIGATION.FAQ',
      href: getPublicListUrl({ listShortId: import.meta.env.VITE_FAQ_LIST, hide: ['workspaceLists'] }),
    },
    hasMarketingSite && {
      icon: 'vx vx-comments',
      text: 'USER_NAVIGATION_DROPDOWN.CONTACT_SUPPORT',
      href: `${import.meta.env.VITE_MARKETING_SITE_URL}en/contact-support`,
    },
  ];
  return links.filter(link => !!link);
}
