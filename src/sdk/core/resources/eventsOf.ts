/*
 * Turns the record changes of one step into the events that screens receive. `eventsOf` groups the
 * changes by table and scope, then hands each group to that table's row in `publishers`. Some rows
 * describe the changes themselves, sorted by `kindOf` into added, changed and removed; others send
 * the collection or value as it now stands in `data`. So `data` must already hold the state after
 * the step.
 */
import { sortBy } from 'es-toolkit';
import type { PublicUser } from '@/shared/records/user';
import type { Changes, PublishedResource, ResourceChangedEvent } from '../protocol/events';
import type { Change, Data } from './Data';
import { entryOf } from './entryOf';
import type { ItemOf, TableName } from './tables';
import { withLists } from './workspacesWithLists';

/** A `resourceChanged` event without its name. */
export type Publication<R extends PublishedResource = PublishedResource> = {
  [Name in R]: Omit<ResourceChangedEvent<Name>, 'name'>;
}[R];

type Kind = 'added' | 'changed' | 'removed';

/**
 * The changes of one table within one scope, which is the list or holder id for tables that have
 * one and otherwise 0.
 */
interface Group<Name extends TableName> {
  data: Data;
  scope: number;
  changes: Change<Name>[];
  user: PublicUser | undefined;
}

/** To the screens, going into the trash is a removal and coming out of it an addition. */
function kindOf(old: object | undefined, now: object | undefined): Kind {
  // Live to trashed gives `removed`, trashed to live `added`, trashed to trashed `changed`. A
  // record that is first met already trashed has no old side and counts as `removed`.
  const isTrashed = (item?: { deprecated_at?: unknown }) => Boolean(item?.deprecated_at);
  if (!now) return 'removed';
  if (isTrashed(now)) return isTrashed(old) ? 'changed' : 'removed';
  return old && !isTrashed(old) ? 'changed' : 'added';
}

type Pair<Item> = { old: Item | undefined; new: Item | undefined };

/**
 * Spreading the undefined result adds nothing, so without a user the event has no `user` property
 * at all.
 */
const by = (user: PublicUser | undefined) => user && { user };

/** One `changes` for each kind that occurs. */
export function byKind<Item extends object>(pairs: Pair<Item>[], user?: PublicUser): Changes<Item[]>[] {
  // The order of these properties is the order of the results: additions, then changes, then
  // removals.
  const kinds: Record<Kind, Item[]> = { added: [], changed: [], removed: [] };
  // A pair needs at least one side. The old record stands in only where the deletion left no new
  // one.
  for (const pair of pairs) kinds[kindOf(pair.old, pair.new)].push((pair.new ?? pair.old)!);
  // Two additions and one removal give two objects, `{ added: [a, b] }` and `{ removed: [c] }`,
  // each with the user if there is one.
  return Object.entries(kinds).flatMap(([kind, items]) => (items.length ? { [kind]: items, ...by(user) } : []));
}

const inList =
  (resource: 'LIST_ELEMENTS' | 'ACTIVITIES' | 'VIEWS' | 'LIST_FILTERS' | 'RECURRENCE_RULES') =>
  ({ scope, changes, user }: { scope: number; changes: Pair<object>[]; user: PublicUser | undefined }) =>
    byKind(changes, user).map(changes => ({ resource, identifiers: { listId: scope }, changes }) as Publication);

/**
 * Uses the same test and the same order as `byKind`, so the former record at index i belongs to
 * the changed one at index i.
 */
const formerOf = <Item extends object>(pairs: Pair<Item>[]) =>
  pairs.flatMap(pair => (kindOf(pair.old, pair.new) === 'changed' ? pair.old! : []));
/**
 * Deleted records have no new side and drop out, so rows built on this say nothing of deletions.
 */
const present = <Item>(changes: Pair<Item>[]) => changes.flatMap(change => change.new ?? []);

/**
 * The order of the rows is the order of publication, whatever the order of the changes. A table
 * without a row publishes nothing.
 */
