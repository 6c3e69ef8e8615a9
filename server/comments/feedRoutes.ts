import { activityTypes } from '@/shared/constants/activityTypes';
import type { ActivityFeed } from '@/shared/records/activity';
import { activities } from '../activities/recordActivity';
import { count, oneOf, optional } from '../core/shapes';
import { requireEntry } from '../entries/presentEntry';
import { type Call, route } from '../http/route';
import { accesses, listsOf } from '../sharing/rights';

const { TYPE, FILTER } = activityTypes;

const conditions: Record<number, string> = {
  [FILTER.NONE]: 'TRUE',
  [FILTER.SYSTEM_MESSAGES]: `type != ${TYPE.COMMENT}`,
  [FILTER.COMMENTS]: `type = ${TYPE.COMMENT}`,
  [FILTER.DELETED_AT]: `type = ${TYPE.DELETED_AT}`,
};

/** Of a change to many entries, only each entry's own feed shows more than the count. */
const withoutBulkDetails = 'NOT (isBulk AND listEntryId IS NOT NULL)';

const largestPage = 1000;

/** `place` is the SQL condition that says whose feed it is. */
function feed(c: Call<'GET users/me/activities'>, place: string, values: (string | number)[]): ActivityFeed {
  const {
    filter = FILTER.NONE,
    skip = 0,
    limit = 25,
  } = c.query({
    filter: optional(oneOf(Object.values(FILTER))),
    skip: optional(count),
    limit: optional(count),
  });
  const rows = `WHERE (${place}) AND ${conditions[filter]} AND deprecated_at IS NULL`;
  const page = 'ORDER BY coalesce(origin_created_at, created_at) DESC, id DESC LIMIT ? OFFSET ?';
  return {
    total: c.db.column<number>(`SELECT count(*) FROM activities ${rows}`, values)[0]!,
    activities: activities(c).select(`${rows} ${page}`, [...values, Math.min(limit, largestPage), skip]),
  };
}

/** What happened in these lists, and in these workspaces themselves. */
const feedAcross = (c: Call<'GET users/me/activities'>, lists: { id: number }[], workspaceIds: (number | null)[]) =>
  feed(
    c,
    `listId IN (SELECT value FROM json_each(?)) AND ${withoutBulkDetails}
      OR listId IS NULL AND workspaceId IN (SELECT value FROM json_each(?))`,
    [JSON.stringify(lists.map(list => list.id)), JSON.stringify(workspaceIds)],
  );

export const feedRoutes = [
  route('GET users/me/activities', c => {
    const held = accesses(c).all({ userId: c.user.id, listId: null });
    return feedAcross(
      c,
      listsOf(c, c.user.id),
      held.map(access => access.workspaceId),
    );
  }),
  route('GET workspaces/:workspaceAllId/activities', c => {
    const { id } = c.workspace;
    return feedAcross(
      c,
      listsOf(c, c.user.id).filter(list => list.workspaceId === id),
      [id],
    );
  }),
  route('GET lists/:listAllId/activities', c => feed(c, `listId = ? AND ${withoutBulkDetails}`, [c.list.id])),
  route('GET lists/:listAllId/entries/:entryAllId/activities', c =>
    feed(c, 'listEntryId = ?', [requireEntry(c, c.list.id, c.params.entryAllId).id]),
  ),
];
