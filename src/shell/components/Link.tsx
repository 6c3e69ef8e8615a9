import type { ComponentProps } from 'preact';
import { canFillTab, linkHref } from '@/shared/safeHref';
import { didUserIntentToOpenContentInANewTab } from '../input/pointerEvents';
import { openInNewTab } from '../dom/openInNewTab';
import { RouterService, VoxnikMobileService } from '../services';

interface LinkOptions {
  /** Runs for a plain click only; preventing its default keeps the link from being followed. */
  onClick?: (event: MouseEvent) => void;
  /** The default is a new tab for web addresses, and the router for paths inside the app. */
  target?: '_blank' | '_self';
}

/**
 * Makes an `<a>` a link to any address, also one from a person; an unsafe or empty one gives no link. A click that
 * leaves the page, or asks for a new tab, reaches no enclosing element.
 */
export function linkProps(address: string | null | undefined, { onClick, target }: LinkOptions = {}) {
  const href = linkHref(address);
  if (!href) return { onClick };
  const isInApp = /^[/#]/.test(href);
  const opensTab = canFillTab(href) && (target ? target === '_blank' : /^http/i.test(href));

  return {
    href,
    rel: 'noreferrer',
    target: opensTab ? '_blank' : undefined,
    onClick(event: MouseEvent) {
      if (didUserIntentToOpenContentInANewTab(event)) return event.stopPropagation();
      onClick?.(event);
      if (event.defaultPrevented) return;
      if (opensTab || !isInApp) event.stopPropagation();

      if (opensTab && VoxnikMobileService.isProvided()) openInNewTab(href);
      else if (!opensTab && isInApp && RouterService.isProvided()) RouterService().goToUrl(href);
      else return;
      event.preventDefault();
    },
  };
}

type AnchorProps = Pick<ComponentProps<'a'>, 'children' | 'class' | 'title' | 'aria-label' | 'draggable' | 'tabIndex'>;

export function Link({
  href,
  onClick,
  target,
  ...others
}: AnchorProps & LinkOptions & { href: string | null | undefined }) {
  return <a {...others} {...linkProps(href, { onClick, target })} />;
}
