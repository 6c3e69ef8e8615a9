import type { ListMove } from '@/lists/navigation/ListRows';
import { apps } from '@/shared/constants/apps';
import { hasTodoTag, isDefaultFolder, isInbox } from '@/shared/todoTags';
import type { Scope } from '@/shell/Scope';
import {
  AuthenticationService,
  TodosNavigationService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';

/** The user's lists as the panel arranges them, and the two ways to rearrange them. */
export function createTodosNavigation(scope: Scope) {
  const voxnik = VoxnikStore();
  const session = AuthenticationService();
  const statistics = TodosNavigationService();
  statistics.start();
  scope.add(statistics.stop);

  const userId$ = scope.ComputedObservableValue([session.currentUser$], user => user?.id);

  const arrangement$ = scope.ComputedObservableValue(
    [WorkspacesAndListsLiveCache().workspacesWithSharedLists$, userId$],
    (workspaces, userId) => {
      const defaultFolder = workspaces
        .filter(workspace => !workspace.isSharedListsWorkspace)
        .find(workspace => userId !== undefined && isDefaultFolder(workspace, userId));
      const lists = defaultFolder?.lists ?? [];
      return {
        defaultFolder,
        inbox: lists.find(isInbox),
        defaultLists: lists.filter(list => !isInbox(list) && hasTodoTag(list, apps.todos.resourceTags.lists.list)),
        folders: workspaces.filter(workspace => workspace !== defaultFolder),
      };
    },
  );

  return {
    arrangement$,

    /** In the default folder, the Inbox always stays first. */
    moveList({ list, folderId, previous }: ListMove): Promise<unknown> {
      const { defaultFolder, inbox } = arrangement$.getValue();
      const beforeAnchorId = (previous ?? (folderId === defaultFolder?.id ? inbox : undefined))?.id ?? -1;
      return folderId === list.workspaceId
        ? voxnik.dispatch(voxnik.workspace({ id: folderId }).reorderLists({ toSortId: list.id, beforeAnchorId }))
        : voxnik.dispatch(voxnik.list(list).moveToWorkspace({ workspaceId: folderId, beforeAnchorId }));
    },

    orderFolders(folders: readonly { id: number }[]): Promise<unknown> {
      const { defaultFolder } = arrangement$.getValue();
      const ordered = defaultFolder ? [defaultFolder, ...folders] : folders;
      return session.updateUserSettings({ sortedWorkspaceIds: ordered.map(({ id }) => id) });
    },
  };
}
