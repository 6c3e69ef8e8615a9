/*
 * Puts together the loaders through which a client reads its data, some answered from what the
 * device holds, others by the server. The groups built elsewhere and those written out here work
 * on the same host. Activity feeds and local answers are created once and handed to the loaders
 * that need them.
 */
import { keyBy } from 'es-toolkit';
import type { HostContext } from '../core/HostContext';
import type { Loaders } from '../core/protocol/loads';
import { createAccessLoaders } from './account/createAccessLoaders';
import { createPeopleLoaders } from './account/createPeopleLoaders';
import { createFeeds } from './createFeeds';
import { createEntriesLoader } from './entries/createEntriesLoader';
import { createGlobalEntriesLoader } from './entries/createGlobalEntriesLoader';
import { loadEntry } from './entries/loadEntry';
import { LocalEntries } from './entries/LocalEntries';
import { createFieldLoaders } from './lists/createFieldLoaders';
import { createListLoaders } from './lists/createListLoaders';
import { loadDueReminders } from './loadDueReminders';
import { loadReminders } from './loadReminders';

export function createLoaders(host: HostContext): Loaders {
  const { data, rest } = host;
  const feeds = createFeeds(host);
  // Both entry loaders get the same instance, so they share its kept results, and those follow
  // changes once instead of twice.
  const local = new LocalEntries(host);
  return {
    ...createPeopleLoaders(host, feeds),
    ...createAccessLoaders(host),
    ...createListLoaders(host, feeds),
    ...createFieldLoaders(host),
    LIST_ENTRY: { load: ({ listId, uuid }) => loadEntry(host, listId, uuid), loadActivities: feeds.ofEntry },
    LIST_ENTRIES: createEntriesLoader(host, local),
    GLOBAL_ENTRIES: createGlobalEntriesLoader(host, local),

    ACCESS_TOKEN: { load: () => data.accessToken.get() },
    WORKSPACE: { loadActivities: feeds.ofWorkspace },
    ORGANIZATION: { loadActivities: feeds.ofOrganization },
    BACKGROUNDS: {
      loadForMe: () => rest('GET backgrounds/users/me'),
      loadForList: ({ id }) => rest('GET backgrounds/lists/:listAllId', { params: { listAllId: id } }),
    },
    REMINDERS: {
      // With `loadFromCache` the held reminders are given as they are; otherwise `loadReminders`
      // runs.
      load: (_, params) => (params?.loadFromCache ? data.reminders.all() : loadReminders(host)),
      loadDue: (_, params) => loadDueReminders(host, params),
    },
    USER_VIEWS: {
      load: () => keyBy(data.userViews.all(), view => view.uuid),
      // The first held view of the type wins. The server is asked only if there is none.
      loadPreferred: (_, { viewType }) =>
        data.userViews.all().find(view => view.type === viewType) ??
        rest('GET users/me/views/preferred', { query: { viewType } }),
    },
    USER_TAGS: { load: () => data.userTags.all() },
    USER_TAG_ASSIGNMENTS: { load: () => data.userTagAssignments.all() },
  };
}
