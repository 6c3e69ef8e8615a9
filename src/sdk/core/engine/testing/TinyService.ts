/*
 * Plays the server's part in memory, so that a test can decide what becomes of each writing
 * request. `fetch` first asks `fate`, then hands the request to `receive`, which compares its save
 * number with the last one of that name and changes entries only for a higher number. Tests read
 * the entries and the two logs afterwards, and may also fill the service directly through `put`.
 */
import { VoxnikErrorCodes, type ErrorRecord } from '@/shared/constants/errorCodes';
import type { Entry, EntryValues } from '@/shared/records/entry';

export interface Arrival {
  method: string;
  path: string;
  body: EntryValues;
  headers: Record<string, string>;
}

/** What the network or the server does to a request, in place of carrying it out and answering. */
export type Fate = 'lose request' | 'lose answer' | 'hang' | ErrorRecord | undefined;

const json = (body: unknown, status = 200) => Response.json(body, { status });
const refusal = (error: ErrorRecord) => json({ error }, error.statusCode);

/** Creates and changes entries, and counts saves as the real server does. */
export class TinyService {
  readonly entries = new Map<string, Entry>();
  /** Every request that came in, and those that were carried out. */
  readonly arrivals: Arrival[] = [];
  readonly applied: Arrival[] = [];
  fate: (request: Arrival) => Fate | Promise<Fate> = () => undefined;
  readonly #lastSaves = new Map<string, { number: number; outcome: ErrorRecord | { uuid: string } }>();
  #time = Date.UTC(2026, 0, 1);

  put(values: EntryValues): Entry {
    const held = this.entries.get(values.uuid as string) ?? { id: this.entries.size + 1, deprecated_at: null };
    // Each change moves the time on by a millisecond, so a later version of an entry is always the
    // newer one.
    const entry = { ...held, ...values, updated_at: new Date(++this.#time).toISOString() } as Entry;
    this.entries.set(entry.uuid, entry);
    return structuredClone(entry);
  }

  readonly fetch = async (url: string, init: RequestInit): Promise<Response> => {
    const path = new URL(url).pathname.replace('/api/v1/', '');
    // Reads get an empty list without asking `fate`, and appear in neither log.
    if (!init.method || init.method === 'GET') return json([]);
    const body = JSON.parse((init.body as string | undefined) ?? '{}') as EntryValues;
    const request = { method: init.method, path, body, headers: init.headers as Record<string, string> };
    const fate = await this.fate(request);
    if (fate === 'hang') return new Promise(() => {});
    // A lost request never reaches `receive`. A lost answer does, so its change is made, yet the
    // caller sees the same network error.
    const response =
      fate === 'lose request' ? undefined : this.receive(request, typeof fate === 'object' ? fate : undefined);
    if (!response || fate === 'lose answer') throw new TypeError('Failed to fetch');
    return response;
  };

  receive(request: Arrival, error?: ErrorRecord): Response {
    this.arrivals.push(request);
    // These refusals come before the number is noted, so a later try under the same number can
    // still be carried out.
    if (error && (error.statusCode >= 500 || error.statusCode === 401)) return refusal(error);
    const [name = '', text] = request.headers['voxnik-save']!.split(' ');
    const number = Number(text);
    const last = this.#lastSaves.get(name);
    if (last && number < last.number) return refusal(VoxnikErrorCodes.RESOURCE_ALREADY_EXISTS);
    // A repeated number gets the first outcome again: if number 3 arrives twice, `applied` grows
    // once. An injected refusal is remembered in the same way.
    const outcome = last?.number === number ? last.outcome : (error ?? this.#carryOut(request));
    this.#lastSaves.set(name, { number, outcome });
    if (!('uuid' in outcome)) return refusal(outcome);
    const entry = this.entries.get(outcome.uuid);
    return json({ answer: entry, changedEntries: [entry] });
  }

  #carryOut(request: Arrival): ErrorRecord | { uuid: string } {
    // 'lists/1/entries/a' yields list 1 and uuid a. A POST path ends at 'entries', so its uuid
    // comes from the body.
    const [, listId, , uuid = request.body.uuid as string] = request.path.split('/');
    if (request.method === 'POST' && this.entries.has(uuid)) return VoxnikErrorCodes.RESOURCE_ALREADY_EXISTS;
    if (request.method === 'PUT' && !this.entries.has(uuid)) return VoxnikErrorCodes.NOT_FOUND;
    this.applied.push(request);
    return this.put({ ...request.body, uuid, listId: Number(listId) });
  }
}
