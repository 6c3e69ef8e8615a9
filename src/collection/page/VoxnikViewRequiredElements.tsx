import { fieldTypes } from '@/controls/fieldTypes';
import { t } from '@/localization/t';
import type { ElementCategoryName } from '@/shared/records/element';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

/** Stands in place of a view until the list has fields of these types. */
export function VoxnikViewRequiredElements({ missing }: { missing: ElementCategoryName[] }) {
  return (
    <VoxnikUiList class="voxnik-list-page__notice voxnik-panel">
      <VoxnikUiListRow kind="information" title={t('VIEW_REQUIRES_ELEMENTS')} />
      {missing.map(name => (
        <VoxnikUiListRow
          key={name}
          icon={fieldTypes[name].icon}
          title={t(`ELEMENTCATEGORIES.${name.toUpperCase() as Uppercase<typeof name>}`)}
        />
      ))}
    </VoxnikUiList>
  );
}
