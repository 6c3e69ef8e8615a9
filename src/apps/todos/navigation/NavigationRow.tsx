import type { TodosStatistics, TaskStatistic } from '@/sdk/core/protocol/todosAnswers';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { TodosNavigationService } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikTodosStats } from '../smartLists/VoxnikTodosStats';

type Count = (statistics: TodosStatistics) => TaskStatistic | undefined;

interface Props extends VoxnikUiListRowProps {
  count: Count;
  /** The user has just come back from this row's screen. */
  wasLeft: boolean;
}

/** A component of its own, so that new counts draw no row anew. */
function LiveStats({ count }: { count: Count }) {
  return <VoxnikTodosStats stats={count(TodosNavigationService().statistics$.getValue())} />;
}

/** A row that leads to tasks, and counts them. */
export function NavigationRow({ count, wasLeft, class: className, ...row }: Props) {
  return (
    <VoxnikUiListRow
      class={classNames(
        row.current && 'voxnik-navigation__selected-list',
        wasLeft && voxnikIsOnMobilePhone && 'voxnik-navigation__highlighted-row-during-mobile-transition',
        className,
      )}
      right={<LiveStats count={count} />}
      {...row}
    />
  );
}
