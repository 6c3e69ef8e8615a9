import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { mayInList } from '@/ui/permissions/mayInList';
import { mayInWorkspace } from '../workspaces/mayInWorkspace';

const mayReorder = (folderId: number) => mayInWorkspace({ id: folderId }, 'reorderListsInWorkspace');
const mayLeave = (list: List) =>
  appConfig.get('canListBeMoved')({ list }) && mayInList(list, 'moveListToAnotherWorkspace');

/** Whether there is any place to which a list can be dragged. One that is shown without its folder stays there. */
export const mayDragList = (list: List, folderId: number): boolean =>
  !list.isBuilding && folderId === list.workspaceId && (mayReorder(folderId) || mayLeave(list));

/** Whether a list can be dropped among those of the folder, its own one or another. */
export const mayPlaceList = (list: List, folderId: number): boolean =>
  folderId === list.workspaceId
    ? mayReorder(folderId)
    : mayLeave(list) && mayInWorkspace({ id: folderId }, 'createListsInWorkspace');
