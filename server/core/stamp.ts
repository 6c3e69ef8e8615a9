import type { IsoTime } from '@/shared/records/base';
import { isoTime } from './Clock';
import { type Context, perServer } from './Context';
import { ownStart, storeOwnStart } from './serverStarts';

const times = perServer(({ db }) => {
  const [last = 0] = db.column<number>('SELECT last FROM clock');
  return { last, stored: last };
});

/** The time of one changed record: the clock's, but later than every time given before, also before a restart. */
export function stamp(c: Context): IsoTime {
  const time = times(c);
  time.last = Math.max(c.clock.now(), time.last + 1);
  return isoTime(time.last);
}

/** Begins every transaction. If it fails, nobody has seen its times, and none of them is left for others to store. */
export function takeBackStampsOnFailure(c: Context): void {
  const time = times(c);
  const before = { ...time };
  c.db.onRollback(() => Object.assign(time, before));
}

/** Ends every transaction, so that no stored record is newer than the time from which a restart goes on. */
export function storeLastStamp(c: Context): void {
  const time = times(c);
  if (time.last === time.stored) return;
  storeOwnStart(c);
  c.db.run('UPDATE clock SET last = ?', [time.last]);
  time.stored = time.last;
}

/** How far the server's data has come, as `momentHeader` tells it. */
export const presentMoment = (c: Context): string => `${ownStart(c)} ${isoTime(times(c).last)}`;
