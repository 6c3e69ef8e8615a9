/*
 * Answers sign-in and calendar requests over HTTP on a local port, from calendars and events held
 * in memory. A request passes the sign-in paths first, then the check of the bearer token, then
 * `refuse`, and only then reaches `answer`, which hands event listings to `page`. One counter ties
 * the state together: a change to an event takes the next version, and a sync token is such a
 * version written as text. It has to be started inside a running test, because it closes its
 * server when that test finishes.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { onTestFinished } from 'vitest';
import type { CalendarEvent } from '../googleCalendar';

type Held = CalendarEvent & { version: number };

/**
 * Speaks the documented form of the calendar service, for one account that gives its consent at once. Pages are short,
 * and `refuse` decides what is turned down.
 */
export async function calendarStandIn(now: () => number = Date.now) {
  const calendars = new Map([
    ['cleo@example.com', 'Cleo'],
    ['work', 'Work'],
  ]);
  const events = new Map<string, Held>();
  let version = 0;
  // Sync tokens below this number are answered with 410. At version 7, `forgetTokens` sets it to
  // 8, so that even the newest token, 7, is too old.
  let oldestToken = 0;
  const service = {
    url: '',
    events,
    /** The account's owner has taken the consent back. */
    isRevoked: false,
    /** Each change that a client has made. */
    writes: [] as string[],
    // A test puts its own function here. With `isDone` the change is carried out and the refusal
    // sent all the same, as when a client never learns that its call succeeded.
    refuse: (_method: string, _path: string): { status: number; reason?: string; isDone?: boolean } | undefined =>
      undefined,
    /** As its owner would, in the service's own app. */
    put(id: string, changes: Partial<CalendarEvent>) {
      // The stamp comes last, so a change cannot bring its own version or time. The status comes
      // before the changes, so they may override it; without one, a cancelled event is confirmed
      // again.
      events.set(id, { ...events.get(id), id, status: 'confirmed', ...changes, ...stamp() });
    },
    // The event stays in the map as cancelled, with its content gone, so that a later reading by
    // token still reports the deletion.
    remove: (id: string) => void events.set(id, { id, status: 'cancelled', ...stamp() }),
    forgetTokens: () => void (oldestToken = version + 1),
  };
  const stamp = () => ({ updated: new Date(now()).toISOString(), version: ++version });
  const shown = ({ version: _, ...event }: Held) => event;
  const live = (id: string) => events.has(id) && events.get(id)!.status !== 'cancelled';

  function page(query: URLSearchParams): [number, unknown] {
    if (query.get('singleEvents') !== 'true' || query.get('showDeleted') !== 'true') return [400, null];
    const since = Number(query.get('syncToken') ?? 0);
    if (query.has('syncToken') && (since < oldestToken || query.has('timeMin') || query.has('timeMax')))
      return [since < oldestToken ? 410 : 400, null];
    const startOf = ({ start }: CalendarEvent) => Date.parse(start?.dateTime ?? start?.date ?? '');
    // The comparisons are negated because a missing bound parses to NaN, for which both are false:
    // such a bound, or an event without a start, then excludes nothing.
    const isInWindow = (event: Held) =>
      event.status === 'cancelled' ||
      (!(startOf(event) < Date.parse(query.get('timeMin') ?? '')) &&
        !(startOf(event) >= Date.parse(query.get('timeMax') ?? '')));
    const found = [...events.values()].filter(event => event.version > since && isInWindow(event));
    // What changes while somebody reads comes with the next reading.
    const [from = 0, begun = version] = (query.get('pageToken') ?? '').split('-').filter(Boolean).map(Number);
    // With three events at version 9, the first page holds two and names the next one "2-9"; the
    // second holds the last and gives the token "9". An event changed in between has version 10
    // and so is found from that token.
    const isLast = from + 2 >= found.length;
    const next = isLast ? { nextSyncToken: String(begun) } : { nextPageToken: `${from + 2}-${begun}` };
    return [200, { items: found.slice(from, from + 2).map(shown), ...next }];
  }

  function answer(
    method: string,
    path: string,
    query: URLSearchParams,
    body: CalendarEvent & { summary: string },
  ): [number, unknown] {
    if (path === 'users/me/calendarList/primary') return [200, { id: 'cleo@example.com', summary: 'Cleo' }];
    if (path === 'users/me/calendarList')
      return [200, { items: [...calendars].map(([id, summary]) => ({ id, summary })) }];
    if (path === 'calendars') {
      calendars.set(`new-${calendars.size}`, body.summary);
      return [200, { id: `new-${calendars.size - 1}`, summary: body.summary }];
    }
    const [, calendarId = '', eventId = ''] = /^calendars\/([^/]+)\/events\/?(.*)$/.exec(path) ?? [];
    if (!calendars.has(decodeURIComponent(calendarId))) return [404, null];
    if (method === 'GET') return page(query);
    const id = eventId || body.id;
    // Noted before the checks below, so writes answered with 409, 404 or 410 are listed, too. A
    // deletion has no summary of its own and shows the stored one.
    service.writes.push(`${method} ${body.summary ?? events.get(id)?.summary ?? ''}`);
    // Cancelled events count as well: the id of a deleted event cannot be added again, only
    // changed through `put`.
    if (method === 'POST' && events.has(id)) return [409, null];
    if (method !== 'POST' && !live(id)) return [method === 'DELETE' ? 410 : 404, null];
    if (method === 'DELETE') return [204, service.remove(id)];
    service.put(id, body);
    return [200, shown(events.get(id)!)];
  }

  const http = createServer(async (request, response) => {
    const sent = Buffer.concat(await request.toArray()).toString();
    const { pathname, searchParams: query } = new URL(request.url!, 'http://calendar');
    const reply = (status: number, content: unknown) =>
      response
        .writeHead(status, { 'content-type': 'application/json' })
        .end(status === 204 ? undefined : JSON.stringify(content));
    if (pathname === '/o/oauth2/v2/auth') {
      const back = new URL(query.get('redirect_uri')!);
      back.searchParams.set('state', query.get('state')!);
      back.searchParams.set('code', 'consent');
      return response.writeHead(302, { location: back.href }).end();
    }
    if (pathname === '/token') {
      const grant = new URLSearchParams(sent);
      const isKnown =
        !service.isRevoked && (grant.get('code') === 'consent' || grant.get('refresh_token') === 'lasting');
      return isKnown ? reply(200, { access_token: 'brief', refresh_token: 'lasting' }) : reply(400, {});
    }
    if (request.headers.authorization !== 'Bearer brief') return reply(401, {});
    const path = pathname.replace('/calendar/v3/', '');
    const refusal = service.refuse(request.method!, path);
    const run = () => answer(request.method!, path, query, JSON.parse(sent || '{}'));
    if (!refusal) return reply(...run());
    if (refusal.isDone) run();
    return reply(refusal.status, { error: { errors: [{ reason: refusal.reason }] } });
  }).listen(0, '127.0.0.1');
  // The system chooses the port, so the address is known only once the server listens.
  await once(http, 'listening');
  onTestFinished(() => void http.close());
  service.url = `http://127.0.0.1:${(http.address() as AddressInfo).port}`;
  return service;
}
