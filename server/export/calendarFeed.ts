import { listAddons } from '@/shared/constants/addons';
import { defaultApp } from '@/shared/constants/apps';
import { calendarDaysOf } from '@/shared/dates/calendarDaysOf';
import { calendarDay } from '@/shared/dates/dayOf';
import { endInstant, startInstant } from '@/shared/dates/entryInstants';
import { DAY } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import { settingsOf } from '../accounts/ownUser';
import { users } from '../accounts/users';
import { isoTime } from '../core/Clock';
import { Refusal } from '../core/Refusal';
import { hashOf } from '../core/secrets';
import { isRecord, optional, uuid } from '../core/shapes';
import { queryEntries } from '../entries/queryEntries';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { slowOpenRoute } from '../http/route';
import { originOfList } from '../lists/originOfList';
import { lists } from '../lists/tables';
import { filters } from '../views/filters';
import { valueAsText } from './valueAsText';
import { writeInTurns } from './writeInTurns';

const escaped = (text: string) =>
  text
    .replaceAll(/[\\;,]/g, '\\$&')
    .replaceAll(/\r\n?|\n/g, '\\n')
    .replaceAll(/\p{Cc}/gu, ' ');

/** A line may have 75 bytes, and is never broken inside a letter. */
function folded(line: string): string {
  const bytes = Buffer.from(line);
  const isInsideLetter = (place: number) => (bytes[place]! & 0xc0) === 0x80;
  const lines: string[] = [];
  let start = 0;
  while (start < bytes.length) {
    // All but the first begin with a blank.
    let end = start + (lines.length ? 74 : 75);
    while (isInsideLetter(end)) end--;
    lines.push(bytes.toString('utf8', start, end));
    start = end;
  }
  return `${lines.join('\r\n ')}\r\n`;
}

const asMoment = (instant: number) => isoTime(instant).replaceAll(/[-:]|\.\d+/g, '');

/**
 * None for an entry without a date. The end of whole days is the day after the last. An end that cannot be written, after
 * the year 9999, is left out.
 */
function timeLines(entry: SavedEntry, field: Element, timezone: string): string[] {
  const start = startInstant(entry, field, timezone);
  if (Number.isNaN(start)) return [];
  if (valueOf(entry, field, 'hasTime')) {
    const end = endInstant(entry, field, timezone);
    const hasEnd = end > start && calendarDay(end, true, timezone);
    return [`DTSTART:${asMoment(start)}`, ...(hasEnd ? [`DTEND:${asMoment(end)}`] : [])];
  }
  const asDay = (wall: number) => calendarDay(wall, true, 'UTC')?.replaceAll('-', '');
  const { first, last } = calendarDaysOf(entry, field, timezone)!;
  const dayAfter = asDay(last + DAY);
  return [`DTSTART;VALUE=DATE:${asDay(first)}`, ...(dayAfter ? [`DTEND;VALUE=DATE:${dayAfter}`] : [])];
}

/** Whoever knows the address may read it: calendars cannot sign in. */
export const calendarFeed = slowOpenRoute('GET lists/:listUuid/ical/:hash', async c => {
  const list = lists(c).first({ uuid: c.params.listUuid, deprecated_at: null });
  const addon = list?.settings[listAddons.ICAL_LINK.key];
  const isOpen = isRecord(addon) && typeof addon.hash === 'string' && hashOf(addon.hash) === hashOf(c.params.hash);
  if (!list || !isOpen || !c.params.hash) throw new Refusal('NOT_FOUND');

  const filterUuid = c.query({ filter: optional(uuid) }).filter;
  const filter = filterUuid ? filters(c).get(filterUuid, { listId: list.id, deprecated_at: null }) : undefined;
  const reader = users(c).get(filter?.userId ?? list.created_by);
  const formats = { ...settingsOf(reader), timezone: reader.timezone };
  // Whoever sets the feed up may not be allowed into the other lists that its reader sees.
  const elements = schemaOf(c, list.id).elements.filter(field => !isOfType(field, 'References'));
  const chosen = (key: string) => elements.find(field => field.id === addon[key]);
  const dateField = chosen('dateElementId') ?? elements.find(field => isOfType(field, 'Date'));
  const [summaryField, descriptionField] = [chosen('summaryElementId'), chosen('descriptionElementId')];

  const origin = originOfList(c, list);
  const entries = queryEntries({ ...c, user: reader, appType: defaultApp.type }, list.id, {
    filter: filter?.filterTree,
  });
  const eventOf = (entry: SavedEntry): string[] => {
    const times = dateField ? timeLines(entry, dateField, reader.timezone) : [];
    if (!times.length) return [];
    const description = descriptionField && valueAsText(entry, descriptionField, formats);
    return [
      'BEGIN:VEVENT',
      `UID:${entry.uuid}`,
      `DTSTAMP:${asMoment(Date.parse(entry.updated_at))}`,
      ...times,
      `SUMMARY:${escaped(summaryField ? valueAsText(entry, summaryField, formats) : entry.displayString)}`,
      ...(description ? [`DESCRIPTION:${escaped(description)}`] : []),
      `URL:${origin}/i/${list.shortId}/${entry.shortId}`,
      'END:VEVENT',
    ];
  };
  const head = ['BEGIN:VCALENDAR', 'VERSION:2.0', 'PRODID:-//Voxnik//To Do//EN', `X-WR-CALNAME:${escaped(list.name)}`];
  const write = (lines: string[]) => lines.map(folded).join('');
  const events = await writeInTurns(entries, entry => write(eventOf(entry)));
  c.http.reply.type('text/calendar; charset=utf-8');
  return Buffer.concat([Buffer.from(write(head)), ...events, Buffer.from(write(['END:VCALENDAR']))]);
});
