import { chunk } from 'es-toolkit';
import { triggerTypes } from '@/shared/constants/webhooks';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import type { Notification } from '@/shared/records/activity';
import { activities } from '../activities/recordActivity';
import type { Change } from '../core/change';
import { type Context, perServer } from '../core/Context';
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

/** A person has one call under way at a time, so a slow receiver holds up nobody else's. */
const delivery = perServer(server => ({ server, busyUsers: new Set<number>(), isStopped: false, callOff: () => {} }));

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

/** False when it should be tried again. */
async function send(server: Context, { webhookId, recordIds }: WebhookCall): Promise<boolean> {
  const webhook = webhooks(server).get(webhookId);
  const records = recordsOf(server, webhook, recordIds).filter((record: Place) => mayHear(server, webhook, record));
  const url = unseal(server, webhook.sealedUrl);
  if (!records.length || !url) return true;
  // A webhook for a Teams channel is never about notifications: registering one is refused.
  const news = records as Exclude<(typeof records)[number], Notification>[];
  const body =
    webhook.provider === 'msteams'
      ? inLanguage(webhook.locale, () => teamsMessage(server, news, webhook.userId))
      : records;
  const headers = { 'content-type': 'application/json' };
  const answer = await fetchGivenAddress(server, url, { method: 'POST', headers, body: JSON.stringify(body) });
  return answer.status >= 200 && answer.status < 300;
}

async function deliver(server: Context, call: WebhookCall): Promise<void> {
  const state = delivery(server);
  const isDone = await send(server, call).catch(() => false);
  if (state.isStopped) return;
  const pause = isDone ? undefined : pauses[call.failures];
  if (!isDone && !pause) console.error(`A call of webhook ${call.webhookId} was given up.`);
  if (!pause) calls(server).delete({ id: call.id });
  else if (calls(server).find(call.id))
    calls(server).update(call.id, { failures: call.failures + 1, dueAt: server.clock.now() + pause });
}

function deliverWhatIsDue(c: Context): void {
  const state = delivery(c);
  const { server, busyUsers } = state;
  state.callOff();
  while (!state.isStopped && busyUsers.size < MOST_AT_ONCE) {
    const [call] = calls(server).select(
      'WHERE userId NOT IN (SELECT value FROM json_each(?)) ORDER BY dueAt, id LIMIT 1',
      [JSON.stringify([...busyUsers])],
    );
    if (!call) return;
    const wait = call.dueAt - server.clock.now();
    if (wait > 0) return void (state.callOff = server.clock.after(wait, () => deliverWhatIsDue(server)));

    busyUsers.add(call.userId);
    const goOn = () => {
      busyUsers.delete(call.userId);
      deliverWhatIsDue(server);
    };
    // A call with nothing left to send ends at once. `setImmediate` lets requests through between many of those.
    deliver(server, call).then(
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
