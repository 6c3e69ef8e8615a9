import { activityTypes } from '@/shared/constants/activityTypes';
import type { AccessWithHolders, Holders } from '@/shared/records/access';
import type { Activity } from '@/shared/records/activity';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { WorkspaceWithLists } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import type { Draft } from '../resources/Data';
import { byKind } from '../resources/eventsOf';
import type { PublishOptions } from '../resources/State';
import { replaceWorkspacesWithLists } from '../resources/workspacesWithLists';
import { asWholeAnswer } from './asWholeAnswer';
import type { EntryIntake } from './createEntryIntake';
import type { Engine } from './Engine';

type Arrival<Records> = Records & PublishOptions & { listId: number };

type AccessChange = AccessWithHolders & { isRemoved?: boolean } & ({ listId: number } | { workspaceId: number });

export type Merges = ReturnType<typeof createMerges>;

const asNew = <Item>(item: Item) => ({ old: undefined, new: item });

export function setHolders(draft: Draft, { users = [], groups = [] }: Partial<Holders>): void {
  for (const user of users) draft.users.set(user);
  for (const group of groups) draft.groups.set(group);
}

/** The usual ways in which the server's data arrives. Each is one `write`. */
export function createMerges(
  { write, publish, serverData }: Pick<Engine, 'write' | 'publish' | 'serverData'>,
  takeInEntries: EntryIntake,
  isLost: (listId: number) => boolean,
) {
  function inList(listId: number, options: PublishOptions, change: (draft: Draft) => void, isLazy = false) {
    const merge = (draft: Draft) => {
      // The answer to a read proves that the list can be read again; a push may just be late.
      if (options.publish === 'known' || !isLost(listId)) change(draft);
    };
    return write(merge, { ...options, listIds: isLazy ? [listId] : [] });
  }

  return {
    /** Whole entries. */
    onListEntriesArrived: ({ listId, listEntries, ...options }: Arrival<{ listEntries: Entry[] }>) =>
      inList(listId, options, draft => takeInEntries(draft, listEntries, options), true),

    /** The changed keys of entries; those of an entry that is not held are ignored. */
    onMinimalListEntriesArrived({
      listId,
      listEntries,
      ...options
    }: Arrival<{ listEntries: (Partial<Entry> & { uuid: string })[] }>) {
      const merge = (draft: Draft) => listEntries.forEach(entry => draft.entries(listId).patch(entry.uuid, entry));
      return inList(listId, options, merge, true);
    },

    /** Comments are held; other activities are only published, and one of a deletion removes its entry. */
    onListActivitiesArrived({ listId, listActivities, ...options }: Arrival<{ listActivities: Activity[] }>) {
      const merge = (draft: Draft) => {
        const others: Activity[] = [];
        for (const activity of listActivities) {
          const deleted = activity.changedData?.deleted?.listEntryUuid;
          if (typeof deleted === 'string') draft.entries(listId).delete(deleted);
          if (activity.type === activityTypes.TYPE.COMMENT) draft.activities(listId).set(activity);
          else others.push(activity);
        }
        if ((options.publish ?? 'all') !== 'all') return;
        for (const changes of byKind(others.map(asNew))) {
          publish({ resource: 'ACTIVITIES', identifiers: { listId }, changes });
        }
      };
      return inList(listId, options, merge, true);
    },

    /** The list's whole set. */
    onListElementsArrived: ({ listId, listElements, ...options }: Arrival<{ listElements: Element[] }>) =>
      inList(listId, options, draft => draft.elements(listId).replace(listElements)),

    /** Some of the list's views. */
    onListViewsArrived: ({ listId, listViews, ...options }: Arrival<{ listViews: View[] }>) =>
      inList(listId, options, draft => listViews.forEach(view => draft.views(listId).set(view))),

    /**
     * All of them. The first set is no news, because the screens that wait for it get it as an answer. But with it,
     * waiting changes may take effect on entries that are on show already.
     */
    onWorkspacesWithListsArrived: ({ workspacesWithLists }: { workspacesWithLists: WorkspaceWithLists[] }) =>
      write(draft => replaceWorkspacesWithLists(draft, workspacesWithLists), asWholeAnswer(serverData.workspaces)),

    /** An access is only stored where all of them have been loaded: alone, it would pass for the whole set. */
    onAccessChanged: (change: AccessChange) =>
      write(draft => {
        const accesses =
          'listId' in change ? draft.listAccesses(change.listId) : draft.workspaceAccesses(change.workspaceId);
        setHolders(draft, change);
        if (change.isRemoved || !accesses.isKnown) accesses.delete(change.access.uuid);
        else accesses.set(change.access);
      }),
  };
}
