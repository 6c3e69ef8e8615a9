import { isEqual, uniqBy } from 'es-toolkit';
import { textTables$ } from '@/localization/textTables';
import { roleGrants, type PermissionName, type RoleId } from '@/shared/constants/roles';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { Identified } from '@/shared/records/base';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { isInbox } from '@/shared/todoTags';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import { ownAccesses$ } from '@/shell/ownAccesses';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { inUsersOrder, withSharedLists } from './arrangeWorkspaces';
import { calledWithOwner, nameWithOwner } from './calledWithOwner';
import { createCachedWorkspaces } from './createCachedWorkspaces';
import { createPublicLists } from './createPublicLists';

/** Callers may also pass a whole record, which contains these identifiers. */
type Find = Partial<Identified>;

const identifierOf = ({ id, uuid, shortId }: Find) => id ?? uuid ?? shortId;

function findIn<T extends Identified>(records: T[], find: Find): T | undefined {
  const key = (['id', 'uuid', 'shortId'] as const).find(key => find[key] != null);
  return key && records.find(record => record[key] === find[key]);
}

const listsOf = (workspaces: WorkspaceWithLists[]) => workspaces.flatMap(({ lists }) => lists);

export type LiveCache = ReturnType<typeof createLiveCache>;

/** The one source of the workspaces and lists that the user can see. Its records are never changed in place. */
export function createLiveCache(scope: Scope) {
  const voxnik = VoxnikStore();
  const { currentUser$ } = AuthenticationService();
  const { cached$, load, reset } = createCachedWorkspaces(scope);
  const published = createPublicLists();

  const order$ = new ObservableValue(currentUser$.getValue()?.settings.sortedWorkspaceIds);
  const owners$ = new ObservableValue<PublicUser[]>([]);
  const isLoading$ = new ObservableValue(false);
  const loadError$ = new ObservableValue<unknown>(null);

  const roleIds$ = scope.ComputedObservableValue([ownAccesses$()], accesses => {
    const ofWorkspaces = (accesses ?? []).filter(access => access.resourceType === 'Workspace');
    return new Map<number, RoleId>(ofWorkspaces.map(access => [access.resourceId, access.roleId]));
  });

  // Both are computed together, so that no observer of one reads an outdated version of the other. The text tables are
  // a source because names may depend on the language.
  const arranged$ = scope.ComputedObservableValue([cached$, order$, textTables$], (cached, order) => {
    const workspaces = inUsersOrder(cached ?? [], order);
    const shown = appConfig.getInContext('transformWorkspacesWithLists', { workspaces });
    const asShown = new Map(listsOf(shown).map(list => [list.uuid, list]));
    const all = workspaces.map(each => ({ ...each, lists: each.lists.map(list => asShown.get(list.uuid) ?? list) }));
    return { shown, all };
  });
  const allWorkspaces$ = scope.ComputedObservableValue([arranged$], ({ all }) => all);
  const workspaces$ = scope.ComputedObservableValue([arranged$], ({ shown }) => shown);

  /** Folders, and the Inboxes of others. */
  const calledWithOwner$ = scope.ComputedObservableValue([workspaces$, roleIds$], (workspaces, roleIds) => {
    if (!roleIds.size) return [];
    const userId = currentUser$.getValue()?.id;
    const inboxes = listsOf(workspaces).filter(list => isInbox(list) && list.created_by !== userId);
    return [...calledWithOwner(workspaces, userId, id => roleIds.has(id)), ...inboxes];
  });
  const titles$ = scope.ComputedObservableValue([calledWithOwner$, owners$], (places, owners) => {
    const ownerOf = (ownerId: number) => owners.find(({ id }) => id === ownerId)?.fullname;
    return new Map(places.map(({ uuid, name, created_by }) => [uuid, nameWithOwner(name, ownerOf(created_by))]));
  });
  const titleOf = ({ uuid, name }: { uuid?: string; name: string }): string => titles$.getValue().get(uuid!) ?? name;

  // The titles change with the workspaces and with the roles.
  const workspacesWithSharedLists$ = scope.ComputedObservableValue([titles$], () =>
    withSharedLists(workspaces$.getValue(), roleIds$.getValue(), titleOf, order$.getValue()),
  );

  const askedOwnerIds = new Set<number>();
  scope.add(
    calledWithOwner$.stream(places => {
      for (const { created_by } of places) {
        if (askedOwnerIds.has(created_by)) continue;
        askedOwnerIds.add(created_by);
        voxnik
          .user({ id: created_by })
          .load()
          .then(
            owner => owners$.setValue([...owners$.getValue(), owner]),
            () => askedOwnerIds.delete(created_by),
          );
      }
    }),
  );
  scope.add(
    voxnik.users().subscribe(known => {
      const owners = owners$.getValue().map(owner => known.find(({ id }) => id === owner.id) ?? owner);
      if (!isEqual(owners, owners$.getValue())) owners$.setValue(owners);
    }),
  );

  scope.add(cached$.onChange(cached => cached && loadError$.setValue(null)));
  const beginLoading = scope.newestOnly();
  async function fill() {
    const isNewest = beginLoading();
    isLoading$.setValue(true);
    const roles = new Promise(resolve => ObservableValue.when(ownAccesses$(), resolve));
    await Promise.all([load().catch(error => isNewest() && loadError$.setValue(error)), roles]);
    if (isNewest()) isLoading$.setValue(false);
  }

  const retry = async () => void (loadError$.getValue() && (await fill()));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && retry()));

  scope.add(
    currentUser$.onChange((user, former) => {
      const order = user?.settings.sortedWorkspaceIds;
      if (!isEqual(order, order$.getValue())) order$.setValue(order);
      if (user?.id === former?.id) return;
      reset();
      published.reset();
      void fill();
    }),
  );
  void fill();

  async function getWorkspacesWithLists() {
    await load();
    return arranged$.getValue().shown;
  }

  /** Also finds lists that the flavour hides. */
  const peekList = (find: Find): List | undefined => findIn(listsOf(arranged$.getValue().all), find);

  /** Rejects when the server is asked and refuses. */
  async function getList(find: Find, { loadIfNotInCache = true, forceReload = false } = {}): Promise<List | undefined> {
    const allId = identifierOf(find);
    if (allId == null) return undefined;
    if (forceReload) return published.loadList(allId);
    await load();
    const own = peekList(find);
    return own || !loadIfNotInCache ? own : (findIn(published.lists(), find) ?? published.loadList(allId));
  }

  return {
    /** In the user's order, as the flavour shows them. */
    workspaces$,
    allWorkspaces$,
    /** For the navigation: lists of workspaces in which the user has no role stand in one workspace with the id -1. */
    workspacesWithSharedLists$,
    isLoading$: isLoading$.readOnly(),
    /** Why there are no workspaces to show; null when all is well. */
    loadError$: loadError$.readOnly(),
    retry,
    /** What a folder or a list is called among others. Read in markup, it follows that. */
    titleOf,
    onChange: (callback: () => void) => workspaces$.onChange(() => callback()),
    getWorkspacesWithLists,
    getList,
    /** What the cache holds right now. Read in markup, it follows the list. */
    peekList,

    async getLists({ includePublicLists = false } = {}): Promise<List[]> {
      const lists = listsOf(await getWorkspacesWithLists());
      return includePublicLists ? uniqBy([...lists, ...published.lists()], list => list.uuid) : lists;
    },

    async getWorkspace(find: Find, { loadIfNotInCache = true } = {}): Promise<WorkspaceWithLists | undefined> {
      const known = findIn([...(await getWorkspacesWithLists()), ...published.workspaces()], find);
      const allId = identifierOf(find);
      if (known || !loadIfNotInCache || allId == null) return known;
      return published.loadWorkspace(allId).catch(() => undefined);
    },

    async deprecateList(find: Find) {
      const list = await getList(find);
      if (!list) throw VoxnikErrorCodes.NOT_FOUND;
      return voxnik.dispatch(voxnik.list(list).deprecate());
    },

    /** While no role is known, it gives all workspaces. */
    getWorkspacesWithPermissions({ permissions }: { permissions: readonly PermissionName[] }): WorkspaceWithLists[] {
      const roleIds = roleIds$.getValue();
      return workspaces$.getValue().filter(({ id }) => {
        const roleId = roleIds.get(id);
        return roleId ? permissions.every(name => roleGrants(roleId, name)) : !roleIds.size;
      });
    },
  };
}