const publishers: { [Name in TableName]?: (group: Group<Name>) => Publication[] } = {
  accessToken: ({ data }) => [{ resource: 'ACCESS_TOKEN', identifiers: {}, token: data.accessToken.get() }],
  currentUser: ({ data }) => [{ resource: 'CURRENT_USER', identifiers: {}, user: data.currentUser.get() }],
  accesses: () => [{ resource: 'ACCESSES', identifiers: {} }],
  // The full collection goes out once per step. Only users that existed before and still exist get
  // a `USER` event as well; new and deleted ones show in `USERS` alone.
  users: ({ data, changes }) => [
    { resource: 'USERS', identifiers: {}, users: data.users.all() },
    ...present(changes.filter(change => change.old)).map((changed): Publication => ({
      resource: 'USER',
      identifiers: { id: changed.id },
      changes: { changed },
    })),
  ],
  groups: ({ changes }) => byKind(changes).map(changes => ({ resource: 'GROUPS', identifiers: {}, changes })),
  organizations: ({ changes }) =>
    present(changes).map(changed => ({
      resource: 'ORGANIZATION',
      identifiers: { id: changed.id },
      changes: { changed },
    })),
  // Removals last: a list that has left a removed workspace is then in some workspace at every moment.
  workspaces: ({ data, changes, user }) =>
    sortBy(changes, [change => Number(kindOf(change.old, change.new) === 'removed')]).map(change => {
      // A deleted workspace is described by its old record, but its lists are looked up in the
      // present state, so those that moved away in the same step are not among them.
      const workspace = withLists(data, (change.new ?? change.old)!);
      const changes = { [kindOf(change.old, change.new)]: workspace, ...by(user) };
      return { resource: 'WORKSPACE', identifiers: { id: workspace.id }, changes };
    }),
  // Each list gets its own event first. Workspaces whose arrangement changed follow, with all
  // their lists, so that the new order is known as a whole.
  lists: ({ data, changes, user }) => [
    ...changes.map((change): Publication => {
      const list = (change.new ?? change.old)!;
      const changes = { [kindOf(change.old, change.new)]: list, ...by(user) };
      return { resource: 'LIST', identifiers: { id: list.id }, changes };
    }),
    ...rearrangedWorkspaces(data, changes).map((changed): Publication => ({
      resource: 'WORKSPACE',
      identifiers: { id: changed.id },
      changes: { changed },
    })),
  ],
  userViews: ({ changes }) => byKind(changes).map(changes => ({ resource: 'USER_VIEWS', identifiers: {}, changes })),
  userTags: ({ data }) => [{ resource: 'USER_TAGS', identifiers: {}, userTags: data.userTags.all() }],
  userTagAssignments: ({ data }) => [
    { resource: 'USER_TAG_ASSIGNMENTS', identifiers: {}, userTagAssignments: data.userTagAssignments.all() },
  ],
  reminders: ({ changes }) => byKind(changes).map(changes => ({ resource: 'REMINDERS', identifiers: {}, changes })),
  // Only the event with changed entries carries `former`; those for additions and removals go out
  // as they are.
  entries: ({ scope, changes, user }) =>
    byKind(changes, user).map(kind => ({
      resource: 'LIST_ENTRIES',
      identifiers: { listId: scope },
      changes: kind.changed ? { ...kind, former: formerOf(changes) } : kind,
    })),
  elements: inList('LIST_ELEMENTS'),
  activities: inList('ACTIVITIES'),
  views: inList('VIEWS'),
  filters: inList('LIST_FILTERS'),
  recurrenceRules: inList('RECURRENCE_RULES'),
  // One event for each element that still has a record; a deleted sort order is not announced.
  categorySortOrders: ({ scope, changes, user }) =>
    present(changes).map(changed => ({
      resource: 'CATEGORY_SORT_ORDER',
      identifiers: { listId: scope, elementId: changed.elementId },
      changes: { changed, ...by(user) },
    })),
  listAccesses: ({ data, scope }) => [
    { resource: 'ACCESSES_PER_LIST', identifiers: { listId: scope }, accesses: data.listAccesses(scope).all() },
  ],
  workspaceAccesses: ({ data, scope }) => [
    {
      resource: 'ACCESSES_PER_WORKSPACE',
      identifiers: { workspaceId: scope },
      accesses: data.workspaceAccesses(scope).all(),
    },
  ],
  organizationAccesses: ({ data, scope }) => [
    {
      resource: 'ACCESSES_PER_ORGANIZATION',
      identifiers: { organizationId: scope },
      accesses: data.organizationAccesses(scope).all(),
    },
  ],
};

/** The workspaces in which a list has changed its place, with their lists in the new order. */
function rearrangedWorkspaces(data: Data, changes: Pair<ItemOf<'lists'>>[]) {
  // Only lists present before and after the step count. One that moves from workspace 3 to 5
  // yields both ids, since both have a new arrangement; one that merely changes its `sortOrder`
  // yields the same id twice.
  const ids = changes.flatMap(({ old, new: now }) =>
    old && now && (old.sortOrder !== now.sortOrder || old.workspaceId !== now.workspaceId)
      ? [old.workspaceId, now.workspaceId]
      : [],
  );
  // The set removes repeated ids, so a workspace is told once however many of its lists moved. Ids
  // whose workspace no longer exists are skipped.
  return [...new Set(ids)].flatMap(id => data.workspaces.get(id) ?? []).map(workspace => withLists(data, workspace));
}

/** What the screens are told of a step: its changes, gathered by collection, in the order of the table above. */
export function eventsOf(data: Data, changes: Change[], user?: PublicUser): Publication[] {
  const groups = new Map<TableName, Map<number, Change[]>>();
  for (const change of changes) {
    // Two levels, table and then scope, so that changes in lists 7 and 8 never share one event.
    const scopes = entryOf(groups, change.table, () => new Map());
    entryOf(scopes, change.scope, () => []).push(change);
  }
  // Walks the publishers and not the groups, which is what puts the events in table order. A table
  // without changes falls back to an empty array.
  return Object.entries(publishers).flatMap(([table, publisher]) =>
    [...(groups.get(table as TableName) ?? [])].flatMap(([scope, changes]) =>
      (publisher as (group: Group<TableName>) => Publication[])({ data, scope, changes, user }),
    ),
  );
}
