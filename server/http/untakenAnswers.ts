import { finished } from 'node:stream';
import { MINUTE } from '@/shared/dates/zonedTime';
import type { Caller } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import type { Exchange } from './identifyCaller';

interface Untaken {
  length: number;
  waiting: (() => void)[];
}

const untaken = perServer(() => new Map<number | string, Untaken>());

const keyOf = ({ user }: Caller, { request }: Exchange) => user?.id ?? request.ip;

/** Whether the answers that this caller has asked for and not taken yet fill too much of the memory. */
export const hasManyUntaken = (server: Context, caller: Caller, http: Exchange): boolean =>
  (untaken(server).get(keyOf(caller, http))?.length ?? 0) > server.settings.memory / 8;

/**
 * Counts an answer that is ready until it has been sent or its connection has ended, which happens one to two minutes
 * after the last byte that was taken.
 */
export function countUntaken(server: Context, caller: Caller, http: Exchange, length: number): void {
  const key = keyOf(caller, http);
  const all = untaken(server);
  const own = all.get(key) ?? { length: 0, waiting: [] };
  all.set(key, own);
  own.length += length;
  const response = http.reply.raw;
  if (response.socket?.setTimeout) response.setTimeout(MINUTE);
  finished(response, () => {
    own.length -= length;
    if (!own.length) all.delete(key);
    for (const goOn of own.waiting.splice(0)) goOn();
  });
}

/** Lets a caller's request wait while `hasManyUntaken`. Nobody else has to. */
export async function untilTaken(server: Context, caller: Caller, http: Exchange): Promise<void> {
  while (hasManyUntaken(server, caller, http)) {
    await new Promise<void>(goOn => untaken(server).get(keyOf(caller, http))!.waiting.push(goOn));
    if (http.request.raw.socket.destroyed) throw new Refusal('BAD_REQUEST', 'The sender has gone.');
  }
}
