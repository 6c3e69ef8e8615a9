import { chunk, omit, pick, sortBy } from 'es-toolkit';
import { createEntry } from '@/shared/entries/createEntry';
import { updateEntry } from '@/shared/entries/updateEntry';
import { calendarDay } from '@/shared/dates/dayOf';
import { DAY } from '@/shared/dates/zonedTime';
import type { SavedEntry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { unseal } from '../core/secrets';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { moveToTrash } from '../entries/removeEntries';
import { type ConnectedChange, connections, inConnection, type Link, links } from './connections';
import {
  type Content,
  contentOfEntry,
  contentOfEvent,
  contentParts,
  eventOfContent,
  isDay,
  valuesOfContent,
} from './content';
import { CalendarRefusal, type Calendars, type CalendarEvent, openGoogleCalendars } from './googleCalendar';

/** How far ahead the events of a series become entries. */
const HORIZON = 366 * DAY;
const EVENTS_PER_CHANGE = 50;
const ENTRIES_PER_CHANGE = 200;

const isGone = (error: unknown) => error instanceof CalendarRefusal && (error.status === 404 || error.status === 410);

const othersTurn = () => new Promise(resolve => setImmediate(resolve));

const liveEntry = (c: ConnectedChange, uuid: string): SavedEntry | undefined => {
  const entry = entriesOf(c, c.list.id).get(uuid);
  return entry?.deprecated_at ? undefined : entry;
};

/** Which parts differ from what they were. */
const changedParts = (now: Content, before: Partial<Content>) =>
  contentParts.filter(part => now[part] !== before[part]);

const keysOf = (content: Partial<Content>) => Object.keys(content) as (keyof Content)[];

function isInReach({ clock, connection, fields }: ConnectedChange, time: string): boolean {
  const [start = '', end = ''] = time.split('/');
  const { fromDate } = connection;
  const from = isDay(end) ? calendarDay(fromDate, true, fields.timezone) : fromDate;
  return !!time && end >= (from ?? '') && start < isoTime(clock.now() + HORIZON);
}

/** Entries without an event, by their content: an event that is met for the first time may be one of them. */
type Unlinked = Map<string, string>;
const keyOf = ({ title, time }: Content) => JSON.stringify([title, time]);

function findUnlinked(c: ConnectedChange): Unlinked {
  const linked = new Set(
    links(c)
      .all({ connectionId: c.connection.id })
      .map(link => link.entryUuid),
  );
  const free = entriesOf(c, c.list.id)
    .all()
    .filter(entry => !entry.deprecated_at && !linked.has(entry.uuid));
  return new Map(free.map(entry => [keyOf(contentOfEntry(entry, c.fields)), entry.uuid]));
}

function takeNewEvent(c: ConnectedChange, eventId: string, eventContent: Content, unlinked: Unlinked | undefined) {
  if (!isInReach(c, eventContent.time)) return;
  const twin = unlinked?.get(keyOf(eventContent));
  unlinked?.delete(keyOf(eventContent));
  const entryUuid = twin ?? newUuid();
  if (!twin) {
    const values = valuesOfContent(eventContent, c.fields);
    editEntries(c, c.list.id, edit => createEntry(edit, { ...values, uuid: entryUuid, sortOrder: 'highest' }));
  }
  const entryContent = contentOfEntry(liveEntry(c, entryUuid)!, c.fields);
  links(c).insert({ connectionId: c.connection.id, eventId, entryUuid, entryContent, eventContent });
}

/** Of a part that both sides have changed, the later change counts. */
function takeEvent(c: ConnectedChange, event: CalendarEvent, unlinked: Unlinked | undefined): void {
  const link = links(c).all({ connectionId: c.connection.id, eventId: event.id })[0];
  const entry = link && liveEntry(c, link.entryUuid);
  if (event.status === 'cancelled') {
    if (link) links(c).delete({ id: link.id });
    if (entry) moveToTrash(c, c.list.id, [entry.uuid]);
    return;
  }
  const theirs = contentOfEvent(event);
  if (!link) return takeNewEvent(c, event.id, theirs, unlinked);
  const theirsChanged = link && changedParts(theirs, link.eventContent);
  if (!entry || !theirsChanged?.length) return;
  const ours = contentOfEntry(entry, c.fields);
  const isLater = Date.parse(event.updated ?? '') > Date.parse(entry.updated_at);
  const oursChanged = changedParts(ours, link.entryContent);
  const taken = theirsChanged.filter(part => isLater || !oursChanged.includes(part));
  if (taken.length) {
    const values = valuesOfContent(pick(theirs, taken), c.fields, entry);
    editEntries(c, c.list.id, edit => updateEntry(edit, entry.uuid, values));
  }
  const after = contentOfEntry(liveEntry(c, entry.uuid)!, c.fields);
  links(c).update(link.id, {
    eventContent: theirs,
    // The parts that were not taken still have to be sent. Without a former value here they count as changed, even if
    // somebody sets them back.
    entryContent: { ...omit(link.entryContent, theirsChanged), ...pick(after, taken) },
  });
}

/** What has changed at the service since the last time; once a day everything, since the horizon moves on. */
async function receive(server: Context, id: number, calendars: Calendars): Promise<void> {
  const { calendarId, syncToken, readAllAt, fromDate } = connections(server).get(id);
  const now = server.clock.now();
  const goesOn = syncToken !== null && now - readAllAt < DAY;
  const unlinked = syncToken ? undefined : inConnection(server, id, findUnlinked);
  const window = { timeMin: fromDate ?? undefined, timeMax: isoTime(now + HORIZON) };
  const pages = calendars.events(calendarId, goesOn ? { syncToken } : window);
  for (;;) {
    const page = await pages.next();
    if (page.done) {
      const progress = { syncToken: page.value ?? null, ...(!goesOn && { readAllAt: now }) };
      return inConnection(server, id, c => void connections(c).update(id, progress));
    }
    for (const events of chunk(page.value, EVENTS_PER_CHANGE)) {
      inConnection(server, id, c => {
        for (const event of events) takeEvent(c, event, unlinked);
      });
      await othersTurn();
    }
  }
}

/** What the service is to be told, and noted when it has taken it. */
interface Sending {
  linkId: number;
  /** What has changed here; undefined when the event is to go. */
  content?: Partial<Content>;
  send(calendars: Calendars, calendarId: string): Promise<CalendarEvent | null>;
}

const removal = ({ id, eventId }: Pick<Link, 'id' | 'eventId'>): Sending => ({
  linkId: id,
  send: (calendars, calendarId) => calendars.deleteEvent(calendarId, eventId),
});

function nextSending(c: ConnectedChange, uuid: string): Sending | undefined {
  const connectionId = c.connection.id;
  const [known] = links(c).all({ connectionId, entryUuid: uuid });
  const entry = liveEntry(c, uuid);
  const content = entry && contentOfEntry(entry, c.fields);
  if (!content?.time) return known && removal(known);
  if (!known && !isInReach(c, content.time)) return undefined;
  const parts = changedParts(content, known?.entryContent ?? {});
  if (!parts.length) return undefined;
  // Noted before it is sent: when the answer is lost, the next try names the same event, and sends these parts anew.
  const link = known
    ? links(c).update(known.id, { entryContent: omit(known.entryContent, parts) })
    : links(c).insert({
        connectionId,
        entryUuid: uuid,
        eventId: newUuid().replaceAll('-', ''),
        entryContent: {},
        eventContent: {},
      });
  const changed = pick(content, parts);
  const event = { id: link.eventId, ...eventOfContent(changed) };
  return {
    linkId: link.id,
    content: changed,
    async send(calendars, calendarId) {
      const change = () => calendars.changeEvent(calendarId, event);
      if (Object.keys(link.eventContent).length) return change();
      return calendars.addEvent(calendarId, event).catch(error => {
        if (error instanceof CalendarRefusal && error.status === 409) return change();
        throw error;
      });
    },
  };
}

const ofErasedEntries = ({ connection, ...c }: ConnectedChange): Sending[] =>
  links(c)
    .select('WHERE connectionId = ? AND entryUuid NOT IN (SELECT uuid FROM entries)', [connection.id])
    .map(removal);

/** What the service cannot hold, or does not let the person change, must not stop the others. */
function ignoreRefusal(error: unknown): null {
  if (!(error instanceof CalendarRefusal && error.isForGood)) throw error;
  if (!isGone(error)) console.warn(error.message);
  return null;
}

async function send(server: Context, id: number, calendars: Calendars): Promise<void> {
  const { calendarId, sentUntil } = connections(server).get(id);
  async function deliver(sendings: Sending[]) {
    for (const { linkId, content, ...sending } of sendings) {
      const answer = await sending.send(calendars, calendarId).catch(ignoreRefusal);
      inConnection(server, id, c => {
        const link = links(c).find(linkId);
        if (!content) links(c).delete({ id: linkId });
        else if (answer && link)
          links(c).update(linkId, {
            entryContent: { ...link.entryContent, ...content },
            // The answer may hold more that is new to us: the next reading brings that.
            eventContent: { ...link.eventContent, ...pick(contentOfEvent(answer), keysOf(content)) },
          });
      });
    }
  }

  await deliver(inConnection(server, id, ofErasedEntries));
  const entries = inConnection(server, id, c => entriesOf(c, c.list.id).all());
  const written = sortBy(
    entries.filter(entry => entry.updated_at > sentUntil),
    ['updated_at'],
  );
  for (const some of chunk(written, ENTRIES_PER_CHANGE)) {
    await deliver(inConnection(server, id, c => some.flatMap(({ uuid }) => nextSending(c, uuid) ?? [])));
    inConnection(server, id, c => void connections(c).update(id, { sentUntil: some.at(-1)!.updated_at }));
    await othersTurn();
  }
}

/** Makes list and calendar the same. Fails when the service cannot be reached, and then goes on where it was. */
export async function syncCalendar(server: Context, id: number): Promise<void> {
  const sealed = inConnection(server, id, c => c.connection.sealedToken);
  const calendars = await openGoogleCalendars(server, unseal(server, sealed) ?? '');
  await receive(server, id, calendars).catch(error => {
    if (!isGone(error)) throw error;
    // The service no longer knows our sync token, so everything is read again.
    inConnection(server, id, c => void connections(c).update(id, { readAllAt: 0 }));
    return receive(server, id, calendars);
  });
  await send(server, id, calendars);
}
