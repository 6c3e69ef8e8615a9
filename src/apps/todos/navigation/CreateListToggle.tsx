import type { ComponentChildren } from 'preact';
import { CreateListDialog } from '@/lists/listDialogs';
import { goToListState } from '@/platform/url/routeTargets';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { awaitField } from '@/shell/input/awaitField';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { revealList } from './revealList';

interface Props {
  workspace: WorkspaceWithLists | undefined;
  showWorkspaces?: boolean;
  opensNewList?: boolean;
  children(toggle: ToggleProps): ComponentChildren;
}

function openNewList({ id, shortId, name }: List) {
  // The new list's add line gets the focus, except on touch devices, where the keyboard would cover half of the list.
  const addLine = voxnikIsOnMobile
    ? undefined
    : awaitField(`.voxnik-add-item-control[list-id="${id}"] [contenteditable]`);
  goToListState({ listShortId: shortId, listName: name })
    .then(() => addLine?.hasCome())
    .catch(() => {})
    .finally(() => addLine?.end());
}

export function CreateListToggle({ children, opensNewList, ...params }: Props) {
  function show(list: List) {
    // A phone stays on its home screen.
    if (opensNewList && !voxnikIsOnMobilePhone) openNewList(list);
    return revealList(list);
  }

  return (
    <DialogToggle open={() => CreateListDialog(params)} onResult={show}>
      {children}
    </DialogToggle>
  );
}
