/*
 * Answers the back office's questions about how much the server is used, by whom and how it is
 * spread. The queries share a few table expressions as text, so that each figure means the same by
 * a live folder or list. Most figures come from a single query; those about entries go through
 * countEntries, which spreads its work over many turns of the event loop and therefore sits behind
 * slow routes. Deleted accounts leave their time in a table of their own, since nothing else would
 * remain to count.
 */
import { setImmediate as otherRequests } from 'node:timers/promises';
import { chunk, sumBy } from 'es-toolkit';
import { listVisibilityTypes } from '@/shared/constants/resources';
import { type UserRow, userDeleting } from '../accounts/users';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { count, time } from '../core/shapes';
import { writeCsv } from '../export/writeCsv';
import { route, slowRoute } from '../http/route';

/**
 * Bounds what ranked and largestFirst return. The groupings by number of members or lists are not
 * cut.
 */
const longestRanking = 100;

/**
 * An account is a registered person. What the server itself owns, such as the templates, belongs to nobody registered.
 */
const accountsTable = `accounts AS (SELECT * FROM users WHERE registered_at IS NOT NULL)`;
/**
 * Each table builds on the one before, so the order matters. A list counts only if its folder
 * does, and a folder only if a registered person made it: lists in a trashed folder drop out even
 * when they aren't in the trash themselves. The text leaves out WITH, because countByMembers needs
 * WITH RECURSIVE in front.
 */
const tables = `${accountsTable},
  teams AS (SELECT * FROM workspaces WHERE deprecated_at IS NULL AND created_by IN (SELECT id FROM accounts)),
  collections AS (SELECT * FROM lists WHERE deprecated_at IS NULL AND workspaceId IN (SELECT id FROM teams))`;

/** Who has a role where, with everybody in groups and their subgroups. */
const heldRoles = `
  inGroup (groupId, userId) AS (
    SELECT groupId, userId FROM groupMembers WHERE userId IS NOT NULL
    UNION SELECT outer.groupId, inGroup.userId FROM groupMembers AS outer JOIN inGroup ON outer.subgroupId = inGroup.groupId),
  held AS (
    SELECT listId, workspaceId, coalesce(accesses.userId, inGroup.userId) AS userId
    FROM accesses LEFT JOIN inGroup ON inGroup.groupId = accesses.groupId)`;

/**
 * The select must end in ORDER BY and one column without a direction, as "DESC" is put right
 * behind it. Rows of equal rank then follow their first column upwards: two owners with 2 folders
 * each come in the order of their ids.
 */
const ranked = <Row>(c: Context, select: string): Row[] =>
  c.db.all<Row>(`WITH ${tables} ${select} DESC, 1 LIMIT ${longestRanking}`);

/** `members` is a query for the id of a place and a member of it. */
const countByMembers = <Row>(c: Context, places: string, placeCount: string, members: string): Row[] =>
  c.db.all<Row>(
    `WITH RECURSIVE ${tables}, ${heldRoles}, members (placeId, userId) AS (${members})
     SELECT count(*) AS ${placeCount}, accessCount FROM (
       SELECT count(userId) AS accessCount FROM ${places} LEFT JOIN members ON placeId = id GROUP BY id)
     GROUP BY accessCount ORDER BY accessCount`,
  );

/**
 * A list with the number of its entries, or in the last route a folder with the sum of its lists.
 * The number isn't in the query's rows; it is added afterwards.
 */
interface Place {
  id: number;
  name: string;
  workspaceId: number;
  entryCount: number;
}

/**
 * An item's state stands in its own row, so this reads them all: a few lists at a time, with other requests between.
 */
async function countEntries({ db }: Context): Promise<Place[]> {
  // The lists are fixed here, before the first pause. One that is made during the count is missing
  // from the result.
  const places = db.all<Place>(`WITH ${tables} SELECT id, name, workspaceId FROM collections`);
  const counted: Place[] = [];
  // With 45 lists the rounds have 20, 20 and 5.
  for (const some of chunk(places, 20)) {
    for (const place of some) {
      // A count without grouping yields one row even for an empty list, so the number is there, if
      // need be as 0.
      const [entryCount] = db.column<number>(
        'SELECT count(*) FROM entries WHERE listId = ? AND deprecated_at IS NULL',
        [place.id],
      );
      counted.push({ ...place, entryCount: entryCount! });
    }
    // The queries are synchronous and hold up the whole process. Waiting for setImmediate lets
    // pending requests have their turn before the next lists; an already resolved promise would
    // not.
    await otherRequests();
  }
  return counted;
}

