import type { ComponentChildren } from 'preact';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { CreateListDialog } from '../listDialogs';
import { openNewList } from './openNewList';

interface Props {
  workspace: WorkspaceWithLists;
  children(toggle: ToggleProps): ComponentChildren;
}

/** Leads to a new list in this folder, and opens it. */
export const ChooseListToggle = ({ workspace, children }: Props) => (
  <DialogToggle open={() => CreateListDialog({ workspace })} onResult={openNewList}>
    {children}
  </DialogToggle>
);
