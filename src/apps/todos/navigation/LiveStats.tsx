import type { TaskStatistic, TodosStatistics } from '@/sdk/core/protocol/todosAnswers';
import { TodosNavigationService } from '@/shell/services';
import { VoxnikTodosStats } from '../smartLists/VoxnikTodosStats';

/** The counts at a row's end. A component of its own, so that new counts draw no row anew. */
export function LiveStats({ count }: { count(statistics: TodosStatistics): TaskStatistic | undefined }) {
  return <VoxnikTodosStats stats={count(TodosNavigationService().statistics$.getValue())} />;
}
