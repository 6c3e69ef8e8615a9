import { isEqual } from 'es-toolkit';
import { accessTypes } from '@/shared/constants/resources';
import type { Access, OwnAccess } from '@/shared/records/access';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { Change } from '../core/change';
import { userChanges } from '../core/changeTimes';
import { type Context, perServer } from '../core/Context';
import { event } from '../core/event';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { pushList } from '../lists/pushList';
import { lists, workspaces } from '../lists/tables';
import { askToSync, checkRooms, pushToUsers } from '../live/pushes';
import { accessesOf, listsOf } from './rights';

/** A person has gained or lost sight of lists: by sharing, but also by their creation, move, trashing or deletion. */
export const reachChanged = event<{ userId: number; gained: List[]; lost: List[] }>();

/** All that a person reaches. A list that was shared alone brings its workspace along, with no role in it. */
export function reachOf(c: Context, userId: number): { workspaces: WorkspaceWithLists[]; accesses: OwnAccess[] } {
  const held = accessesOf(c, userId);
  const reached = listsOf(c, userId).map(list => listAsSeenBy(c, userId, list));
  const id = [...held, ...reached].flatMap(each => each.workspaceId ?? []);
  const found = workspaces(c).all({ id, deprecated_at: null });

  const inWorkspace = new Map(held.map(access => [access.workspaceId, access]));
  const inList = new Map(held.map(access => [access.listId, access]));
  const summary = (resourceType: OwnAccess['resourceType'], resourceId: number, access?: Access) =>
    access ? { resourceType, resourceId, roleId: access.roleId, updated_at: access.updated_at } : [];
  return {
    workspaces: found.map(each => ({ ...each, lists: reached.filter(list => list.workspaceId === each.id) })),
    accesses: [
      ...found.flatMap(each => summary(accessTypes.WORKSPACE, each.id, inWorkspace.get(each.id))),
      ...reached.flatMap(list =>
        summary(accessTypes.LIST, list.id, inList.get(list.id) ?? inWorkspace.get(list.workspaceId)),
      ),
      ...held.flatMap(access =>
        access.organizationId === null ? [] : summary(accessTypes.ORGANIZATION, access.organizationId, access),
      ),
    ],
  };
}

type Reach = ReturnType<typeof reachOf>;

function missingIn<Item extends { id: number }>(others: Item[], items: Item[]): Item[] {
  const ids = new Set(others.map(other => other.id));
  return items.filter(item => !ids.has(item.id));
}

/** Undefined when a person keeps all that they had, with the same roles. */
function differenceFor(c: Context, userId: number, before: Reach, after: Reach) {
  const [listsBefore = [], listsAfter = []] = [before, after].map(reach => reach.workspaces.flatMap(w => w.lists));
  const workspacesGained = missingIn(before.workspaces, after.workspaces);
  const workspacesLost = missingIn(after.workspaces, before.workspaces);
  const hasSameRoles = JSON.stringify(before.accesses) === JSON.stringify(after.accesses);
  if (hasSameRoles && !workspacesGained.length && !workspacesLost.length) return undefined;

  const former = new Map(listsBefore.map(list => [list.id, list]));
  return {
    userId,
    workspacesGained,
    workspacesLost,
    gained: missingIn(listsBefore, listsAfter),
    lost: missingIn(listsAfter, listsBefore).map(list => lists(c).find(list.id) ?? list),
    /** Moved, or with more or less to see for another role. */
    changed: listsAfter.filter(({ id, workspaceId, settings }) => {
      const known = former.get(id);
      return known && (known.workspaceId !== workspaceId || !isEqual(known.settings, settings));
    }),
  };
}

type Difference = NonNullable<ReturnType<typeof differenceFor>>;

/** Each record with all whom it concerns: a group of hundreds gains a folder by one push for each of its lists. */
function concerned<Item extends { id: number }>(differences: Difference[], itemsOf: (each: Difference) => Item[]) {
  const found = new Map<number, { item: Item; userIds: number[] }>();
  for (const each of differences) {
    for (const item of itemsOf(each)) {
      const known = found.get(item.id);
      if (known) known.userIds.push(each.userId);
      else found.set(item.id, { item, userIds: [each.userId] });
    }
  }
  return found.values();
}

function announce(c: Change, differences: Difference[]) {
  if (!differences.length) return;
  const pushWorkspaces = (action: 'create' | 'delete', key: 'workspacesGained' | 'workspacesLost') => {
    for (const { item, userIds } of concerned(differences, each => each[key])) {
      const { lists: _, ...known } = item;
      const data = workspaces(c).find(known.id) ?? known;
      pushToUsers(c, userIds, { modelName: 'workspace', action, data, workspaceIdentifier: data.id });
    }
  };
  const pushLists = (action: 'create' | 'update' | 'delete', key: 'gained' | 'changed' | 'lost') => {
    for (const { item, userIds } of concerned(differences, each => each[key]))
      pushList(c, userIds, action, lists(c).find(item.id) ?? item);
  };
  pushWorkspaces('create', 'workspacesGained');
  pushLists('create', 'gained');
  // Devices drop a lost workspace with its lists. So they must first hear of lists that have moved out of it.
  pushLists('update', 'changed');
  pushLists('delete', 'lost');
  pushWorkspaces('delete', 'workspacesLost');

  const userIds = differences.map(({ userId }) => userId);
  for (const kind of ['accesses', 'workspaces', 'lists'] as const) userChanges.mark(c, userIds, kind);
  askToSync(c, userIds, { messagetype: 'sync', modelName: 'accesses' });
  for (const { userId, gained, lost } of differences)
    if (gained.length || lost.length) reachChanged.emit(c, { userId, gained, lost });
}

/** Whose reach a change that is being made compares. */
const compared = perServer(() => new Set<number>());

/**
 * Does `work`, and tells each of these people what they have gained and lost by it. Where that makes several such changes,
 * they are told of all at once: comparing takes time by the number of their lists.
 */
export function changingReach<Result>(c: Change, userIds: Iterable<number>, work: () => Result): Result {
  const before = [...new Set(userIds)]
    .filter(userId => !compared(c).has(userId))
    .map(userId => ({ userId, reach: reachOf(c, userId) }));
  for (const { userId } of before) compared(c).add(userId);
  checkRooms(c);
  let result: Result;
  try {
    result = work();
  } finally {
    for (const { userId } of before) compared(c).delete(userId);
  }
  announce(
    c,
    before.flatMap(({ userId, reach }) => differenceFor(c, userId, reach, reachOf(c, userId)) ?? []),
  );
  return result;
}
