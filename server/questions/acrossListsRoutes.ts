import { groupBy, pick, sumBy, uniq } from 'es-toolkit';
import { filterTermModi } from '@/shared/constants/filters';
import { DAY, isTimezone } from '@/shared/dates/zonedTime';
import { assigneeFieldOf } from '@/shared/entries/taskFields';
import { countFilterParts, mostParts } from '@/shared/filters/checkFilterSize';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { listsToSearch, searchLists } from '@/shared/questions/searchLists';
import type { Element } from '@/shared/records/element';
import type { FilterTerm } from '@/shared/records/view';
import type { CalendarQuestion } from '@/shared/requests/entryRequests';
import { Refusal } from '../core/Refusal';
import {
  count,
  flag,
  integer,
  integers,
  isRecord,
  nullable,
  optional,
  record,
  text,
  texts,
  time,
} from '../core/shapes';
import { isReadable, refuseTooMuch } from '../entries/HeldEntries';
import { orderShape } from '../entries/queryEntries';
import { fieldsAsSeenBy, visibleFields } from '../fields/fieldsAsSeenBy';
import { checked } from '../http/readInput';
import { openRoute, route } from '../http/route';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { workspaces } from '../lists/tables';
import { knownPerson } from '../sharing/knownPerson';
import { listsOf, mayInList, requireList } from '../sharing/rights';
import { calendarOf } from './calendarOf';
import { entriesById, pageOfSources, type Reader } from './pageOfSources';

const longestCalendar = 2 * 366 * DAY;
/** In a calendar, each of them walks the whole list. */
const mostSourcesPerList = 20;

const sourcesShape = {
  type: 'array',
  customCheck: (sources: unknown[]) => sources.length <= 1000 && sources.every(isRecord),
} as const;
const sourceShape = { listId: integer, filter: nullable(record) };
const calendarShape = { sources: sourcesShape, dateFrom: time, dateTo: time, timezone: optional(text()) };

/** Each source walks its list with all terms of its filter. */
const workOf = (sources: { filter?: object | null }[]) =>
  sumBy(sources, ({ filter }) => Math.max(countFilterParts(filter), 1));

/** Whoever has no account gets as much for all lists together as others for each. */
function admitSources(c: Reader, sources: { listId: number; filter?: object | null }[]) {
  const byList = Object.values(groupBy(sources, source => source.listId));
  if ((c.user ? byList : [sources]).some(some => workOf(some) > mostParts)) {
    const together = c.user ? 'All filters for one list' : 'Without an account, all filters';
    throw new Refusal('BAD_REQUEST', `${together} have at most ${mostParts} terms and groups.`);
  }
  if (byList.some(ofList => ofList.length > mostSourcesPerList))
    throw new Refusal('BAD_REQUEST', `A request names one list at most ${mostSourcesPerList} times.`);
  for (const { listId } of sources) requireList(c, listId, 'getListEntries', { orPublished: true });
}

function readCalendarQuestion(c: Reader, { sources, dateFrom, dateTo, timezone }: CalendarQuestion): CalendarQuestion {
  if (Date.parse(dateTo) - Date.parse(dateFrom) > longestCalendar) {
    throw new Refusal('BAD_REQUEST', 'REFUSALS.CALENDAR_SPAN_IS_TOO_LONG');
  }
  const read = sources.map(source => checked(source, { ...sourceShape, dateElementId: integer }));
  admitSources(c, read);
  return {
    sources: read,
    dateFrom: new Date(dateFrom).toISOString(),
    dateTo: new Date(dateTo).toISOString(),
    timezone: isTimezone(timezone) ? timezone : c.user?.timezone || 'UTC',
  };
}

const largestPage = 1000;
/** Devices ask again for results that they show already, where these are too many for an address to name. */
const mostResults = 10_000;

const pageShape = { skip: nullable(count), limit: nullable(count) };

type Page = { skip?: number | null; limit?: number | null };

const pageOf = ({ skip, limit }: Page) => ({ skip: skip ?? 0, limit: Math.min(limit ?? 100, largestPage) });

