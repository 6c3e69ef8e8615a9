import { formatSettings } from '@/localization/formatSettings';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { Element } from '@/shared/records/element';
import { liveLabels } from '@/shared/fields/liveLabels';
import { valueOf } from '@/shared/records/entry';
import { getDisplayStringForHierarchyValue } from '@/shared/text/outlineNumbers';
import { t } from '@/localization/t';
import { Icon } from '@/ui/icons/Icon';
import type { CardValueProps } from '../FieldType';
import { LabelChip } from '../labels/LabelChip';
import { CardText } from './CardText';

const numberText = (listElement: Element, number: number | string | null | undefined) =>
  getFormattedNumberText({ listElement, number, decimalFormat: formatSettings().decimalFormat });

export const LinkCardValue = (props: CardValueProps) => (
  <CardText {...props} text={valueOf(props.listEntry, props.listElement, 'link')} />
);

export const NumberCardValue = (props: CardValueProps) => (
  <CardText {...props} text={numberText(props.listElement, valueOf(props.listEntry, props.listElement, 'number'))} />
);

export function FormulaCardValue(props: CardValueProps) {
  const { listEntry, listElement } = props;
  const error = valueOf(listEntry, listElement, 'valueErrorMessage');
  return <CardText {...props} text={error || numberText(listElement, valueOf(listEntry, listElement, 'value'))} />;
}

export function HierarchyCardValue(props: CardValueProps) {
  const value = String(valueOf(props.listEntry, props.listElement, 'value'));
  return <CardText {...props} text={getDisplayStringForHierarchyValue(value)} />;
}

export function CheckboxCardValue({ listEntry, listElement, class: className }: CardValueProps) {
  const isChecked = valueOf(listEntry, listElement, 'checked') === true;
  return (
    <span class={className} title={listElement.name}>
      <Icon
        name={isChecked ? 'vx vx-box-main-checked' : 'vx vx-box-main'}
        label={`${listElement.name}: ${t(isChecked ? 'BUTTONS.YES' : 'BUTTONS.NO')}`}
      />
      <span class="voxnik-one-line-ellipsis" aria-hidden>
        {listElement.name}
      </span>
    </span>
  );
}

export function CategoriesCardValue({ listEntry, listElement, class: className }: CardValueProps) {
  const all = liveLabels(listElement);
  const labels = valueOf(listEntry, listElement, 'categories')!.flatMap(id => all.find(label => label.id === id) ?? []);
  if (labels.length === 0) return null;
  return (
    <span class={className} title={listElement.name}>
      {labels.map(label => (
        <LabelChip key={label.id} label={label} />
      ))}
    </span>
  );
}
