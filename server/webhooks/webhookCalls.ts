import { chunk, sumBy } from 'es-toolkit';
import { triggerTypes } from '@/shared/constants/webhooks';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import type { Notification } from '@/shared/records/activity';
import { activities } from '../activities/recordActivity';
import { atOnce } from '../core/atOnce';
import type { Change } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { onStart, onStop } from '../core/lifetime';
import { unseal } from '../core/secrets';
import { inLanguage } from '../core/speech';
import { table } from '../core/table';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { findStoredEntry } from '../entries/storedEntries';
import { fetchGivenAddress } from '../http/fetchGivenAddress';
import { notificationRecord, notifications } from '../notifications/notifications';
import { teamsMessage } from './teamsMessage';
import { mayHear, type Place, type WebhookRow, webhooks } from './webhooks';

interface WebhookCall {
  id: number;
  webhookId: number;
  userId: number;
  /** All of them belong to one list or workspace. */
  recordIds: number[];
  failures: number;
  dueAt: number;
}

/** Between the five tries. */
const pauses = [MINUTE, 10 * MINUTE, HOUR, 6 * HOUR];
const RECORDS_PER_CALL = 100;
const MOST_WAITING = 1000;
const MOST_AT_ONCE = 16;

const calls = table<WebhookCall, 'failures'>('webhookCalls');

const delivery = perServer(server => ({
  server,
  /** A person has one call under way at a time, so a slow receiver holds up nobody else's. */
  busyUsers: new Set<number>(),
  /** Whether a call with a record longer than `atOnce.bytes` is under way. There is only one at a time. */
  hasLongCall: false,
  /** Those whose next call has to wait for that one. */
  waitingUsers: new Set<number>(),
  isStopped: false,
  callOff: () => {},
}));

/** The bytes of each record that still exists, without reading it. */
function lengthsOf(c: Context, { triggerType }: WebhookRow, ids: number[]): Map<number, number> {
  const [clause, values] = ['WHERE id IN (SELECT value FROM json_each(?))', [JSON.stringify(ids)]];
  const found =
    triggerType === triggerTypes.NEW_NOTIFICATIONS
      ? notifications(c).lengths(clause, values)
      : triggerType === triggerTypes.NEW_ENTRIES
        ? c.db.all<{ id: number; length: number }>(
            `SELECT id, octet_length(record) AS length FROM entries ${clause}`,
            values,
          )
        : activities(c).lengths(clause, values);
  return new Map(found.map(({ id, length }) => [id, length]));
}

/** The first of a call's records, as many as are sent at once. They may have grown since the call was stored. */
function nextPart(c: Context, { webhookId, recordIds }: WebhookCall) {
  const lengths = lengthsOf(c, webhooks(c).get(webhookId), recordIds);
  const lengthOf = (id: number) => lengths.get(id) ?? 0;
  const [ids = []] = inGroups(recordIds, atOnce.bytes, lengthOf);
  const length = sumBy(ids, lengthOf);
  return { ids, length, isLong: length > atOnce.bytes };
}

/** What has been deleted since is left out. */
function recordsOf(c: Context, { triggerType, userId }: WebhookRow, id: number[]) {
  if (triggerType === triggerTypes.NEW_NOTIFICATIONS)
    return notifications(c)
      .all({ id })
      .map(row => notificationRecord(c, row));
  if (triggerType !== triggerTypes.NEW_ENTRIES) return activities(c).all({ id, deprecated_at: null });
  return entriesAsSeenBy(
    c,
    userId,
    id.flatMap(each => findStoredEntry(c, each) ?? []),
  );
}

/** Undefined where nothing is left to tell. As bytes it takes no room among the objects while the receiver is slow. */
function bodyOf(server: Context, webhook: WebhookRow, recordIds: number[]): Buffer | undefined {
  const records = recordsOf(server, webhook, recordIds).filter((record: Place) => mayHear(server, webhook, record));
  if (!records.length) return undefined;
  // A webhook for a Teams channel is never about notifications: registering one is refused.
  const news = records as Exclude<(typeof records)[number], Notification>[];
  const body =
    webhook.provider === 'msteams'
      ? inLanguage(webhook.locale, () => teamsMessage(server, news, webhook.userId))
      : records;
  return Buffer.from(JSON.stringify(body));
}

