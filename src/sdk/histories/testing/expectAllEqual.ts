/*
 * Compares what people see on the server, on their running hosts, and on the same hosts restarted
 * offline. Each side is brought into one shape, the picture, in which names, comments and ids are
 * sorted so that the order of arrival does not count. The server's pictures are taken first and
 * serve for both rounds. The check expects empty queues, so it belongs at a point where all
 * changes have been sent, and it leaves the devices offline.
 */
import { sortBy } from 'es-toolkit';
import { expect } from 'vitest';
import { activityTypes } from '@/shared/constants/activityTypes';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import type { CategorySortOrder, Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { Reminder } from '@/shared/records/schedule';
import type { UserTagAssignment } from '@/shared/records/userTag';
import type { Filter, View } from '@/shared/records/view';
import type { TestPerson } from '../../../../server/testing/startTestServer';
import type { Household, Seat } from './Household';

/**
 * The server's picture sets the shape. The one from a host must have the same properties, or the
 * comparison fails.
 */
export type Picture = Awaited<ReturnType<typeof pictureOnServer>>;

/**
 * An assignment without tags is left out, so it equals one that does not exist. Entry `ab` of list
 * 12 becomes `12/ab`.
 */
const starsOf = (assignments: UserTagAssignment[]) =>
  assignments.flatMap(({ listId, listEntryId, tagIds }) => (tagIds.length ? `${listId}/${listEntryId}` : [])).sort();

/**
 * Has the properties of a shown list, but empty. Both sides put it in the place of a list that the
 * person is not in, so a host that still shows such a list differs from the server.
 */
const lost = { isShown: false, entries: [], comments: [], ruleIds: [], settings: null, surroundings: null };

/**
 * The check of the edits reads these records too, looking in them for the keys, lines and labels
 * it was promised.
 */
const settingsOf = (list: List, fields: Element[], views: View[]) => ({
  list: list.settings,
  fields: fields.map(field => field.elementData),
  views: views.map(view => view.settings),
});

/** Each in its order. */
const surroundingsOf = (
  list: List,
  fields: Element[],
  views: View[],
  filters: Filter[],
  columns: CategorySortOrder[],
) => ({
  place: list.sortOrder,
  fields: sortBy(fields, ['sortOrder']).map(field => field.name),
  views: sortBy(views, ['sortOrder']).map(view => view.name),
  filters: sortBy(filters, ['sortOrder', 'id']).map(filter => filter.name),
  columns: columns.map(order => order.sortedCategoryIds),
});

async function pictureOnServer(household: Household, person: TestPerson) {
  const lists = [];
  for (const list of household.lists) {
    const params = { listAllId: list.listId };
    // Pushes `lost` rather than leaving the list out, so that a list has the same index in the
    // pictures of both sides.
    if (!household.listsOf(person).includes(list)) {
      lists.push(lost);
      continue;
    }
    // Brings the trashed entries as well, which the picture of a host adds from memory.
    const body = { allowDeprecated: true, limit: 1000 };
    const entries = await person.call('POST lists/:listAllId/entries/filter', { params, body });
    const query = { filter: activityTypes.FILTER.COMMENTS, limit: 100 };
    const { activities } = await person.call('GET lists/:listAllId/activities', { params, query });
    const rules = await person.call('GET lists/:listAllId/recurrence/rules', { params });
    const own = await person.call('GET lists/:listAllId', { params });
    const fields = await person.call('GET lists/:listAllId/elements', { params });
    const views = await person.call('GET users/me/lists/:listAllId/views', { params });
    const filters = await person.call('GET users/me/lists/:listAllId/filters', { params });
    const columns = await person.call('POST lists/:listAllId/category-sort-orders', { params, body: {} });
    lists.push({
      isShown: true,
      entries: entries.sort(compareBySortOrder),
      comments: activities.map(comment => comment.message!).sort(),
      ruleIds: rules.map(rule => rule.id).sort(),
      settings: settingsOf(own, fields, views),
      surroundings: surroundingsOf(own, fields, views, filters, columns),
    });
  }
  const { tags, tagAssignments } = await person.call('GET users/me/tags-and-assignments');
  return {
    lists,
    tags: tags.map(tag => tag.name).sort(),
    stars: starsOf(tagAssignments),
    reminders: sortBy((await person.call('GET users/me/reminders')) as Reminder[], ['uuid']),
  };
}

/**
 * Entries that are not in the trash, and the stars, come from the followed screen; the rest comes
 * from the host's data. So an event that was never sent shows up as a difference, even if the data
 * itself is right.
 */
async function pictureOnHost({ lists }: Household, { host: { context, loaders }, screen }: Seat) {
  const { data } = context;
  const pictures = lists.map(async ({ listId }) => {
    // A late answer may leave a record of a lost list in memory, where nothing shows or stores it.
    if (!data.lists.get(listId) && !data.listSynchronizations.get(listId)) return lost;
    const [entries, rules] = [data.entries(listId).all(), data.recurrenceRules(listId).all()];
    // The screen takes in no trashed entries, so they are added from memory.
    const trash = entries.filter(entry => entry.deprecated_at);
    // `loadFromCache` keeps the server out of it, so the feed shows what this host holds. The
    // limit of 100 matches the one in the server's picture, otherwise a long feed would differ by
    // its length.
    const feed = await loaders.LIST!.loadActivities!({ id: listId }, { loadFromCache: true, limit: 100 });
    const [own, fields, views] = [data.lists.get(listId)!, data.elements(listId).all(), data.views(listId).all()];
    const [filters, columns] = [data.filters(listId).all(), data.categorySortOrders(listId).all()];
    return {
      isShown: true,
      entries: [...(screen.entries.get(listId)?.values() ?? []), ...trash].sort(compareBySortOrder),
      comments: feed.activities.map(comment => comment.message!).sort(),
      ruleIds: rules.map(rule => rule.id).sort(),
      settings: settingsOf(own, fields, views),
      surroundings: surroundingsOf(own, fields, views, filters, columns),
    };
  });
  // `Promise.all` keeps the order of the lists, whichever is ready first.
  return {
    lists: await Promise.all(pictures),
    tags: Array.from(data.userTags.values(), tag => tag.name).sort(),
    stars: starsOf(screen.stars),
    reminders: sortBy(data.reminders.all(), ['uuid']),
  };
}

/**
 * Every host shows what the server holds, and so does its next start without a network. Gives the server's pictures.
 */
export async function expectAllEqual(household: Household): Promise<Map<TestPerson, Picture>> {
  const { ada, bo, seats, clock } = household;
  const pictures = new Map<TestPerson, Picture>();
  // One picture for each person is enough, as all of a person's seats are compared with the same
  // one.
  for (const person of [ada, bo]) pictures.set(person, await pictureOnServer(household, person));

  async function compare(where: string) {
    for (const [index, seat] of seats.entries()) {
      // Comes before the pictures, because a change still waiting would make them differ without
      // anything being lost.
      expect(seat.host.context.getQueue(), `queue of host ${index}`).toEqual([]);
      expect(await pictureOnHost(household, seat), `${where} of host ${index}`).toEqual(pictures.get(seat.person));
    }
  }

  await compare('screen');
  for (const [index, { device }] of seats.entries()) {
    // Has to come before the restart, so that the new host can show only what its device has
    // stored.
    device.setOnline(false);
    household.restart(index);
  }
  // The time stays the same. The second round starts only after this, when all hosts have been
  // restarted.
  await clock.advance(0);
  await compare('store');
  return pictures;
}
