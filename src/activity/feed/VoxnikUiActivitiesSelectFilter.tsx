import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { allActivityFilters, chooseFilter, filterInForce } from './activityFilters';
import type { FeedInput } from './createFeed';
import './feed.css';

const { FILTER } = activityTypes;

const titles = {
  [FILTER.NONE]: 'ACTIVITIES.ACTIVITIES',
  [FILTER.COMMENTS]: 'ACTIVITIES.COMMENTS',
  [FILTER.SYSTEM_MESSAGES]: 'ACTIVITIES.CHANGES',
} as const;

/** The tabs above a feed. Give both the same `filters`. */
export function VoxnikUiActivitiesSelectFilter({
  modus,
  filters = allActivityFilters,
}: Pick<FeedInput, 'modus' | 'filters'>) {
  return (
    <VoxnikUiTabs
      class="voxnik-ui-activities-select-filter"
      label={t('ACTIVITIES.ACTIVITIES')}
      tabs={filters}
      getTitle={filter => t(titles[filter])}
      value={filterInForce(modus, filters)}
      onChange={filter => void chooseFilter(modus, filter).catch(reportDialogFailure)}
    />
  );
}
