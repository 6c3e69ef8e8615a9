import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';

interface Props extends VoxnikUiListRowProps {
  isOn: boolean;
  save(willBeOn: boolean): Promise<unknown>;
}

/**
 * A switch that shows the server's value, so it only moves once the server has answered. A failure is told in a toast.
 */
export function SwitchRow({ isOn, save, disabled, ...row }: Props) {
  async function change(willBeOn: boolean) {
    requireConnection();
    await save(willBeOn);
  }
  return (
    <VoxnikUiListRow
      tag="label"
      kind="selectable"
      multiline
      disabled={disabled}
      {...row}
      right={
        <VoxnikUiSwitch
          value={isOn}
          disabled={disabled}
          onChange={willBeOn => void change(willBeOn).catch(reportDialogFailure)}
        />
      }
    />
  );
}
