/*
 * Ties each resource name to three things: the schema for its identifiers, how to read it and how
 * to take in the server's answer. Most rows come from `collection` or `record`, where `place`
 * picks the collection that the identifiers point to and both reading and writing go through it.
 * Entries, the current user and workspaces have handlers of their own, because their answers do
 * not map onto one such collection.
 */
import type { Entry } from '@/shared/records/entry';
import type { ParameterSchema } from '@/shared/validateParameters';
import type { Resource, ResourceIdentifiers } from '../protocol/resources';
import type { Data, Draft, WritableCollection } from './Data';
import type { Key } from './tables';
import { replaceWorkspacesWithLists, setWorkspace, withLists, workspacesWithLists } from './workspacesWithLists';

/** What an action on a resource does unless its handler says otherwise. */
export interface ResourceHandler<Identifiers> {
  identifierValidation: ParameterSchema;
  /**
   * Optional, as some resources are only written: `LIST_ENTRIES` has no reader.
   */
  get?(data: Data, identifiers: Identifiers): unknown;
  /** Takes in the server's answer: one record, or for a collection some of its records. */
  set?(draft: Draft, identifiers: Identifiers, answer: never): void;
}

const number = { type: 'number' } as const;
const text = { type: 'string' } as const;
const inList = { listId: number };
const byUuidInList = { listId: number, uuid: text };
const byId = { id: number };

/**
 * Finds the collection from the identifiers. It is called anew for each read and each written
 * record.
 */
type Place<Identifiers> = (draft: Draft, identifiers: Identifiers) => WritableCollection<unknown>;

const collection = <Identifiers>(
  identifierValidation: ParameterSchema,
  place: Place<Identifiers>,
): ResourceHandler<Identifiers> => ({
  identifierValidation,
  // `place` is typed for a draft so that one function can serve both directions. The cast holds
  // because only `all()` is called on the result.
  get: (data, identifiers) => place(data as Draft, identifiers).all(),
  set(draft, identifiers, answer: unknown) {
    // One record and an array are handled alike: `[x].flat()` is `[x]` and `[[x, y]].flat()` is
    // `[x, y]`. Records that the answer leaves out stay, since this adds and overwrites but never
    // removes.
    for (const item of [answer].flat()) place(draft, identifiers).set(item);
  },
});

/**
 * Writes just as `collection` does, so a record is stored under the key in the answer and not the
 * one in the identifiers. `keyOf` serves reading alone.
 */
const record = <Identifiers>(
  identifierValidation: ParameterSchema,
  place: Place<Identifiers>,
  keyOf: (identifiers: NoInfer<Identifiers>) => Key,
): ResourceHandler<Identifiers> => ({
  ...collection(identifierValidation, place),
  // Must come after the spread, or the inherited `get` would return the whole collection in place
  // of one record.
  get: (data, identifiers) => place(data as Draft, identifiers).get(keyOf(identifiers)),
});

const uuid = (identifiers: { uuid: string }) => identifiers.uuid;
const id = (identifiers: { id: number }) => identifiers.id;

/** A moved entry comes back under another list than the one that the action named. */
function setEntries(draft: Draft, _: unknown, answer: Entry | Entry[]) {
  for (const entry of [answer].flat()) draft.entries(entry.listId).set(entry);
}

/** The resources that actions write. */
export const resourceHandlers: { [R in Resource]?: ResourceHandler<ResourceIdentifiers[R]> } = {
  CURRENT_USER: {
    identifierValidation: {},
    // A `single` table gives null, not undefined, when no user is held.
    get: data => data.currentUser.get(),
    set: (draft, _, user) => draft.currentUser.set(user),
  },
  LIST_ENTRY: {
    identifierValidation: byUuidInList,
    // Looks only in the list that the action named, while `setEntries` files each entry under its
    // own `listId`. After a move this can therefore find nothing in the old list.
    get: (data, { listId, uuid }) => data.entries(listId).get(uuid),
    set: setEntries,
  },
  LIST_ENTRIES: { identifierValidation: inList, set: setEntries },
  LIST_ELEMENT: record(byUuidInList, (draft, { listId }) => draft.elements(listId), uuid),
  LIST_ELEMENTS: collection(inList, (draft, { listId }) => draft.elements(listId)),
  LIST_COMMENT: record(byUuidInList, (draft, { listId }) => draft.activities(listId), uuid),
  LIST_ENTRY_COMMENT: record(
    { ...byUuidInList, listEntryUuid: text },
    (draft, of) => draft.activities(of.listId),
    uuid,
  ),
  VIEW: record(byUuidInList, (draft, { listId }) => draft.views(listId), uuid),
  VIEWS: collection(inList, (draft, { listId }) => draft.views(listId)),
  USER_VIEW: record({ uuid: text }, draft => draft.userViews, uuid),
  LIST_FILTER: record(byUuidInList, (draft, { listId }) => draft.filters(listId), uuid),
  RECURRENCE_RULE: record({ ...byId, ...inList }, (draft, { listId }) => draft.recurrenceRules(listId), id),
  CATEGORY_SORT_ORDER: record(
    { ...inList, elementId: number },
    (draft, { listId }) => draft.categorySortOrders(listId),
    ({ elementId }) => elementId,
  ),
  LIST: record(byId, draft => draft.lists, id),
  WORKSPACE: {
    identifierValidation: byId,
    // Workspaces are stored without their lists, so these are joined on at each read. An unknown
    // id gives undefined.
    get(data, { id }) {
      const workspace = data.workspaces.get(id);
      return workspace && withLists(data, workspace);
    },
    // The identifiers are ignored: the answer's own id decides which workspace is written.
    set: (draft, _, workspace) => setWorkspace(draft, workspace),
  },
  WORKSPACES_WITH_LISTS: {
    identifierValidation: {},
    get: workspacesWithLists,
    // The answer is taken as complete, so workspaces and lists missing from it are removed. This
    // differs from `collection`, which keeps them.
    set: (draft, _, workspaces) => replaceWorkspacesWithLists(draft, workspaces),
  },
  ACCESSES_PER_LIST: collection(inList, (draft, { listId }) => draft.listAccesses(listId)),
  ACCESSES_PER_WORKSPACE: collection({ workspaceId: number }, (draft, of) => draft.workspaceAccesses(of.workspaceId)),
  ACCESSES_PER_ORGANIZATION: collection({ organizationId: number }, (draft, { organizationId }) =>
    draft.organizationAccesses(organizationId),
  ),
  USER: record(byId, draft => draft.users, id),
  USERS: collection({}, draft => draft.users),
  GROUP: record({ ...byId, organizationId: { type: ['number', 'undefined'] } }, draft => draft.groups, id),
  GROUPS: collection({}, draft => draft.groups),
  USER_TAGS: collection({}, draft => draft.userTags),
  USER_TAG_ASSIGNMENTS: collection({}, draft => draft.userTagAssignments),
  REMINDER: record({ uuid: text }, draft => draft.reminders, uuid),
};
