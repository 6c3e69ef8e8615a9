import type { Scope } from '@/shell/Scope';
import { VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createLiveCache } from './createLiveCache';
import { createRecentLists } from './createRecentLists';

export function provideListData(scope: Scope): void {
  WorkspacesAndListsLiveCache.provide(() => createLiveCache(scope));
  VoxnikRecentListsService.provide(() => createRecentLists(scope));
}
