import { t } from '@/localization/t';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';

export function BrolixUiTextfieldSetValue(props: SetValueProps<string> & { placeholder?: string }) {
  const { label, value, onChange, autofocus, placeholder = t('CONTROLS.TEXTFIELD.ENTER_A_TEXT') } = props;
  return (
    <VoxnikUiListRow
      multiline
      title={<VoxnikUiDynamicInput keepsBlanks aria-label={label} {...{ placeholder, value, onChange, autofocus }} />}
    />
  );
}
