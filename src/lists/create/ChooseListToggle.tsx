import type { ComponentChildren } from 'preact';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { ChooseHowToCreateListDialog } from '../listDialogs';

interface Props {
  workspace: WorkspaceWithLists;
  children(toggle: ToggleProps): ComponentChildren;
}

/** Leads to a new list in this folder, and opens it. */
export const ChooseListToggle = ({ workspace, children }: Props) => (
  <DialogToggle open={() => ChooseHowToCreateListDialog({ workspace })}>{children}</DialogToggle>
);
