import { groupBy, sumBy } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { notificationTypes } from '@/shared/constants/notifications';
import type { Activity } from '@/shared/records/activity';
import type { List } from '@/shared/records/list';
import { getMentionUsernameRegex } from '@/shared/text/getMentionUsernameRegex';
import { users } from '../accounts/users';
import { activities, activitiesRecorded } from '../activities/recordActivity';
import { type Change, perChange } from '../core/change';
import { toldOnce } from '../core/portion';
import { Refusal } from '../core/Refusal';
import { findEntry } from '../entries/presentEntry';
import { compileQuestion } from '../entries/queryEntries';
import { lists, workspaces } from '../lists/tables';
import { mayInList, membersOfList, membersOfWorkspace } from '../sharing/rights';
import { filters } from '../views/filters';
import { isSeenBy } from '../views/ownOrShared';
import { inShort } from './notifications';
import { notify } from './notify';
import { type Following, subscriptions } from './subscriptions';

const { TYPE } = activityTypes;

/** More changes at once than this are told as one. */
const mostNotifications = 10;

/** The members whom a comment names. Punctuation behind a name is no part of it, unless somebody is called so. */
function mentionedIn(c: Change, { message, type, workspaceId }: Activity, list: List | null): number[] {
  if (type !== TYPE.COMMENT || !message?.includes('@')) return [];
  const members = users(c).all({ id: list ? membersOfList(c, list) : membersOfWorkspace(c, workspaceId!) });
  const idByName = new Map(members.map(member => [member.username.toLowerCase(), member.id]));
  const ids = [...message.toLowerCase().matchAll(getMentionUsernameRegex())].flatMap(([, mention = '']) => {
    const [name = ''] = /^[\w.-]{0,200}/.exec(mention.slice(1))!;
    return idByName.get(name) ?? idByName.get(name.replace(/[.-]+$/, '')) ?? [];
  });
  return [...new Set(ids)];
}

function testOf(c: Change, { userId, listId, filterId, listEntryId }: Following): (activity: Activity) => boolean {
  if (listEntryId !== null) return activity => activity.listEntryId === listEntryId;
  // A bulk change leaves one activity that counts the entries, and one for each entry. Only the count is told here.
  if (filterId === null) return activity => !activity.isBulk || activity.listEntryId === null;
  const filter = filters(c).get(filterId);
  if (filter.deprecated_at || !isSeenBy(filter, userId)) return () => false;
  const subscriber = { ...c, user: users(c).get(userId) };
  const passes = compileQuestion(subscriber, listId, { filter: filter.filterTree, allowDeprecated: true });
  return ({ listEntryUUID }) => {
    const entry = listEntryUUID && findEntry(c, listId, listEntryUUID);
    try {
      return !!entry && passes(entry);
    } catch (error) {
      // No follower's filter may stop somebody else's edit. Rather too much news than none.
      if (error instanceof Refusal) return true;
      throw error;
    }
  };
}

function addsPerson({ changedData }: Activity, userId: number): boolean {
  const has = (ids: unknown) => Array.isArray(ids) && ids.includes(userId);
  return has(changedData?.persons?.valueTo) && !has(changedData?.persons?.valueFrom);
}

/** What a follower of a list or its entries is to hear of: how many things changed, and the activities unless too many. */
const followersNews = toldOnce<{ userId: number; listId: number; count: number; activityIds: number[] }>(
  'followersNews',
);

const toldActivities = perChange(() => new Map<number, Activity | undefined>());

/** Many may follow a long text, so it is read once for all of them. */
function activityInShort(c: Change, id: number): Activity | undefined {
  const known = toldActivities(c);
  if (!known.has(id)) known.set(id, inShort(activities(c).find(id)));
  return known.get(id);
}

export const tellFollowers = followersNews.by((c, news) => {
  for (const own of Object.values(groupBy(news, ({ userId, listId }) => `${userId} ${listId}`))) {
    const { userId, listId } = own[0]!;
    const list = lists(c).find(listId);
    // Either may have gone since the first portion.
    if (!list || !mayInList(c, userId, list, 'getListActivities')) continue;
    const count = sumBy(own, each => each.count);
    if (count > mostNotifications) {
      const details = { status: String(TYPE.BULK_COUNT), activityBulk_rowcount: count };
      notify(c, userId, notificationTypes.SUBSCRIPTION, list, { activityType: TYPE.BULK_COUNT, details });
    } else
      for (const activity of own.flatMap(each => each.activityIds.flatMap(id => activityInShort(c, id) ?? [])))
        notify(c, userId, notificationTypes.SUBSCRIPTION, list, { activity });
  }
});

/** Nobody hears of one thing twice: a mention or an assignment goes before a subscription. */
export const notifyOfActivities = activitiesRecorded.on((c, { list, activities: recorded }) => {
  if (!c.user) return;
  const mentions = new Map(recorded.map(activity => [activity, mentionedIn(c, activity, list)]));
  for (const [activity, userIds] of mentions)
    for (const userId of userIds)
      notify(c, userId, notificationTypes.MENTION, list ?? workspaces(c).get(activity.workspaceId!), { activity });
  if (!list) return;

  const following = [
    ...subscriptions(c).all({ listId: list.id, listEntryId: null }),
    ...subscriptions(c).all({ listId: list.id, listEntryId: recorded.map(activity => activity.listEntryId) }),
  ];
  for (const own of Object.values(groupBy(following, each => each.userId))) {
    const { userId } = own[0]!;
    if (userId === c.user.id || !mayInList(c, userId, list, 'getListActivities')) continue;
    const tests = own.map(each => testOf(c, each));
    const news = recorded.filter(
      each => !mentions.get(each)!.includes(userId) && !addsPerson(each, userId) && tests.some(test => test(each)),
    );
    const count = new Set(news.map(activity => activity.listEntryId)).size;
    const activityIds = count > mostNotifications ? [] : news.map(activity => activity.id);
    if (count) followersNews.add(c, { userId, listId: list.id, count, activityIds });
  }
});
