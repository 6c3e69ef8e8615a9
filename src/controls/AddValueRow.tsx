import { t } from '@/localization/t';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from './FieldType';
import './AddValueRow.css';

interface Props extends VoxnikUiListRowProps {
  field: DetailProps;
  fieldIcon: string;
  isEmpty: boolean;
}

/** The last row of a field with several values. While there are no values, it also shows the field's name and icon. */
export function AddValueRow({ field, fieldIcon, isEmpty, title, ...opener }: Props) {
  const emptyIcon = field.showElementIcon ? fieldIcon : undefined;
  const name = field.showElementName && field.listElement.name;
  if (field.canEdit)
    return (
      <VoxnikUiListRow
        {...opener}
        class="voxnik-control-add-row"
        icon={isEmpty ? emptyIcon : 'vx vx-add'}
        title={(isEmpty && name) || title}
      />
    );
  if (!isEmpty) return null;
  return (
    <VoxnikUiListRow
      class="voxnik-control-add-row"
      icon={emptyIcon}
      superTitle={name}
      title={t('DATE_FILTER_OPERATORS.EMPTY')}
    />
  );
}
