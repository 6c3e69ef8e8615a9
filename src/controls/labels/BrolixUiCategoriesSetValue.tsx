import { t } from '@/localization/t';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';
import { IdChoice } from '../IdChoice';

export function BrolixUiCategoriesSetValue(props: SetValueProps<number[]>) {
  const labels = props.listElement.elementData.predefinedCategories ?? [];
  if (labels.length === 0)
    return <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />;
  return <IdChoice {...props} options={labels} />;
}
