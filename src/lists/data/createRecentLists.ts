import { uniq } from 'es-toolkit';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';

const limit = 10;

export type RecentLists = ReturnType<typeof createRecentLists>;

/** The lists that the user opened last, on any device. The user's settings are their only record. */
export function createRecentLists(scope: Scope) {
  const voxnik = VoxnikStore();
  const cache = WorkspacesAndListsLiveCache();
  const { currentUser$ } = AuthenticationService();

  const storedShortIds = () => currentUser$.getValue()?.settings.recentListShortIds ?? [];
  const listsOf = (shortIds: string[]) =>
    uniq(shortIds)
      .flatMap(shortId => cache.peekList({ shortId }) ?? [])
      .slice(0, limit);

  /** Leaves out the lists that are gone. Nobody has asked for this write, so nobody is told of its failure. */
  async function store(first: string[]): Promise<void> {
    try {
      await cache.getWorkspacesWithLists();
      const stored = storedShortIds();
      const recentListShortIds = listsOf([...first, ...stored]).map(list => list.shortId);
      if (!currentUser$.getValue() || recentListShortIds.join() === stored.join()) return;
      await voxnik.dispatch(voxnik.currentUser().updateSettings({ recentListShortIds }), { failSilently: true });
    } catch (error) {
      console.warn(error);
    }
  }

  return {
    /** Read in markup, it follows the settings and the lists. */
    getRecentLists: (): List[] => listsOf(storedShortIds()),
    /** With fewer lists than this, all of them are in sight anyway. */
    getMinNumberOfLists: () => 6,
    setMostRecentList: ({ list }: { list: List }) => store([list.shortId]),
    onChange: (callback: () => void) =>
      scope.add(ObservableValue.onChange([currentUser$, cache.allWorkspaces$], () => callback())),
  };
}
