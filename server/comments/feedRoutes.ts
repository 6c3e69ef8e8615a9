import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity, ActivityFeed } from '@/shared/records/activity';
import { activities } from '../activities/recordActivity';
import type { UserChange } from '../core/change';
import { count, oneOf, optional } from '../core/shapes';
import { requireEntry } from '../entries/presentEntry';
import { type Call, route } from '../http/route';
import { accessesOf, listsOf } from '../sharing/rights';

const { TYPE, FILTER } = activityTypes;

/** SQL conditions. */
export const activityFilters: Record<number, string> = {
  [FILTER.NONE]: 'TRUE',
  [FILTER.SYSTEM_MESSAGES]: `type != ${TYPE.COMMENT}`,
  [FILTER.COMMENTS]: `type = ${TYPE.COMMENT}`,
  [FILTER.DELETED_AT]: `type = ${TYPE.DELETED_AT}`,
};

/** Of a change to many entries, only each entry's own feed shows more than the count. */
const withoutBulkDetails = 'NOT (isBulk AND listEntryId IS NOT NULL)';

const largestPage = 1000;

type FeedCall = UserChange & Pick<Call<'GET users/me/activities'>, 'query'>;

/** `places` are the SQL conditions that say whose feed it is, each with its one value. */
function feed(c: FeedCall, ...places: [sql: string, value: string | number][]): ActivityFeed {
  const {
    filter = FILTER.NONE,
    skip = 0,
    limit = 25,
  } = c.query({
    filter: optional(oneOf(Object.values(FILTER))),
    skip: optional(count),
    limit: optional(count),
  });
  // One query for each place, so that each is answered from an index alone.
  const rows = places
    .map(
      ([place]) => `SELECT id, coalesce(origin_created_at, created_at) AS time FROM activities
                    WHERE ${place} AND ${activityFilters[filter]} AND deprecated_at IS NULL`,
    )
    .join(' UNION ALL ');
  const values = places.map(([, value]) => value);
  const page = `JOIN (${rows} ORDER BY time DESC, id DESC LIMIT ? OFFSET ?) USING (id) ORDER BY time DESC, id DESC`;
  return {
    total: c.db.column<number>(`SELECT count(*) FROM (${rows})`, values)[0]!,
    activities: activities(c).page(page, [...values, Math.min(limit, largestPage), skip]).rows,
  };
}

/** What happened in these lists, and in these workspaces themselves. */
const feedAcross = (c: FeedCall, lists: { id: number }[], workspaceIds: number[]) =>
  feed(
    c,
    [
      `listId IN (SELECT value FROM json_each(?)) AND ${withoutBulkDetails}`,
      JSON.stringify(lists.map(list => list.id)),
    ],
    ['listId IS NULL AND workspaceId IN (SELECT value FROM json_each(?))', JSON.stringify(workspaceIds)],
  );

function ownFeed(c: FeedCall) {
  const workspaceIds = accessesOf(c, c.user.id).flatMap(access => access.workspaceId ?? []);
  return feedAcross(c, listsOf(c, c.user.id), workspaceIds);
}

export const feedRoutes = [
  route('GET users/me/activities', ownFeed),
  route('GET users/me/activites', ownFeed),
  route('GET workspaces/:workspaceAllId/activities', c => {
    const { id } = c.workspace;
    return feedAcross(
      c,
      listsOf(c, c.user.id).filter(list => list.workspaceId === id),
      [id],
    );
  }),
  route('GET lists/:listAllId/activities', c => feed(c, [`listId = ? AND ${withoutBulkDetails}`, c.list.id])),
  route('GET lists/:listAllId/entries/:entryAllId/activities', c =>
    feed(c, ['listEntryId = ?', requireEntry(c, c.list.id, c.params.entryAllId).id]),
  ),
  route('GET organizations/:organizationId/activities', c => {
    const { total, activities: found } = feed(c, ['organizationId = ?', c.organizationId]);
    // Activities of deleted people get the id -1. Without any id, they would look like those of an unknown provider.
    const idOf = ({ userId, originProvider }: Activity) => userId ?? (originProvider ? null : -1);
    return { total, activities: found.map(activity => ({ ...activity, userId: idOf(activity) })) };
  }),
];