/**
 * Equal counts are ordered by id, so the ranking doesn't change from call to call: ids 7, 4 and 9
 * with 2, 2 and 5 entries become 9, 4, 7. The array passed in stays as it is.
 */
const largestFirst = (places: Place[]) =>
  places.toSorted((a, b) => b.entryCount - a.entryCount || a.id - b.id).slice(0, longestRanking);

/**
 * The last activity is null for somebody who never did anything. The query treats that as earlier
 * than any date, so with a minimum of 0 such people are lost too.
 */
type LostUser = Pick<UserRow, 'id' | 'fullname' | 'registered_at'> & {
  email: string;
  activityCount: number;
  lastActivity: string | null;
};

/** People who were here before `date`, have done at least so much, and nothing since. */
const findLostUsers = (c: Context, { date, minActivities }: { date: string; minActivities: number }) =>
  c.db.all<LostUser>(
    `WITH ${accountsTable}
     SELECT accounts.id, fullname, registered_at, count(activities.userId) AS activityCount,
       max(activities.created_at) AS lastActivity,
       (SELECT email FROM emails WHERE userId = accounts.id AND isPrimary) AS email
     FROM accounts LEFT JOIN activities ON activities.userId = accounts.id
     WHERE registered_at < ?1 GROUP BY accounts.id
     HAVING activityCount >= ?2 AND coalesce(lastActivity, '') < ?1 ORDER BY lastActivity DESC, accounts.id`,
    [isoTime(Date.parse(date)), minActivities],
  );

/**
 * Shared by the number and the CSV file, so that both take the same query and speak of the same
 * people.
 */
const lostUsersShape = { date: time, minActivities: count };

/**
 * The first element is no route but a listener that runs when a user is deleted.
 */
