import { defaultApp } from '@/shared/constants/apps';
import { DAY } from '@/shared/dates/zonedTime';
import { atOnce } from '../core/atOnce';
import { change } from '../core/change';
import { isoTime } from '../core/Clock';
import { type Context, perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { onStart, onStop } from '../core/lifetime';
import { removeNotifications } from './notifications';

const keptFor = 365 * DAY;

const timer = perServer(() => ({ callOff: () => {} }));

function dropBatch(server: Context) {
  let wait = DAY;
  try {
    const limit = isoTime(server.clock.now() - keptFor);
    const read = server.db.all<{ id: number; length: number }>(
      'SELECT id, octet_length(details) AS length FROM notifications WHERE isRead ORDER BY id LIMIT ?',
      [atOnce.records],
    );
    // Those with the lowest ids are the oldest.
    const [first = []] = inGroups(read, atOnce.bytes, ({ length }) => length);
    const id = server.db.column<number>(
      'SELECT id FROM notifications WHERE id IN (SELECT value FROM json_each(?)) AND created_at < ?',
      [JSON.stringify(first.map(row => row.id)), limit],
    );
    if (id.length) change(server, { user: null, appType: defaultApp.type }, c => removeNotifications(c, { id }));
    if (id.length && id.length === first.length) wait = 0;
  } catch (error) {
    console.error(error);
  }
  timer(server).callOff = server.clock.after(wait, () => dropBatch(server));
}

/** At the start and then daily: those that were read and are older than a year. */
export const dropOldNotifications = [onStart(dropBatch), onStop(server => timer(server).callOff())];
