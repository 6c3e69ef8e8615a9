import { t } from '@/localization/t';
import type { FilterCounts } from './groupListEntriesByElement';

/** Tells how much the filter shows, such as "3 of 4 Groups shown". If it hides nothing, nothing is drawn. */
export function VoxnikWikiFilterBadge({ counts, name = '' }: { counts: FilterCounts | undefined; name?: string }) {
  if (!counts || counts.total === counts.filtered) return null;
  const shown = { itemCount: counts.total, filteredItemCount: counts.filtered, itemName: name };
  return <div class="voxnik-wiki-view__filter-badge">{t('FILTERS.FILTERS_POPUP.FILTERED_INFO', shown).trim()}</div>;
}
