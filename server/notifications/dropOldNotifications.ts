import { defaultApp } from '@/shared/constants/apps';
import { DAY } from '@/shared/dates/zonedTime';
import { change } from '../core/change';
import { isoTime } from '../core/Clock';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { notifications, removeNotifications } from './notifications';

const keptFor = 365 * DAY;
const batchSize = 500;

const timer = perServer(() => ({ callOff: () => {} }));

function dropBatch(server: Context) {
  let wait = DAY;
  try {
    const limit = isoTime(server.clock.now() - keptFor);
    const old = notifications(server).select('WHERE isRead AND created_at < ? LIMIT ?', [limit, batchSize]);
    if (old.length) change(server, { user: null, appType: defaultApp.type }, c => removeNotifications(c, old));
    if (old.length === batchSize) wait = 0;
  } catch (error) {
    console.error(error);
  }
  timer(server).callOff = server.clock.after(wait, () => dropBatch(server));
}

/** At the start and then daily: those that were read and are older than a year. */
export const dropOldNotifications = [onStart(dropBatch), onStop(server => timer(server).callOff())];
