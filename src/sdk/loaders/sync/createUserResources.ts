import { xor } from 'es-toolkit';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { UserChangeTimes } from '@/shared/requests/accountRequests';
import type { Engine } from '../../core/engine/Engine';
import { ownAccessKey } from '../../core/resources/tables';
import { workspacesWithLists } from '../../core/resources/workspacesWithLists';
import { oneAtATime } from '../../core/engine/oneAtATime';

type Kind = keyof UserChangeTimes;

export type UserResources = ReturnType<typeof createUserResources>;

/** Keeps the user's accesses, workspaces, lists, personal views and tags level with the server. */
export function createUserResources(host: Engine) {
  const { rest, refresh, write, data, serverData } = host;

  /** A run that had to wait may find the user gone. */
  function assertSignedIn() {
    if (!serverData.accessToken.get()) throw VoxnikErrorCodes.NO_SESSION;
  }

  const workspaces = oneAtATime(async () => {
    assertSignedIn();
    await refresh(
      [serverData.workspaces, serverData.lists],
      () => rest('GET users/me/workspacesWithLists'),
      workspacesWithLists => host.merges.onWorkspacesWithListsArrived({ workspacesWithLists }),
    );
  });

  const accesses = oneAtATime(() =>
    refresh(
      [serverData.accesses],
      () => rest('GET users/me/sync-accesses'),
      answer => write(draft => draft.accesses.replace(answer)),
    ),
  );

  const refreshViews = () =>
    refresh(
      [serverData.userViews],
      () => rest('GET users/me/views'),
      views => write(draft => draft.userViews.replace(views)),
    );

  const refreshTags = () =>
    refresh(
      [serverData.userTags, serverData.userTagAssignments],
      () => rest('GET users/me/tags-and-assignments'),
      ({ tags, tagAssignments }) =>
        write(draft => {
          draft.userTags.replace(tags);
          draft.userTagAssignments.replace(tagAssignments);
        }),
    );

  /** If the accesses have changed, the user may see other lists, so these are fetched too. */
  async function syncAccesses() {
    const before = serverData.accesses.all().map(ownAccessKey);
    const after = await accesses.afresh();
    if (xor(before, after.map(ownAccessKey)).length) workspaces.afresh().catch(() => {});
    return after;
  }

  /** The server's times are remembered, not read off the records: those would not show that one has been removed. */
  const all = oneAtATime(async () => {
    assertSignedIn();
    const times = await host.askForChangeTimes();
    const assertSession = host.guardSession();
    host.emit({ name: 'legacyEvent', args: ['voxnik-notifications-updated-at', times.notifications] });

    const known = serverData.resourcesUpdatedAt.get();
    const hasChanged = (kinds: Kind[]) => kinds.some(kind => (times[kind] ?? null) !== (known?.[kind] ?? null));
    async function update(kinds: Kind[], fetch: () => Promise<unknown>) {
      if (!hasChanged(kinds)) return;
      await fetch();
      assertSession();
      const reached = Object.fromEntries(kinds.map(kind => [kind, times[kind] ?? null]));
      await write(draft => draft.resourcesUpdatedAt.set({ ...draft.resourcesUpdatedAt.get(), ...reached }));
    }

    await Promise.all([
      update(['accesses'], hasChanged(['workspaces', 'lists']) ? accesses.afresh : syncAccesses),
      update(['workspaces', 'lists'], workspaces.afresh),
      update(['userViews'], refreshViews),
      update(['userTags', 'userTagAssignments'], refreshTags),
    ]);
  });

  return {
    /** Fetches the kinds that have changed since the last time. Two runs at once would make each other ask again. */
    syncAll: all.afresh,
    syncAccesses,
    /** Callers share the request that is on its way. */
    syncWorkspacesWithLists: workspaces.join,
    /** Asks the server only right after a sign-in: a screen that knew the lists alone would arrange them twice. */
    async getAccesses() {
      if (!serverData.accesses.isKnown && serverData.accessToken.get()) await accesses.join();
      return data.accesses.all();
    },
    /** Asks the server only while there are none. */
    async getWorkspacesWithLists() {
      if (!serverData.workspaces.isKnown || !serverData.workspaces.size) await workspaces.join();
      return workspacesWithLists(data);
    },
  };
}
