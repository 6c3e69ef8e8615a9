import { useEffect, useRef } from 'preact/hooks';
import { getEntryHref } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import { linkProps } from '@/shell/components/Link';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';

const ICON = 'vx vx-arrow-open';

/**
 * The label of the link that was last followed by keyboard. The same link in the next entry's details takes the focus.
 */
let followedByKey: string | undefined;

export function NeighbourLink({ to, label, ...look }: { to: Entry | null | undefined; label: string; class?: string }) {
  const link = useRef<HTMLAnchorElement>(null);
  useEffect(() => {
    if (followedByKey !== label) return;
    followedByKey = undefined;
    link.current?.focus();
  }, []);
  if (!to) return <Button {...look} icon={ICON} label={label} disabled />;

  // An entry that the server has not seen yet is found by its uuid.
  const href = getEntryHref({ entryShortId: to.shortId ?? to.uuid, entryName: to.displayString });
  return (
    <a
      ref={link}
      class={classNames('voxnik-button voxnik-button--icon', look.class)}
      title={label}
      aria-label={label}
      {...linkProps(href, { onClick: ({ detail }) => (followedByKey = detail === 0 ? label : undefined) })}
    >
      <Icon name={ICON} />
    </a>
  );
}
