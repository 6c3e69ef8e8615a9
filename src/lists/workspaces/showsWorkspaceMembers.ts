import { listVisibilityTypes } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { mayInWorkspace } from './mayInWorkspace';

export const isVisibleInWorkspace = (list: List): boolean =>
  list.visibility === listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS;

/** The list is open to its workspace, and the user may see who is in that. */
export const showsWorkspaceMembers = (list: List): boolean =>
  isVisibleInWorkspace(list) && mayInWorkspace({ id: list.workspaceId }, 'getWorkspaceAccesses');
