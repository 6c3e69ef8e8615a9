import { t } from '@/localization/t';
import type { FilterCounts } from './groupListEntriesByElement';

/** How much of something the filter has left, such as "3 of 4 Groups shown". Nothing while that is all of it. */
export function VoxnikWikiFilterBadge({ counts, name = '' }: { counts: FilterCounts | undefined; name?: string }) {
  if (!counts || counts.total === counts.filtered) return null;
  const shown = { itemCount: counts.total, filteredItemCount: counts.filtered, itemName: name };
  return <div class="voxnik-wiki-view__filter-badge">{t('FILTERS.FILTERS_POPUP.FILTERED_INFO', shown).trim()}</div>;
}
