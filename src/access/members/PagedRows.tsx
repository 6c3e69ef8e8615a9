import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

const PAGE_SIZE = 25;

/** The first rows, and one that brings more. */
export function PagedRows<Item>({
  items,
  children,
}: {
  items: readonly Item[];
  children(item: Item): ComponentChildren;
}) {
  const [limit, setLimit] = useState(PAGE_SIZE);
  return (
    <>
      {items.slice(0, limit).map(children)}
      {items.length > limit && (
        <VoxnikUiListRow kind="action" title={t('MORE')} onClick={() => setLimit(limit + PAGE_SIZE)} />
      )}
    </>
  );
}
