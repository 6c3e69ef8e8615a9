import { t } from '@/localization/t';
import { liveLabels } from '@/shared/fields/liveLabels';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';
import { IdChoice } from '../IdChoice';
import { LabelChip } from './LabelChip';

export function BrolixUiCategoriesSetValue(props: SetValueProps<number[]>) {
  const labels = liveLabels(props.listElement);
  if (labels.length === 0)
    return <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />;
  const options = labels.map(label => ({ id: label.id, name: <LabelChip label={label} /> }));
  const inOrder = (ids: number[]) => labels.map(({ id }) => id).filter(id => ids.includes(id));
  return <IdChoice {...props} options={options} onChange={ids => props.onChange(inOrder(ids))} />;
}
