import { provisionalId } from '@/shared/entries/entryIdOf';
import type { Access, Organization, OrganizationGroup, OwnAccess } from '@/shared/records/access';
import type { Activity } from '@/shared/records/activity';
import type { IsoTime } from '@/shared/records/base';
import type { CategorySortOrder, Element, ElementCategory } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { Background, List, Workspace } from '@/shared/records/list';
import type { RecurrenceRule, Reminder } from '@/shared/records/schedule';
import type { PublicUser, User } from '@/shared/records/user';
import type { UserTag, UserTagAssignment } from '@/shared/records/userTag';
import type { Filter, UserView, View } from '@/shared/records/view';
import type { ListSynchronization } from './ListSynchronization';

export type Key = string | number;

export interface TableRules<Item> {
  /** The order of `all()`; without one, that of arrival. */
  order?(a: Item, b: Item): number;
  /** Further unique keys, for `find`. */
  indexes?: Record<string, (item: Item) => Key | null | undefined>;
  /**
   * The indexes that every action uses. Built only when first asked for, they would make that action walk all records.
   */
  eagerIndexes?: string[];
  /** Trashed records stay in the table. In all others, setting a trashed record removes it. */
  keepsTrash?: boolean;
  /** A deleted key is not taken in again, however late a record with it arrives. */
  deletesForGood?: boolean;
  /** Its records' `updated_at` may go back, so it does not tell which is newer. */
  isUnstamped?: boolean;
  /** Too large for the start: read from the offline store when its list is first needed. */
  isLazy?: boolean;
  /** No action reads it, so that writing it replays nothing. */
  isBookkeeping?: boolean;
  /** Values that stay off the device: what the offline store holds in their place. */
  withheld?: Partial<Item>;
  /** Records in one row of the offline store. */
  chunkSize?: number;
}

/** `single` holds one value, `account` one collection, `list` one for each list, `holder` one for each other id. */
export type TableKind = 'single' | 'account' | 'list' | 'holder';

export interface Table<
  Item = unknown,
  K extends Key = Key,
  Kind extends TableKind = TableKind,
> extends TableRules<Item> {
  kind: Kind;
  keyOf(item: Item): K;
}

const table =
  <Kind extends TableKind>(kind: Kind) =>
  <Item, K extends Key>(keyOf: (item: Item) => K, rules: TableRules<Item> = {}): Table<Item, K, Kind> => ({
    kind,
    keyOf,
    ...rules,
  });

export const SINGLE_KEY = 0;
const single = <Item>(rules?: TableRules<Item>) => table('single')<Item, number>(() => SINGLE_KEY, rules);
const ofAccount = table('account');
const perList = table('list');
const perHolder = table('holder');

const id = (item: { id: number }) => item.id;
const uuid = (item: { uuid: string }) => item.uuid;
const listId = (item: { listId: number }) => item.listId;
const bySortOrder = (a: { sortOrder: number; id: number }, b: { sortOrder: number; id: number }) =>
  a.sortOrder - b.sortOrder || a.id - b.id || 0;

export const ownAccessKey = (access: { resourceType: string; resourceId: number }) =>
  `${access.resourceType}-${access.resourceId}`;

/** An entry has at most one assignment, and has it before the server has given that a uuid. */
export const assignmentKey = (assignment: { listId: number; listEntryId: number }) =>
  `${assignment.listId}-${assignment.listEntryId}`;

/** An answer that is kept for the next start, when it is wanted before its lists' entries have been read. */
export interface FirstPage {
  question: string;
  listIds: number[];
  answer: unknown;
}

/** Everything that the host holds. Reading, replay, publication and storage are the same for every row. */
export const tables = {
  accessToken: single<string>(),
  currentUser: single<User>({ withheld: { tokens: {}, trello_token: null } }),
  myOrganizationId: single<number>(),
  /** The server's change times of the user's resources, as of their last refresh. */
  resourcesUpdatedAt: single<Record<string, IsoTime | null>>(),

  accesses: ofAccount<OwnAccess, string>(ownAccessKey, { isUnstamped: true }),
  users: ofAccount<PublicUser, number>(id),
  groups: ofAccount<OrganizationGroup, number>(id),
  organizations: ofAccount<Organization, number>(id),
  elementcategories: ofAccount<ElementCategory, number>(id),
  backgrounds: ofAccount<Background, number>(id),
  /** Without their lists: see `workspacesWithLists.ts`. */
  workspaces: ofAccount<Workspace, number>(id),
  lists: ofAccount<List, number>(id, { order: bySortOrder, indexes: { uuid, shortId: list => list.shortId } }),
  userViews: ofAccount<UserView, string>(uuid, { order: bySortOrder }),
  userTags: ofAccount<UserTag, string>(uuid, { order: bySortOrder }),
  userTagAssignments: ofAccount<UserTagAssignment, string>(assignmentKey),
  reminders: ofAccount<Reminder, string>(uuid),
  lastUsedViews: ofAccount<{ listId: number; uuid: string }, number>(listId),
  listSynchronizations: ofAccount<ListSynchronization, number>(listId),
  firstPages: ofAccount<FirstPage, string>(page => page.question, { isBookkeeping: true, chunkSize: 1 }),

  entries: perList<Entry, string>(uuid, {
    keepsTrash: true,
    deletesForGood: true,
    isLazy: true,
    indexes: {
      id: entry => entry.id,
      shortId: entry => entry.shortId,
      provisionalId: entry => provisionalId(entry.uuid),
      movedFrom: ({ originData }) => (originData?.isListEntryDeprecated ? originData.uuid : null),
    },
    eagerIndexes: ['movedFrom'],
  }),
  /** Comments only; other activities are published, not held. */
  activities: perList<Activity, string>(uuid, { keepsTrash: true, isLazy: true }),
  elements: perList<Element, string>(uuid, { order: bySortOrder, indexes: { id } }),
  views: perList<View, string>(uuid, { order: bySortOrder }),
  filters: perList<Filter, string>(uuid, { order: bySortOrder }),
  recurrenceRules: perList<RecurrenceRule, number>(id),
  categorySortOrders: perList<CategorySortOrder, number>(order => order.elementId),
  listAccesses: perList<Access, string>(uuid),

  workspaceAccesses: perHolder<Access, string>(uuid),
  organizationAccesses: perHolder<Access, string>(uuid),
};

export type Tables = typeof tables;
export type TableName = keyof Tables;
export type ItemOf<Name extends TableName> = Parameters<Tables[Name]['keyOf']>[0];
export type KeyOf<Name extends TableName> = ReturnType<Tables[Name]['keyOf']>;

export const tableNames = Object.keys(tables) as TableName[];
type ListTableName = { [Name in TableName]: Tables[Name]['kind'] extends 'list' ? Name : never }[TableName];
export const listTableNames = tableNames.filter((name): name is ListTableName => tables[name].kind === 'list');
export const rulesOf = (name: TableName) => tables[name] as Table;
