import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { formatNumber } from '../numbers/formatNumber';

export function BrolixUiFormula({ listEntry$, listElement }: DetailProps) {
  const entry = listEntry$.getValue();
  const result = formatNumber(listElement, valueOf(entry, listElement, 'value'));
  const error = valueOf(entry, listElement, 'valueErrorMessage') || (!result && t('CONTROLS.FORMULA.NO_RESULT'));
  return (
    <VoxnikUiListRow class="voxnik-control" kind={error ? 'error' : undefined} title={error || result} multiline />
  );
}
