import { groupBy, range } from 'es-toolkit';
import { DAY } from '@/shared/dates/zonedTime';
import { isoTime } from '../core/Clock';
import { nullable, optional, record, text } from '../core/shapes';
import { route } from '../http/route';

const followingDays = 30;
const mostRows = 100;

const dayOf = (time: number) => isoTime(time).slice(0, 'YYYY-MM-DD'.length);

/**
 * A row is a day on which people registered, the newest first. It begins with their number; then come those of them who
 * were active on each following day, as far as these are over or have begun. All days are those of UTC.
 */
export const retentionRoute = route('POST admin/retention', c => {
  const { language, abTestFilter } = c.body({ language: nullable(text(32)), abTestFilter: optional(record) });
  // This server puts nobody into the groups of an A/B test, so no row can match.
  if (abTestFilter) return [];
  const today = Date.parse(dayOf(c.clock.now()));
  const rows = c.db.all<{ day: string; following: number; people: number }>(
    `WITH cohorts AS (
       SELECT id, substr(registered_at, 1, 10) AS day FROM users
       WHERE registered_at >= ?1 AND (?2 IS NULL OR locale = ?2)),
     seen AS (
       SELECT day, id, 0 AS following FROM cohorts
       UNION SELECT day, cohorts.id, julianday(substr(created_at, 1, 10)) - julianday(day) AS following
       FROM cohorts JOIN activities ON userId = cohorts.id
       WHERE following BETWEEN 1 AND ${followingDays})
     SELECT day, CAST(following AS INTEGER) AS following, count(*) AS people FROM seen
     GROUP BY day, following ORDER BY day DESC, following`,
    [dayOf(today - (mostRows - 1) * DAY), language ?? null],
  );
  return Object.entries(groupBy(rows, row => row.day)).map(([day, found]) => ({
    dateInInternalFormat: day,
    days: range(Math.min(followingDays, (today - Date.parse(day)) / DAY) + 1).map(following => ({
      count: found.find(row => row.following === following)?.people ?? 0,
    })),
  }));
});
