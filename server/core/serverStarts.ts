import type { ServerStart } from '@/shared/requests/accountRequests';
import { isoTime } from './Clock';
import { type Context, perServer } from './Context';
import { onStart } from './lifetime';
import { randomText } from './secrets';

/** A device that has missed more of them reads everything anew, as if a copy had been restored. */
const mostKept = 200;

const own = perServer(({ db }) => {
  const [last = 0] = db.column<number>('SELECT last FROM clock');
  return { start: { name: randomText(8), after: isoTime(last) }, isStored: false };
});

/** Within a transaction, before it stores a new last time. On a full disk it is left to the first that succeeds. */
export function storeOwnStart(c: Context): void {
  const state = own(c);
  if (state.isStored) return;
  c.db.run('INSERT INTO serverStarts (name, after) VALUES (?, ?)', [state.start.name, state.start.after]);
  c.db.run('DELETE FROM serverStarts WHERE id <= (SELECT max(id) FROM serverStarts) - ?', [mostKept]);
  state.isStored = true;
  c.db.onRollback(() => (state.isStored = false));
}

/** Oldest first. The last one is this server's own. */
export function serverStarts(c: Context): ServerStart[] {
  const { start, isStored } = own(c);
  const stored = c.db.all<ServerStart>('SELECT name, after FROM serverStarts ORDER BY id');
  return isStored ? stored : [...stored, start];
}

export const ownStart = (c: Context): string => own(c).start.name;

export const recordStart = onStart(server => server.db.transaction(() => storeOwnStart(server)));
