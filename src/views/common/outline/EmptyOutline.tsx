import { t } from '@/localization/t';
import { CollectionService } from '@/shell/services';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';

/** Says why an outline has no rows. */
export const EmptyOutline = () =>
  CollectionService().getFilter()?.getTotal() ? (
    <ContentPlaceholder icon="vx vx-filter" title={t('FILTERS.NO_MATCH')} />
  ) : (
    <ContentPlaceholder icon="vx vx-unconnected-items4" title={t('HIERARCHY_VIEW.NO_CONNECTED_ENTRIES')} />
  );
