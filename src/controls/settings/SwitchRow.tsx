import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

interface Props {
  title: string;
  /** Undefined if the setting was never changed, which counts as off. */
  value: unknown;
  onChange(isOn: boolean): void;
  disabled?: boolean;
}

export const SwitchRow = ({ title, value, onChange, disabled }: Props) => (
  <VoxnikUiListRow
    tag="label"
    multiline
    title={title}
    disabled={disabled}
    right={<VoxnikUiSwitch value={!!value} disabled={disabled} onChange={onChange} />}
  />
);
