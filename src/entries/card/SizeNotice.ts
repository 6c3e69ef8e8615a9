import { useEffect } from 'preact/hooks';
import type { Entry } from '@/shared/records/entry';
import { useLatest } from '@/shell/components/useLatest';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';

interface Props extends Required<Pick<VoxnikBadgeProps, 'onRendered'>> {
  card: { readonly current: HTMLElement | null };
  listEntry: Entry;
}

/** Reports the card's size. A component of its own, so that cards without `onRendered` need no observer. */
export function SizeNotice({ card, listEntry: { listId, uuid }, onRendered }: Props) {
  const latest = useLatest(onRendered);
  useEffect(() => {
    const element = card.current!;
    const sizes = new ResizeObserver(() => latest.current({ listId, listEntryUuid: uuid, element }));
    sizes.observe(element);
    return () => sizes.disconnect();
  }, []);
  return null;
}