export const statisticsRoutes = [
  userDeleting.on((c, { registered_at }) => {
    // Only registered people are noted, as only they are counted as accounts. The row holds
    // nothing but the time.
    if (registered_at) c.db.run('INSERT INTO accountDeletions VALUES (?)', [isoTime(c.clock.now())]);
  }),

  route('GET admin/summary', c => ({
    users: c.db.column<number>('SELECT count(*) FROM users WHERE registered_at IS NOT NULL')[0]!,
  })),

  route('GET admin/user-activity-info-from-date', c => {
    // Brought into the form of the stored times, because SQL compares them as text.
    const since = isoTime(Date.parse(c.query({ date: time }).date));
    // EXISTS asks only whether there is some activity, so a person with many still counts once.
    // Deleted people are in neither of the first two numbers; theirs comes from accountDeletions.
    return c.db.get<{ active: number; inactive: number; deprecated: number }>(
      `WITH ${accountsTable}, seen AS (
         SELECT EXISTS (SELECT 1 FROM activities WHERE userId = accounts.id AND created_at >= ?1) AS isActive FROM accounts)
       SELECT count(*) FILTER (WHERE isActive) AS active, count(*) FILTER (WHERE NOT isActive) AS inactive,
         (SELECT count(*) FROM accountDeletions WHERE deleted_at >= ?1) AS deprecated FROM seen`,
      [since],
    )!;
  }),

  route('GET admin/lost-users', c => ({ lostUsers: findLostUsers(c, c.query(lostUsersShape)).length })),

  route('GET admin/lost-users/csv', c => {
    const lost = findLostUsers(c, c.query(lostUsersShape));
    // These cells must keep the order of the header below. Only null becomes an empty cell; an
    // activity count of 0 is written as "0".
    const rows = lost.map(({ id, fullname, email, registered_at, lastActivity, activityCount }) =>
      [id, fullname, email, registered_at, lastActivity, activityCount].map(cell => String(cell ?? '')),
    );
    const header = ['Id', 'Name', 'Email', 'Registered', 'Last activity', 'Activities'];
    c.http.reply.type('text/csv; charset=utf-8');
    return Buffer.from(writeCsv([header, ...rows], {}));
  }),

  slowRoute('GET admin/general-count-data', async c => {
    // This takes several turns, and the folders are counted after it, so on a busy server the two
    // may differ by what happened in between.
    const places = await countEntries(c);
    // A single NULL among the ids would make NOT IN true for no folder. None can get in, since
    // collections only has lists whose folder is among the teams.
    const { workspaces, emptyWorkspaces } = c.db.get<{ workspaces: number; emptyWorkspaces: number }>(
      `WITH ${tables} SELECT count(*) AS workspaces,
         count(*) FILTER (WHERE id NOT IN (SELECT workspaceId FROM collections)) AS emptyWorkspaces FROM teams`,
    )!;
    return { workspaces, emptyWorkspaces, lists: places.length, entries: sumBy(places, place => place.entryCount) };
  }),

  route('GET admin/emails-grouped-by-domain', c =>
    ranked(
      c,
      `SELECT lower(substr(email, instr(email, '@') + 1)) AS domainName, count(*) AS domainCount
       FROM emails WHERE userId IN (SELECT id FROM accounts) GROUP BY domainName ORDER BY domainCount`,
    ),
  ),

  route('GET admin/lists-grouped-by-member-count', c =>
    countByMembers(
      c,
      'collections',
      'listCount',
      `SELECT listId, userId FROM held WHERE listId IS NOT NULL
       UNION SELECT collections.id, userId FROM collections JOIN held ON held.workspaceId = collections.workspaceId
       WHERE visibility = ${listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS}`,
    ),
  ),

  route('GET admin/workspaces-grouped-by-member-count', c =>
    countByMembers(
      c,
      'teams',
      'workspaceCount',
      'SELECT DISTINCT workspaceId, userId FROM held WHERE workspaceId IS NOT NULL',
    ),
  ),

  route('GET admin/lists-sorted-by-file-data', c =>
    ranked(
      c,
      `SELECT collections.id AS listId, name AS listName, count(*) AS fileCount, sum(size) AS aggregatedSize
       FROM files JOIN collections ON listId = collections.id GROUP BY collections.id ORDER BY aggregatedSize`,
    ),
  ),

  slowRoute('GET admin/lists-sorted-by-entry-count', async c =>
    largestFirst(await countEntries(c)).map(({ id, name, entryCount }) => ({
      listId: id,
      listName: name,
      entryCount,
    })),
  ),

  route('GET admin/count-workspaces-grouped-by-list-count', c =>
    c.db.all(
      `WITH ${tables}
       SELECT count(*) AS workspaceCount, listCount FROM (
         SELECT count(collections.id) AS listCount FROM teams
         LEFT JOIN collections ON workspaceId = teams.id GROUP BY teams.id)
       GROUP BY listCount ORDER BY listCount`,
    ),
  ),

  route('GET admin/count-workspace-accesses-grouped-by-owner', c =>
    ranked(
      c,
      `SELECT accounts.id AS userId, fullname AS userFullname, count(*) AS workspaceCount
       FROM teams JOIN accounts ON accounts.id = teams.created_by GROUP BY accounts.id ORDER BY workspaceCount`,
    ),
  ),

  slowRoute('GET admin/workspaces-sorted-by-entry-count', async c => {
    // Adds up the lists of each folder: two lists with 5 and 3 entries give 8.
    const entryCounts = new Map<number, number>();
    for (const { workspaceId, entryCount } of await countEntries(c))
      entryCounts.set(workspaceId, (entryCounts.get(workspaceId) ?? 0) + entryCount);
    const teams = c.db.all<Place>(`WITH ${tables} SELECT id, name FROM teams`);
    // Starts from the folders and not from the sums, so that one without lists appears with 0.
    // largestFirst can rank folders as well, since it looks only at the id and the count.
    return largestFirst(teams.map(team => ({ ...team, entryCount: entryCounts.get(team.id) ?? 0 }))).map(
      ({ id, name, entryCount }) => ({ workspaceId: id, workspaceName: name, entryCount }),
    );
  }),
];
