import type { ComponentChildren } from 'preact';
import { CreateListDialog } from '@/lists/listDialogs';
import { goToListState } from '@/platform/url/routeTargets';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { revealList } from './revealList';

interface Props {
  workspace: WorkspaceWithLists | undefined;
  showWorkspaces?: boolean;
  opensNewList?: boolean;
  children(toggle: ToggleProps): ComponentChildren;
}

export function CreateListToggle({ children, opensNewList, ...params }: Props) {
  function show(list: List) {
    // A phone stays on its home screen.
    if (opensNewList && !voxnikIsOnMobilePhone) void goToListState({ listShortId: list.shortId, listName: list.name });
    return revealList(list);
  }

  return (
    <DialogToggle open={() => CreateListDialog(params)} onResult={show}>
      {children}
    </DialogToggle>
  );
}
