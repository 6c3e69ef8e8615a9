import { t } from '@/localization/t';
import type { TaskStatistic } from '@/sdk/core/protocol/todosAnswers';
import './VoxnikTodosStats.css';

/** The number of open tasks, and before it that of the overdue ones. Nothing when there are none. */
export function VoxnikTodosStats({ stats }: { stats: TaskStatistic | undefined }) {
  if (!stats?.total) return null;
  return (
    <span class="voxnik-todos-stats">
      {stats.overdue > 0 && (
        <span class="voxnik-todos-stats__count voxnik-todos-stats__count--overdue" title={t('OVERDUE')}>
          {stats.overdue}
          <span class="voxnik-visually-hidden"> {t('OVERDUE')}, </span>
        </span>
      )}
      <span class="voxnik-todos-stats__count">{stats.total}</span>
    </span>
  );
}
