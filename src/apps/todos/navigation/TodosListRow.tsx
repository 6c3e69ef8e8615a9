import { LinkToList, type ListRowProps } from '@/lists/navigation/NavigationRow';
import { t } from '@/localization/t';
import { isInbox } from '@/shared/todoTags';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { LiveStats } from './LiveStats';
import { VoxnikTodosListContextMenu } from './VoxnikTodosListContextMenu';

export const CountedLinkToList = (row: ListRowProps) => (
  <LinkToList right={<LiveStats count={({ byListId }) => byListId[row.list.id]} />} {...row} />
);

/** A list in a folder, with its counts and its menu. */
export function TodosListRow(row: ListRowProps) {
  const { list } = row;
  if (list.isBuilding) return <CountedLinkToList left={<Spinner />} {...row} />;

  const shown = { left: <VoxnikListIcon list={list} />, ...row };
  // Somebody else's Inbox comes along with their shared folder.
  if (isInbox(list)) return <CountedLinkToList {...shown} />;
  if (!voxnikIsOnMobile) {
    return (
      <VoxnikTodosListContextMenu list={list} contextMenu>
        {toggle => <CountedLinkToList {...shown} {...toggle} />}
      </VoxnikTodosListContextMenu>
    );
  }
  return (
    <CountedLinkToList {...shown}>
      <VoxnikUiSwipeMenu
        right={
          <VoxnikTodosListContextMenu list={list}>
            {toggle => <SwipeButton icon="vx vx-options3" label={t('MORE')} {...toggle} />}
          </VoxnikTodosListContextMenu>
        }
      />
    </CountedLinkToList>
  );
}
