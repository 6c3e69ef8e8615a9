/*
 * Keeps the entries and stars of an open window: a list is read from memory once, when its copy is
 * complete, and from then on only events change it. A list that stays open is not read again, so a
 * missing event leaves the screen behind the data. The returned object goes on changing, so read
 * its properties when they are needed.
 */
import type { Entry } from '@/shared/records/entry';
import type { createHost } from '../../core/createHost';

/** What a window would show that has read once, and from then on only listens. */
export function followScreen({ context, onEvent }: ReturnType<typeof createHost>, listIds: number[]) {
  const { data } = context;
  const entries = new Map<number, Map<string, Entry>>();
  const screen = { entries, stars: data.userTagAssignments.all() };
  let isLoaded = false;

  /** A list is opened as soon as its copy is complete. */
  function openLists() {
    // Until the first load is through, this loops over nothing, however many changes arrive.
    for (const listId of isLoaded ? listIds : []) {
      const live = () =>
        data
          .entries(listId)
          .all()
          .filter(entry => !entry.deprecated_at);
      // Closing a list whose copy is no longer complete makes it be read afresh once it is
      // complete again.
      if (!context.isListAvailableOffline(listId)) entries.delete(listId);
      else if (!entries.has(listId)) entries.set(listId, new Map(live().map(entry => [entry.uuid, entry])));
    }
  }

  context.onChange(openLists);
  void context.initialLoad.then(async () => {
    // Read a second time, because the first reading may be older than the initial load.
    screen.stars = data.userTagAssignments.all();
    await context.ensureListStateIsLoaded(...listIds);
    isLoaded = true;
    openLists();
  });
  onEvent(event => {
    if (event.name !== 'resourceChanged') return;
    if (event.resource === 'USER_TAG_ASSIGNMENTS') screen.stars = event.userTagAssignments;
    if (event.resource !== 'LIST_ENTRIES') return;
    const { added = [], changed = [], removed = [] } = event.changes;
    // For a list that is not open yet this is undefined and the event is passed over; opening the
    // list reads the state as it is then.
    const shown = entries.get(event.identifiers.listId);
    for (const entry of [...added, ...changed]) if (!entry.deprecated_at) shown?.set(entry.uuid, entry);
    for (const { uuid } of removed) shown?.delete(uuid);
  });
  return screen;
}