/** A page of entries from all lists that the caller may read. A list for which there is no term is left out. */
function pageOfReadable(
  c: Reader & { user: { id: number } },
  page: Page,
  termOf: (listElements: readonly Element[]) => FilterTerm | undefined,
) {
  const readable = listsOf(c, c.user.id).filter(list => mayInList(c, c.user.id, list, 'getListEntries'));
  const sources = readable.flatMap(({ id: listId }) => {
    const term = termOf(visibleFields(c, c.user.id, listId));
    return term ? { listId, filter: { AND: { TERMS: [term] } } } : [];
  });
  return pageOfSources(c, sources, pageOf(page));
}

export const acrossListsRoutes = [
  route('GET entries/search', c => {
    const asked = c.query({
      query: optional(text()),
      listIds: optional(integers),
      preferedListId: optional(integer),
      searchInArchive: optional(flag),
      excludeListEntryUUIDs: optional(texts),
      includeRelatedLists: optional(flag),
      includeRelatedWorkspaces: optional(flag),
      includeRelatedListElements: optional(flag),
      skip: optional(count),
      limit: optional(count),
    });
    const search = { ...asked, query: asked.query ?? '', limit: Math.min(asked.limit ?? 20, mostResults) };
    const userId = c.user.id;
    const readable = listsOf(c, userId).filter(list => mayInList(c, userId, list, 'getListEntries'));
    const listById = new Map(readable.map(list => [list.id, list]));
    const open = (listId: number) => ({
      entries: isReadable(c, listId) ? entriesById(c, listId) : [],
      listElements: visibleFields(c, userId, listId),
    });
    const found = searchLists(listsToSearch([...listById.keys()], search), search, open, refuseTooMuch(c));

    const lists = uniq(found.listEntries.map(entry => listById.get(entry.listId)!));
    const fieldsOf = ({ id }: { id: number }) => fieldsAsSeenBy(c, userId, visibleFields(c, userId, id));
    const workspaceIds = uniq(lists.map(list => list.workspaceId));
    return {
      ...found,
      lists: asked.includeRelatedLists === false ? [] : lists.map(list => listAsSeenBy(c, userId, list)),
      workspaces: asked.includeRelatedWorkspaces === false ? [] : workspaceIds.map(id => workspaces(c).get(id)),
      listElements: asked.includeRelatedListElements === false ? [] : lists.flatMap(fieldsOf),
    };
  }),

  openRoute('POST users/me/entries', c => {
    const asked = c.body({ ...pageShape, sources: sourcesShape });
    const sources = asked.sources.map(source =>
      checked(source, { ...sourceShape, orderBy: orderShape, excludeListEntryUUIDs: optional(texts) }),
    );
    admitSources(c, sources);
    return pageOfSources(c, sources, pageOf(asked));
  }),

  /** With any of the caller's own tags. */
  route('POST users/me/entries/tags', c =>
    pageOfReadable(c, c.body(pageShape), () => ({ type: 'userTags', modus: filterTermModi.EMPTY, negated: true })),
  ),

  route('POST users/me/entries/assigned-to/:assignedToUserAllId', c => {
    const { id } = knownPerson(c, c.params.assignedToUserAllId);
    return pageOfReadable(c, c.body(pageShape), listElements => {
      const field = assigneeFieldOf(listElements);
      return field && makeFilterTreeBuilder({ listElements }).term({ elementId: field.id, value: [id] });
    });
  }),

  openRoute('POST users/me/entries/calendar', c => {
    const asked = c.body({ ...calendarShape, skipPerDay: nullable(count), limitPerDay: nullable(count) });
    return calendarOf(c, readCalendarQuestion(c, asked), {
      skip: asked.skipPerDay ?? 0,
      limit: asked.limitPerDay ?? 20,
    });
  }),

  openRoute('POST users/me/entries/calendar-aggregations', c => {
    const calendar = calendarOf(c, readCalendarQuestion(c, c.body(calendarShape)));
    return pick(calendar, ['listEntriesTotalPerDay', 'listEntriesFilteredTotalPerDay']);
  }),
];
