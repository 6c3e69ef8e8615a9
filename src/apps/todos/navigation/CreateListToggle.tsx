import type { ComponentChildren } from 'preact';
import { goToListState } from '@/platform/url/routeTargets';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device';
import { ListCreationDialogs } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';

interface Props {
  workspace: WorkspaceWithLists | undefined;
  showWorkspaces?: boolean;
  opensNewList?: boolean;
  children(toggle: ToggleProps): ComponentChildren;
}

/** A phone stays on its home screen, where the new list appears. */
function openNewList({ shortId, name }: List) {
  if (!voxnikIsOnMobilePhone) void goToListState({ listShortId: shortId, listName: name });
}

export function CreateListToggle({ children, opensNewList, ...params }: Props) {
  return (
    <DialogToggle
      open={() => ListCreationDialogs().CreateListDialog(params)}
      onResult={list => opensNewList && openNewList(list)}
    >
      {children}
    </DialogToggle>
  );
}
