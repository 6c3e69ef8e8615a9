import { t } from '@/localization/t';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';

export function BrolixUiTextfieldSetValue({ label, value, onChange }: SetValueProps<string>) {
  const placeholder = t('CONTROLS.TEXTFIELD.ENTER_A_TEXT');
  return (
    <VoxnikUiListRow
      multiline
      title={<VoxnikUiDynamicInput aria-label={label} {...{ placeholder, value, onChange }} />}
    />
  );
}
