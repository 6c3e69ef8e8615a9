import type { DueReminder } from '@/shared/records/schedule';
import type { PublicUser } from '@/shared/records/user';
import type { Push, PushAction, PushModel } from '@/shared/requests/socketMessages';
import { setHolders } from '../../core/engine/createMerges';
import type { Engine } from '../../core/engine/Engine';
import type { ApplicationEvent } from '../../core/protocol/applicationEvents';
import type { Draft, WritableCollection } from '../../core/resources/Data';
import type { Key } from '../../core/resources/tables';
import { deleteWorkspace, setWorkspace } from '../../core/resources/workspacesWithLists';
import { decodeCompactEntries } from './decodeCompactEntries';

export type PushHandlers = { [Model in PushModel]: (push: Push<Model>, user: PublicUser | undefined) => unknown };

/** A deleted record is set first: if it tells when it was trashed, no older answer can bring it back. */
function apply<Item, K extends Key>(collection: WritableCollection<Item, K>, action: PushAction, key: K, item: Item) {
  collection.set(item);
  if (action === 'delete') collection.delete(key);
}

/**
 * Makes the next synchronization fetch the user's lists again. Sharing a list or taking it away gives it no new time,
 * so nothing tells whether this push or the last refresh is the newer one.
 */
function doubtLists(draft: Draft, action: PushAction) {
  if (action !== 'create' && action !== 'delete') return;
  draft.resourcesUpdatedAt.set({ ...draft.resourcesUpdatedAt.get(), lists: null });
}

/** What each push does to the local copy. The screens hear of that from the state, and of the rest from here. */
export function pushHandlers({ write, merges, publish, emit, data: shown }: Engine): PushHandlers {
  const forward = (...args: ApplicationEvent) => emit({ name: 'legacyEvent', args });

  return {
    entries({ data, listIdentifier }, user) {
      const listId = listIdentifier!;
      if (data) return merges.onListEntriesArrived({ listId, listEntries: data, user });
      return publish({ resource: 'LIST_ENTRIES', identifiers: { listId }, changes: { user, reloadNeeded: true } });
    },
    'minimal-entries': ({ action, data, listIdentifier }, user) =>
      action === 'update' &&
      merges.onMinimalListEntriesArrived({ listId: listIdentifier!, listEntries: decodeCompactEntries(data), user }),
    activities({ data, listIdentifier: listId }) {
      // Activities of a workspace itself are in no list's copy, so they are only passed on.
      if (!listId) return data ? forward('voxnik-activities-added', data) : forward('voxnik-activities-outdated');
      if (data) return merges.onListActivitiesArrived({ listId, listActivities: data });
      return publish({ resource: 'ACTIVITIES', identifiers: { listId }, changes: { reloadNeeded: true } });
    },
    views: ({ action, data, listIdentifier }, user) =>
      ['create', 'update', 'delete'].includes(action) &&
      write(draft => data.forEach(view => apply(draft.views(listIdentifier!), action, view.uuid, view)), { user }),
    filters: ({ action, data, listIdentifier }, user) =>
      write(draft => data.forEach(filter => apply(draft.filters(listIdentifier!), action, filter.uuid, filter)), {
        user,
      }),
    listelements: ({ action, data }, user) =>
      write(draft => data.forEach(element => apply(draft.elements(element.listId), action, element.uuid, element)), {
        user,
      }),
    'categories-sort-order': ({ data }, user) =>
      write(draft => draft.categorySortOrders(data.listId).set(data), { user }),
    'recurrence-rule'({ action, data }, user) {
      if (action !== 'create' && action !== 'delete') return undefined;
      const stored = write(draft => apply(draft.recurrenceRules(data.listId), action, data.id, data), { user });
      forward(action === 'create' ? 'voxnik-recurrence-rule-added' : 'voxnik-recurrence-rule-removed', data, user);
      return stored;
    },

    lists({ action, data, beforeAnchorId, sortData }, user) {
      // A published list that somebody only visits is not in the state, which therefore cannot tell of its removal.
      const isVisited = action === 'delete' && !shown.lists.get(data.id);
      if (isVisited) publish({ resource: 'LIST', identifiers: { id: data.id }, changes: { removed: data, user } });
      const stored = write(
        draft => {
          apply(draft.lists, action, data.id, data);
          doubtLists(draft, action);
        },
        { user },
      );
      const reordered = action === 'sort' && shown.lists.get(data.id);
      if (reordered) {
        publish({
          resource: 'LIST',
          identifiers: { id: data.id },
          changes: { reordered, beforeAnchorId, sortData, user },
        });
      }
      return stored;
    },
    workspace(push, user) {
      const { action, data } = push;
      const stored = write(
        draft => {
          if (!data) return;
          setWorkspace(draft, data);
          if (action === 'delete') deleteWorkspace(draft, data.id);
          doubtLists(draft, action);
        },
        { user },
      );
      forward('socket::push::workspace-users', push);
      return stored;
    },
    'list-accesses': ({ action, data, listIdentifier }) =>
      merges.onAccessChanged({ ...data, listId: listIdentifier!, isRemoved: action === 'delete' }),
    'workspace-accesses': ({ action, data, workspaceIdentifier }) =>
      merges.onAccessChanged({ ...data, workspaceId: workspaceIdentifier!, isRemoved: action === 'delete' }),
    'organization-accesses': ({ action, data }) =>
      write(draft => {
        setHolders(draft, data);
        const accesses = draft.organizationAccesses(data.access.organizationId!);
        if (accesses.isKnown) apply(accesses, action, data.access.uuid, data.access);
      }),

    'user-views': ({ data }) => write(draft => draft.userViews.set(data)),
    tags: ({ data }) => write(draft => draft.userTags.set(data)),
    tagAssignments: ({ data }) => data && write(draft => data.forEach(each => draft.userTagAssignments.set(each))),
    reminders({ action, data }) {
      if (!data) return publish({ resource: 'REMINDERS', identifiers: {}, changes: { reloadNeeded: true } });
      const isDue = action === 'activate';
      const stored = write(draft => apply(draft.reminders, action, data.uuid, data), {
        publish: isDue ? 'known' : 'all',
      });
      if (isDue) publish({ resource: 'REMINDERS', identifiers: {}, changes: { activated: [data as DueReminder] } });
      return stored;
    },
    remindertemplates: () => forward('socket::push::remindertemplates'),
    notifications: push => forward('socket::push::notifications', push),
    subscriptions: push => forward('socket::push::subscriptions', push),
  };
}
