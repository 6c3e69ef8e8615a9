import { useDialogToggle, type DialogToggleOptions } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

export function OpenerRow<Result>({ label, ...options }: DialogToggleOptions<Result> & { label: string }) {
  return <VoxnikUiListRow kind="action" title={label} {...useDialogToggle(options).props} />;
}
