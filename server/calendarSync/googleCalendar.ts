import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { type OAuthClient, refreshAccess } from '../connections/oauthPopup';
import type { Settings } from '../settings';

interface Moment {
  /** For a whole day. */
  date?: string | null;
  dateTime?: string | null;
}

/** As the service describes an event, as far as it concerns us. */
export interface CalendarEvent {
  id: string;
  status?: string;
  summary?: string;
  description?: string;
  start?: Moment;
  /** For whole days, the day after the last one. */
  end?: Moment;
  updated?: string;
}

export interface OutsideCalendar {
  id: string;
  summary?: string;
  summaryOverride?: string;
}

interface Page<Item> {
  items?: Item[];
  nextPageToken?: string;
  nextSyncToken?: string;
}

/** The service has turned a call down. */
export class CalendarRefusal extends Error {
  constructor(
    readonly status: number,
    readonly reason = '',
  ) {
    super(`Google Calendar answered with status ${status} ${reason}.`);
  }

  /** The same call would be turned down again. Too many calls are answered with 403, too. */
  get isForGood(): boolean {
    return this.status < 500 && ![401, 408, 429].includes(this.status) && !/limit|quota/i.test(this.reason);
  }
}

async function refusalOf(response: Response): Promise<CalendarRefusal> {
  const answer = (await response.json().catch(() => null)) as { error?: { errors?: { reason?: string }[] } } | null;
  return new CalendarRefusal(response.status, answer?.error?.errors?.[0]?.reason);
}

const TIME_LIMIT = 20_000;
const MOST_PAGES = 200;

function requireGoogle({ googleCalendar }: Settings) {
  if (!googleCalendar) throw new Refusal('BAD_REQUEST', 'REFUSALS.CALENDAR_NOT_SET_UP');
  return googleCalendar;
}

export function googleClient({ settings }: Context): OAuthClient {
  const { clientId, secret, url } = requireGoogle(settings);
  return {
    name: 'Google Calendar',
    authorizeUrl: `${url ?? 'https://accounts.google.com'}/o/oauth2/v2/auth`,
    tokenUrl: `${url ?? 'https://oauth2.googleapis.com'}/token`,
    clientId,
    secret,
    // The service gives lasting access only when the person is asked for it. By itself it asks just the first time.
    parameters: { access_type: 'offline', prompt: 'consent' },
  };
}

export const googleScope = 'https://www.googleapis.com/auth/calendar';

export type Calendars = Awaited<ReturnType<typeof openGoogleCalendars>>;

/** The calendars of one account, by version 3 of the service's interface. */
export async function openGoogleCalendars(server: Context, refreshToken: string) {
  const { url } = requireGoogle(server.settings);
  const base = `${url ?? 'https://www.googleapis.com'}/calendar/v3`;
  const { access_token: token } = await refreshAccess(googleClient(server), refreshToken);

  async function ask<Answer>(method: string, path: string, given: { query?: object; body?: object } = {}) {
    const address = new URL(`${base}/${path}`);
    for (const [key, value] of Object.entries(given.query ?? {}))
      if (value != null) address.searchParams.set(key, String(value));
    const response = await fetch(address, {
      method,
      headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
      body: given.body && JSON.stringify(given.body),
      redirect: 'error',
      signal: AbortSignal.timeout(TIME_LIMIT),
    });
    if (!response.ok) throw await refusalOf(response);
    return (response.status === 204 ? null : await response.json()) as Answer;
  }

  /** Page after page; returns the token from which the next reading can go on. */
  async function* pages<Item>(path: string, query: object): AsyncGenerator<Item[], string | undefined> {
    let pageToken: string | undefined;
    for (let count = 0; count < MOST_PAGES; count++) {
      const page: Page<Item> = await ask('GET', path, { query: { ...query, pageToken } });
      yield page.items ?? [];
      pageToken = page.nextPageToken;
      if (!pageToken) return page.nextSyncToken;
    }
    throw new Error('The calendar has too many pages.');
  }

  const eventsOf = (calendarId: string) => `calendars/${encodeURIComponent(calendarId)}/events`;
  return {
    async profile() {
      const { id } = await ask<OutsideCalendar>('GET', 'users/me/calendarList/primary');
      return { id, name: id };
    },
    /** Those that the account may write to. */
    async list(): Promise<OutsideCalendar[]> {
      const found: OutsideCalendar[] = [];
      for await (const items of pages<OutsideCalendar>('users/me/calendarList', { minAccessRole: 'writer' }))
        found.push(...items);
      return found;
    },
    create: (summary: string) => ask<OutsideCalendar>('POST', 'calendars', { body: { summary } }),
    /** Each event of a series by itself, and the deleted ones. */
    events: (calendarId: string, query: { syncToken: string } | { timeMin?: string; timeMax: string }) =>
      pages<CalendarEvent>(eventsOf(calendarId), { singleEvents: true, showDeleted: true, maxResults: 250, ...query }),
    addEvent: (calendarId: string, event: CalendarEvent) =>
      ask<CalendarEvent>('POST', eventsOf(calendarId), { body: event }),
    changeEvent: (calendarId: string, { id, ...changes }: CalendarEvent) =>
      ask<CalendarEvent>('PATCH', `${eventsOf(calendarId)}/${encodeURIComponent(id)}`, { body: changes }),
    deleteEvent: (calendarId: string, id: string) =>
      ask<null>('DELETE', `${eventsOf(calendarId)}/${encodeURIComponent(id)}`),
  };
}
