import { useEffect, useRef } from 'preact/hooks';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';

/** The record as it is now. The dialog closes when the record is gone, by whoever's doing. */
export function useLiveRecord<Item>(
  dialog: Pick<DialogHandle, 'cancel'>,
  initial: Item,
  current: Item | undefined,
): Item {
  const lastSeen = useRef(current);
  lastSeen.current = current ?? lastSeen.current;
  const isGone = !current && !!lastSeen.current;
  useEffect(() => void (isGone && dialog.cancel()), [isGone]);
  return lastSeen.current ?? initial;
}

export const useLiveList = (dialog: DialogHandle, list: List): List =>
  useLiveRecord(dialog, list, WorkspacesAndListsLiveCache().peekList({ id: list.id }));

export function useLiveWorkspace(dialog: DialogHandle, workspace: WorkspaceWithLists): WorkspaceWithLists {
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();
  return useLiveRecord(
    dialog,
    workspace,
    workspaces.find(({ id }) => id === workspace.id),
  );
}
