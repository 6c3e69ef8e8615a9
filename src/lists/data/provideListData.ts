import type { Scope } from '@/shell/Scope';
import {
  ListModelService,
  VoxnikRecentListsService,
  WorkspaceModelService,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { createListModel } from './createListModel';
import { createLiveCache } from './createLiveCache';
import { createRecentLists } from './createRecentLists';
import { createWorkspaceModel } from './createWorkspaceModel';

export function provideListData(scope: Scope): void {
  ListModelService.provide(createListModel);
  WorkspaceModelService.provide(createWorkspaceModel);
  WorkspacesAndListsLiveCache.provide(() => createLiveCache(scope));
  VoxnikRecentListsService.provide(() => createRecentLists(scope));
}
