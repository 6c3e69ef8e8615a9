/*
 * Renders one titled section of memberships, used from both sides: the members of a group and the
 * groups of a user. The caller supplies how an item looks, whether it can be removed and what
 * removal does, so this code knows nothing about rights or requests. Rows are keyed by the item's
 * id, which therefore has to be unique within the list.
 */
import type { ComponentChildren } from 'preact';
import { PagedRows } from '@/access/members/PagedRows';
import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

interface Props<Item> {
  header: TextKey;
  items: readonly Item[];
  left(item: Item): ComponentChildren;
  nameOf(item: Item): string;
  removeText: TextKey;
  /**
   * Asked per item, so one list can mix removable and fixed rows; a false answer leaves the remove
   * button out.
   */
  canBeRemoved(item: Item): boolean;
  /**
   * Has to return the promise of the request, as it is handed on to the remove button.
   */
  remove(item: Item): Promise<unknown>;
}

/** Who belongs to a group, or the groups that somebody belongs to. Nothing without any. */
export function MembershipSection<Item extends { id: number }>(props: Props<Item>) {
  const { header, items, left, nameOf, removeText, canBeRemoved, remove } = props;
  // Returning early also drops the header, so no empty section appears while the caller has no
  // items yet.
  if (items.length === 0) return null;
  return (
    <VoxnikUiListSection header={t(header)}>
      <PagedRows items={items}>
        {item => (
          <VoxnikUiListRow
            key={item.id}
            left={left(item)}
            title={nameOf(item)}
            rightOnHover
            right={
              canBeRemoved(item) && (
                <RemoveValueButton label={t(removeText)} takesRowAlong remove={() => remove(item)} />
              )
            }
          />
        )}
      </PagedRows>
    </VoxnikUiListSection>
  );
}
