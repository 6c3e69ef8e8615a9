/*
 * Serves the dated entries of a list as iCalendar text to whoever gives the uuid of the list and
 * the hash of its link. The uuids of the matching entries are collected first; each entry is then
 * read, reduced to what the reader may see and turned into an event when its turn comes. Texts are
 * escaped before their lines are folded, and the lines leave in parts. The link is checked at the
 * start and again after each part of events.
 */
import { Readable } from 'node:stream';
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
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf } from '../core/secrets';
import { isRecord, optional, uuid } from '../core/shapes';
import { nextTurn } from '../core/turns';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { entryOf } from '../entries/HeldEntries';
import { queryEntries } from '../entries/queryEntries';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { slowOpenRoute } from '../http/route';
import { originOfList } from '../lists/originOfList';
import { lists } from '../lists/tables';
import { filters } from '../views/filters';
import { valueAsText } from './valueAsText';
import { writeInTurns } from './writeInTurns';

/**
 * The backslash has to come first, because the later steps add backslashes that would be doubled
 * otherwise. Line breaks have to come before the control characters, which include them and become
 * blanks.
 */
const escaped = (text: string) =>
  text
    // One by one, which takes a quarter of the time.
    .replaceAll('\\', '\\\\')
    .replaceAll(';', '\\;')
    .replaceAll(',', '\\,')
    .replaceAll(/\r\n?|\n/g, '\\n')
    .replaceAll(/\p{Cc}/gu, ' ');

/**
 * The further bytes of a UTF-8 letter have the form 10xxxxxx: the second byte of `ä`, 0xA4, gives
 * `0b10`. An index past the last byte gives 0, which counts as no inside.
 */
const isInsideLetter = (byte = 0) => byte >> 6 === 0b10;

/** A line may have 75 bytes, and is never broken inside a letter. */
function folded(line: string): string {
  const bytes = Buffer.from(line);
  const parts: string[] = [];
  let start = 0;
  while (start < bytes.length) {
    // A further line begins with a blank.
    let end = start + (start ? 74 : 75);
    // Goes back to the first byte of a letter that would be cut. With an `ä` after 74 ASCII bytes,
    // the end moves from 75 to 74 and the `ä` begins the next line.
    while (isInsideLetter(bytes[end])) end--;
    parts.push(bytes.toString('utf8', start, end));
    start = end;
  }
  return `${parts.join('\r\n ')}\r\n`;
}

const asLines = (lines: string[]) => lines.map(folded).join('');

/**
 * Drops dashes, colons and the fraction of a second: `2026-03-05T10:00:00.000Z` becomes
 * `20260305T100000Z`.
 */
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
    // An end at or before the start is left out too, and so is one that is NaN, since that
    // comparison is false.
    const hasEnd = end > start && calendarDay(end, true, timezone);
    return [`DTSTART:${asMoment(start)}`, ...(hasEnd ? [`DTEND:${asMoment(end)}`] : [])];
  }
  // Days are counted in UTC, where each has 24 hours, so that adding `DAY` gives the next date
  // even when clocks change. Three days from 9 March end on 11 March, and `DTEND` is 20260312.
  const asDay = (wall: number) => calendarDay(wall, true, 'UTC')?.replaceAll('-', '');
  const { first, last } = calendarDaysOf(entry, field, timezone)!;
  const dayAfter = asDay(last + DAY);
  return [`DTSTART;VALUE=DATE:${asDay(first)}`, ...(dayAfter ? [`DTEND;VALUE=DATE:${dayAfter}`] : [])];
}

/** Whoever knows the address may read it: calendars cannot sign in. */
function openFeed(c: Context, { listUuid, hash }: { listUuid: string; hash: string }) {
  const list = lists(c).first({ uuid: listUuid, deprecated_at: null });
  const addon = list?.settings[listAddons.ICAL_LINK.key];
  // The setting may be absent, or null after the link was withdrawn, so its shape is checked
  // before its hash is read.
  const isOpen = isRecord(addon) && typeof addon.hash === 'string' && hashOf(addon.hash) === hashOf(hash);
  // An unknown list, a list without a link and a wrong hash get the same answer, so that a guess
  // tells nothing about which lists exist.
  if (!list || !isOpen || !hash) throw new Refusal('NOT_FOUND');
  return { list, addon };
}

export const calendarFeed = slowOpenRoute('GET lists/:listUuid/ical/:hash', async c => {
  const { list, addon } = openFeed(c, c.params);
  const filterUuid = c.query({ filter: optional(uuid) }).filter;
  const filter = filterUuid ? filters(c).get(filterUuid, { listId: list.id, deprecated_at: null }) : undefined;
  // The feed shows what the owner of the filter sees or, without a filter, the creator of the
  // list, with the formats and timezone of that person.
  const reader = users(c).get(filter?.userId ?? list.created_by);
  const formats = { ...settingsOf(reader), timezone: reader.timezone };
  // Whoever sets the feed up may not be allowed into the other lists that its reader sees.
  const elements = schemaOf(c, list.id).elements.filter(field => !isOfType(field, 'References'));
  const chosen = (key: string) => elements.find(field => field.id === addon[key]);
  // Without a chosen date field, the first one of the list is used.
  const dateField = chosen('dateElementId') ?? elements.find(field => isOfType(field, 'Date'));
  const [summaryField, descriptionField] = [chosen('summaryElementId'), chosen('descriptionElementId')];

  const origin = originOfList(c, list);
  await nextTurn(c);
  const question = { filter: filter?.filterTree };
  // Only the uuids, so that calendars that read slowly keep no list in memory.
  const uuids = queryEntries({ ...c, user: reader, appType: defaultApp.type }, list.id, question).map(
    each => each.uuid,
  );
  const eventOf = (uuid: string): string => {
    // The entry may be gone by the time its turn comes. It then gives no text, like one without a
    // date, and the feed goes on.
    const held = entryOf(c, list.id, uuid);
    const [entry] = held ? entriesAsSeenBy(c, reader.id, [held]) : [];
    const times = entry && dateField ? timeLines(entry, dateField, reader.timezone) : [];
    if (!entry || !times.length) return '';
    const description = descriptionField && valueAsText(entry, descriptionField, formats);
    return asLines([
      'BEGIN:VEVENT',
      `UID:${entry.uuid}`,
      `DTSTAMP:${asMoment(Date.parse(entry.updated_at))}`,
      ...times,
      `SUMMARY:${escaped(summaryField ? valueAsText(entry, summaryField, formats) : entry.displayString)}`,
      ...(description ? [`DESCRIPTION:${escaped(description)}`] : []),
      `URL:${origin}/i/${list.shortId}/${entry.shortId}`,
      'END:VEVENT',
    ]);
  };
  const head = ['BEGIN:VCALENDAR', 'VERSION:2.0', 'PRODID:-//Voxnik//To Do//EN', `X-WR-CALNAME:${escaped(list.name)}`];
  c.http.reply.type('text/calendar; charset=utf-8');
  async function* parts() {
    yield Buffer.from(asLines(head));
    for await (const part of writeInTurns(c, uuids, eventOf)) {
      yield part;
      // A calendar may pause for long, and the link be withdrawn meanwhile.
      openFeed(c, c.params);
    }
    // Not reached when the check above throws, so a feed that was cut off also lacks its closing
    // line.
    yield Buffer.from(asLines(['END:VCALENDAR']));
  }
  // The mark counts parts here and not bytes, so hardly more than one finished part waits for a
  // slow calendar.
  return Readable.from(parts(), { highWaterMark: 1 });
});
