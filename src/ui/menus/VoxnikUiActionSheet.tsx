import type { ComponentChildren } from 'preact';
import { useObservable } from '@/shell/useController';
import { useDialogToggle, type DialogToggleOptions, type Toggle, type ToggleProps } from '../dialogs/useDialogToggle';
import { ActionSheetDialog, type ActionSheetRows } from './ActionSheetDialog';

export interface VoxnikUiActionSheetProps extends Omit<DialogToggleOptions<void>, 'open' | 'onResult'> {
  /** The menu's spoken name. */
  title: string;
  /** Rendered again with their owner, but inside `DialogHost`, where the owner's contexts are missing. */
  rows: ActionSheetRows;
  children(props: ToggleProps, toggle: Toggle): ComponentChildren;
}

/** `<VoxnikUiActionSheet title="…" rows={() => <VoxnikUiListRow … />}>{toggle => <Button {...toggle} />}</…>` */
export function VoxnikUiActionSheet({ rows, children, windowClassNames = [], ...options }: VoxnikUiActionSheetProps) {
  const rows$ = useObservable(rows);
  const toggle = useDialogToggle({
    ...options,
    isMenu: true,
    windowClassNames: ['voxnik-ui-action-sheet-window', ...windowClassNames],
    open: () => ActionSheetDialog(() => rows$.getValue()()),
  });
  return <>{children(toggle.props, toggle)}</>;
}
