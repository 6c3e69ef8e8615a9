/*
 * Answers devices that catch up with a list. They can ask for its latest change times, for pages
 * of entries or activities after a watermark, or for everything changed since a date. Paging rests
 * on `pageOf` and `watermarkOf` together: rows come ordered by `updated_at` and `id`, and the last
 * row's pair, sent back in the next body, is where the next page starts. Visitors get less: no
 * times for comments, deletions and accesses, and no activities in the delta.
 */
import { activityTypes } from '@/shared/constants/activityTypes';
import type { IsoTime, Stamped } from '@/shared/records/base';
import type { List } from '@/shared/records/list';
import type { Delta, ListChangeTimes, Watermark } from '@/shared/requests/entryAnswers';
import { activities } from '../activities/recordActivity';
import { activityFilters } from '../comments/feedRoutes';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { isoTime } from '../core/Clock';
import { Refusal } from '../core/Refusal';
import { count, integer, integers, nullable, oneOf, record, time } from '../core/shapes';
import { fieldsAsSeenBy, isPublished, isVisitor } from '../fields/fieldsAsSeenBy';
import { schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { openRoute, route } from '../http/route';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';
import { entriesAsSeenBy } from './entriesAsSeenBy';
import { pageOfEntries } from './storedEntries';

const { TYPE, FILTER } = activityTypes;

const largestPage = 1000;
const largestDelta = 500;

/** In the stored form, in which times compare as texts. */
const asStored = (given: string | null | undefined): IsoTime => (given ? isoTime(Date.parse(given)) : '');

/** The times of paged kinds are those of their newest records, which a device's watermark can reach. */
function changeTimesOf(c: Change, list: List): ListChangeTimes {
  // `max` over no rows still gives one row, holding null, so the first element is there even for
  // an empty list.
  const newest = (rows: string) => c.db.column<IsoTime | null>(`SELECT max(updated_at) FROM ${rows}`, [list.id])[0]!;
  const times = { ...listChanges.of(c, list.id), listEntries: newest('entries WHERE listId = ?') };
  // The keys stay in the answer as null, overriding whatever the spread brought along.
  if (isVisitor(c, c.user?.id, list)) return { ...times, deletions: null, comments: null, listAccesses: null };
  const newestOfType = (type: number) => newest(`activities WHERE listId = ? AND type = ${type}`);
  return { ...times, deletions: newestOfType(TYPE.DELETED_AT), comments: newestOfType(TYPE.COMMENT) };
}

/** The SQL condition and order of the page that a body asks for. */
function pageOf(body: unknown) {
  const { watermark, excludeDeprecatedBefore, limit } = checked(body, {
    watermark: nullable(record),
    excludeDeprecatedBefore: nullable(time),
    limit: nullable(count),
  });
  // A watermark needs both parts, since the time alone can't tell apart rows that were changed at
  // the same moment.
  const after = watermark && checked(watermark, { id: integer, updated_at: time });
  // Pairs are compared as a whole: after the watermark (T, 7), a row with id 8 changed at T still
  // comes, while row 7 doesn't. Without a watermark the pair is ('', 0), and '' sorts before any
  // time, so paging starts at the oldest row. Likewise, a missing `excludeDeprecatedBefore` lets
  // all deprecated rows through. A limit of 5000 is cut to 1000. The values must keep the order of
  // the question marks.
  return {
    sql: '(updated_at, id) > (?, ?) AND (deprecated_at IS NULL OR deprecated_at >= ?) ORDER BY updated_at, id LIMIT ?',
    values: [
      asStored(after?.updated_at),
      after?.id ?? 0,
      asStored(excludeDeprecatedBefore),
      Math.min(limit ?? 200, largestPage),
    ],
  };
}

/**
 * Needs the page in its query order, as the last row stands for all before it. An empty page gives
 * null.
 */
function watermarkOf(page: Watermark[]): Watermark | null {
  const last = page.at(-1);
  return last ? { id: last.id, updated_at: last.updated_at } : null;
}

/**
 * Deprecation is asked first: with `since` at 10:00, an item created at 10:05 and deprecated at
 * 10:10 is listed under `deprecated` alone.
 */
function deltaOf<Item extends Stamped>(changed: Item[], since: IsoTime): Delta<Item> {
  const delta: Delta<Item> = { created: [], updated: [], deprecated: [] };
  for (const item of changed)
    delta[item.deprecated_at ? 'deprecated' : item.created_at >= since ? 'created' : 'updated'].push(item);
  return delta;
}

const mostLists = 10_000;

export const syncRoutes = [
  openRoute('GET lists/:listAllId/updated-at', c => changeTimesOf(c, c.list)),

  route('POST multiple-lists/updated-at', c => {
    const { listIds } = c.body({ listIds: integers });
    if (listIds.length > mostLists) throw new Refusal('BAD_REQUEST', `A request names at most ${mostLists} lists.`);
    const asked = lists(c).all({ id: listIds });
    // Lists that the caller may not read are left out of the answer without a refusal.
    const readable = asked.filter(list => mayInList(c, c.user.id, list, 'getList', { orPublished: true }));
    return Object.fromEntries(readable.map(list => [list.id, changeTimesOf(c, list)]));
  }),

  openRoute('POST lists/:listAllId/entries/sync', c => {
    const { sql, values } = pageOf(c.uncheckedBody);
    // The page can end before its limit because of its size. The watermark is then that of the
    // last entry read, so the next request brings the rest.
    const { page } = pageOfEntries(c, `listId = ? AND ${sql}`, [c.list.id, ...values]);
    return { listEntries: entriesAsSeenBy(c, c.user?.id, page), nextWatermark: watermarkOf(page) };
  }),

  route('POST lists/:listAllId/activities/sync', c => {
    const { filter } = c.body({ filter: nullable(oneOf(Object.values(FILTER))) });
    const { sql, values } = pageOf(c.uncheckedBody);
    const rows = `listId = ? AND ${activityFilters[filter ?? FILTER.NONE]}`;
    const page = activities(c).page(`WHERE ${rows} AND ${sql}`, [c.list.id, ...values]).rows;
    return { activities: page, nextWatermark: watermarkOf(page) };
  }),

  openRoute('GET lists/:listAllId/recently-changed-resources', c => {
    const since = asStored(c.query({ fromDate: time }).fromDate);
    const readerId = c.user?.id;
    const isLimited = isVisitor(c, readerId, c.list);
    // One row more than a delta may hold is read, so that too many changes can be told from
    // exactly 500.
    const sql = `listId = ? AND updated_at >= ? ORDER BY updated_at LIMIT ${largestDelta + 1}`;
    // Null stands for too many changes, as opposed to a delta with empty lists, which says that
    // nothing changed.
    const unlessTooMany = <Item extends Stamped>(items: Item[]) =>
      items.length > largestDelta ? null : deltaOf(items, since);
    // For visitors `isWhole` is true, so they get an empty delta and not null.
    const happened = isLimited
      ? { rows: [], isWhole: true }
      : activities(c).page(`INDEXED BY activitiesByChange WHERE ${sql}`, [c.list.id, since]);
    const changed = pageOfEntries(c, sql, [c.list.id, since]);
    const fields = schemaOf(c, c.list.id).allElements.filter(
      field => field.updated_at >= since && (!isLimited || isPublished(field)),
    );
    return {
      listEntriesDelta: changed.isWhole ? unlessTooMany(entriesAsSeenBy(c, readerId, changed.page)) : null,
      listElementsDelta: deltaOf(fieldsAsSeenBy(c, readerId, fields), since),
      listActivitiesDelta: happened.isWhole ? unlessTooMany(happened.rows) : null,
    };
  }),
];
