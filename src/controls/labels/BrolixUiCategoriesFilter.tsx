import { xor } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { liveLabels } from '@/shared/fields/liveLabels';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { FilterControlProps } from '../FieldType';
import { idsIn } from '../filter/idsIn';

const defaultVisibleCategoriesCount = 5;

export function BrolixUiCategoriesFilter({ element, values, onChange }: FilterControlProps) {
  const [showsAll, setShowsAll] = useState(false);
  const labels = liveLabels(element);
  const chosen = idsIn(values.filterCategories).filter(id => labels.some(label => label.id === id));
  if (labels.length === 0)
    return <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />;

  const chips = labels.slice(0, showsAll ? undefined : defaultVisibleCategoriesCount).map(({ id, name, colorHex }) => (
    <button
      key={id}
      type="button"
      class="voxnik-filter-label"
      style={{ '--label': colorHex }}
      aria-pressed={chosen.includes(id)}
      onClick={() => onChange({ filterCategories: xor(chosen, [id]) })}
    >
      <span class="voxnik-filter-label__mark">{chosen.includes(id) && <Icon name="vx vx-check-ios" />}</span>
      <span class="voxnik-one-line-ellipsis">{name}</span>
    </button>
  ));
  return (
    <>
      <VoxnikUiListRow containsBadges title={chips} />
      {labels.length > defaultVisibleCategoriesCount && (
        <VoxnikUiListRow
          kind="action"
          title={t(showsAll ? 'CONTROLS.CATEGORIES.SHOW_LESS' : 'CONTROLS.CATEGORIES.SHOW_MORE')}
          onClick={() => setShowsAll(!showsAll)}
        />
      )}
    </>
  );
}
