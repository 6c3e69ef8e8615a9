import { t } from '@/localization/t';
import { liveLabels } from '@/shared/fields/liveLabels';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';
import { LabelChip } from './LabelChip';

export function BrolixUiCategoriesSetValue({ listElement, value, onChange }: SetValueProps<number[]>) {
  const labels = liveLabels(listElement);
  if (labels.length === 0)
    return <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />;

  function toggle(toggled: number) {
    const others = listElement.elementData.multiple === false ? [] : value.filter(id => id !== toggled);
    const chosen = value.includes(toggled) ? others : [...others, toggled];
    onChange(labels.map(({ id }) => id).filter(id => chosen.includes(id)));
  }
  return labels.map(label => (
    <VoxnikUiListRow
      key={label.id}
      title={<LabelChip label={label} />}
      checked={value.includes(label.id)}
      onClick={() => toggle(label.id)}
    />
  ));
}
