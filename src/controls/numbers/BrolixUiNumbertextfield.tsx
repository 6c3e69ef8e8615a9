import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { EmptyValue } from '../values/EmptyValue';
import { TypedControl } from '../values/TypedControl';
import { formatNumber } from './formatNumber';
import { typedNumberValue } from './typedNumberValue';

export function BrolixUiNumbertextfield(props: DetailProps) {
  const { listEntry$, listElement, canEdit } = props;
  const number = parseFloat(String(valueOf(listEntry$.getValue(), listElement, 'number')));
  const text = formatNumber(
    listElement,
    listElement.elementData.format?.name === 'integer' ? Math.trunc(number) : number,
  );
  const title = text ? (
    <span class="voxnik-control-number-read-content">{text}</span>
  ) : (
    <EmptyValue canEdit={canEdit} invitation={t('CONTROLS.NUMBER.ENTER_A_NUMBER')} />
  );
  return (
    <TypedControl {...props} kind={typedNumberValue}>
      {opener => <VoxnikUiListRow {...opener} title={title} />}
    </TypedControl>
  );
}