/** False when it should be tried again. */
async function send(server: Context, webhookId: number, recordIds: number[]): Promise<boolean> {
  const webhook = webhooks(server).get(webhookId);
  const body = bodyOf(server, webhook, recordIds);
  const url = unseal(server, webhook.sealedUrl);
  if (!body || !url) return true;
  const headers = { 'content-type': 'application/json' };
  const answer = await fetchGivenAddress(server, url, { method: 'POST', headers, body });
  return answer.status >= 200 && answer.status < 300;
}

async function deliver(server: Context, call: WebhookCall, part: ReturnType<typeof nextPart>): Promise<void> {
  const { id, webhookId, recordIds, failures } = call;
  const state = delivery(server);
  let isDone = true;
  if (part.length > server.settings.memory / 32)
    console.error(`Webhook ${webhookId} misses a record that is too long to be sent.`);
  else {
    state.hasLongCall ||= part.isLong;
    isDone = await send(server, webhookId, part.ids).catch(() => false);
    if (part.isLong) {
      state.hasLongCall = false;
      state.waitingUsers.clear();
    }
  }
  if (state.isStopped) return;
  const left = isDone ? recordIds.slice(part.ids.length) : recordIds;
  const pause = isDone ? 0 : pauses[failures];
  if (pause === undefined) console.error(`A call of webhook ${webhookId} was given up.`);
  if (pause === undefined || !left.length) calls(server).delete({ id });
  else if (calls(server).find(id))
    calls(server).update(
      id,
      isDone ? { recordIds: left, failures: 0 } : { failures: failures + 1, dueAt: server.clock.now() + pause },
    );
}

function deliverWhatIsDue(c: Context): void {
  const state = delivery(c);
  const { server, busyUsers, waitingUsers } = state;
  state.callOff();
  while (!state.isStopped && busyUsers.size < MOST_AT_ONCE) {
    const [call] = calls(server).select(
      'WHERE userId NOT IN (SELECT value FROM json_each(?)) ORDER BY dueAt, id LIMIT 1',
      [JSON.stringify([...busyUsers, ...waitingUsers])],
    );
    if (!call) return;
    const wait = call.dueAt - server.clock.now();
    if (wait > 0) return void (state.callOff = server.clock.after(wait, () => deliverWhatIsDue(server)));

    const part = nextPart(server, call);
    if (part.isLong && state.hasLongCall) {
      waitingUsers.add(call.userId);
      continue;
    }
    busyUsers.add(call.userId);
    const goOn = () => {
      busyUsers.delete(call.userId);
      deliverWhatIsDue(server);
    };
    // A call with nothing left to send ends at once. `setImmediate` lets requests through between many of those.
    deliver(server, call, part).then(
      () => setImmediate(goOn),
      error => {
        // The outcome could not be stored, so the same call will be made again, but not before a long pause.
        console.error(error);
        setTimeout(goOn, HOUR).unref();
      },
    );
  }
}

/** Stores the calls with the change that causes them. One that is under way when the server stops may arrive twice. */
export function queueCalls(c: Change, { id: webhookId, userId }: WebhookRow, ids: number[]): void {
  if (!ids.length) return;
  const batches = chunk(ids, RECORDS_PER_CALL);
  const room = Math.max(MOST_WAITING - calls(c).count({ webhookId }), 0);
  if (batches.length > room) console.error(`Webhook ${webhookId} has too many calls waiting, and misses some.`);
  for (const recordIds of batches.slice(0, room))
    calls(c).insert({ webhookId, userId, recordIds, dueAt: c.clock.now() });
  c.afterCommit(() => deliverWhatIsDue(c));
}

export const webhookDelivery = [
  onStart(deliverWhatIsDue),
  onStop(server => {
    delivery(server).isStopped = true;
    delivery(server).callOff();
  }),
];
