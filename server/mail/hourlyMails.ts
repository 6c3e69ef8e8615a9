import { HOUR } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';

/** `way` names from where to where the mails go. */
export function hasRoomForMail(c: Context, way: string, mostPerHour: number): boolean {
  const sql = 'SELECT count(*) FROM recentMails WHERE way = ? AND time > ?';
  return c.db.column<number>(sql, [way, c.clock.now() - HOUR])[0]! < mostPerHour;
}

/** Counts one more mail. False, and not counted, if the last hour had as many as it may have. */
export function countMail(c: Change, way: string, mostPerHour: number): boolean {
  if (!hasRoomForMail(c, way, mostPerHour)) return false;
  c.db.run('DELETE FROM recentMails WHERE time <= ?', [c.clock.now() - HOUR]);
  c.db.run('INSERT INTO recentMails VALUES (?, ?)', [way, c.clock.now()]);
  return true;
}
