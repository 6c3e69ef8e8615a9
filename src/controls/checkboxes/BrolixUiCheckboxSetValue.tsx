import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';

export const BrolixUiCheckboxSetValue = ({ listElement, value, onChange }: SetValueProps<boolean>) => (
  <VoxnikUiListRow
    tag="label"
    kind="selectable"
    left={<VoxnikUiCheckbox value={value} onChange={onChange} />}
    title={listElement.name}
  />
);
