import { groupBy, pick, sumBy, uniq } from 'es-toolkit';
import { filterTermModi } from '@/shared/constants/filters';
import { DAY, isTimezone } from '@/shared/dates/zonedTime';
import { assigneeFieldOf } from '@/shared/entries/taskFields';
import { countFilterParts, mostParts } from '@/shared/filters/checkFilterSize';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { listsToSearch, SearchPage } from '@/shared/questions/searchLists';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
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
import { bytesInMemory } from '../entries/bytesInMemory';
import { orderShape } from '../entries/queryEntries';
import { fieldsAsSeenBy, visibleFields } from '../fields/fieldsAsSeenBy';
import { checked } from '../http/readInput';
import type { Exchange } from '../http/identifyCaller';
import { slowOpenRoute, slowRoute } from '../http/route';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { workspaces } from '../lists/tables';
import { knownPerson } from '../sharing/knownPerson';
import { listsOf, mayInList, requireList } from '../sharing/rights';
import { calendarOf } from './calendarOf';
import { acrossLists, findInList, isTooMuch, readableList, type Reader, tooMuch } from './findInList';
import { pageOfSources } from './pageOfSources';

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

/** Devices ask again for results that they show already, where these are too many for an address to name. */
const mostResults = 10_000;

const pageShape = { skip: nullable(count), limit: nullable(count) };

type Page = { skip?: number | null; limit?: number | null };

const pageOf = ({ skip, limit }: Page) => ({ skip: skip ?? 0, limit: limit ?? 100 });

const idsOf = (sources: { listId: number }[]) => sources.map(source => source.listId);

type Asker = Reader & { user: { id: number }; http: Exchange };

const readableLists = (c: Asker) =>
  listsOf(c, c.user.id).filter(list => mayInList(c, c.user.id, list, 'getListEntries'));

const idsOfReadable = (c: Asker) => readableLists(c).map(list => list.id);

/** A page of entries from all lists that the caller may read. A list for which there is no term is left out. */
function pageOfReadable(c: Asker, page: Page, termOf: (listElements: readonly Element[]) => FilterTerm | undefined) {
  const paging = pageOf(page);
  return acrossLists(c, idsOfReadable(c), () => {
    const sources = idsOfReadable(c).flatMap(listId => {
      const term = termOf(visibleFields(c, c.user.id, listId));
      return term ? { listId, filter: { AND: { TERMS: [term] } } } : [];
    });
    return pageOfSources(c, sources, paging);
  });
}

export const acrossListsRoutes = [
  slowRoute('GET entries/search', async c => {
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
    const found = await acrossLists(c, listsToSearch(idsOfReadable(c), search), async () => {
      const fields = new Map(idsOfReadable(c).map(listId => [listId, visibleFields(c, userId, listId)]));
      const page = new SearchPage<SavedEntry>(search);
      for (const listId of listsToSearch([...fields.keys()], search)) {
        if (page.isFull) break;
        page.add((await findInList(c, listId, page.testFor(fields.get(listId)!), page.missing)).found);
        if (isTooMuch(c, sumBy(page.found, bytesInMemory))) throw tooMuch();
      }
      return page.results();
    });

    const listById = new Map(readableLists(c).map(list => [list.id, list]));
    const lists = uniq(found.listEntries.flatMap(entry => listById.get(entry.listId) ?? []));
    const fieldsOf = ({ id }: { id: number }) => fieldsAsSeenBy(c, userId, visibleFields(c, userId, id));
    const workspaceIds = uniq(lists.map(list => list.workspaceId));
    return {
      ...found,
      listEntries: found.listEntries.filter(entry => listById.has(entry.listId)),
      lists: asked.includeRelatedLists === false ? [] : lists.map(list => listAsSeenBy(c, userId, list)),
      workspaces: asked.includeRelatedWorkspaces === false ? [] : workspaceIds.map(id => workspaces(c).get(id)),
      listElements: asked.includeRelatedListElements === false ? [] : lists.flatMap(fieldsOf),
    };
  }),

  slowOpenRoute('POST users/me/entries', async c => {
    const asked = c.body({ ...pageShape, sources: sourcesShape });
    const sources = asked.sources.map(source =>
      checked(source, { ...sourceShape, orderBy: orderShape, excludeListEntryUUIDs: optional(texts) }),
    );
    admitSources(c, sources);
    const present = () => sources.filter(({ listId }) => readableList(c, listId));
    return acrossLists(c, idsOf(sources), () => pageOfSources(c, present(), pageOf(asked)));
  }),

  /** With any of the caller's own tags. */
  slowRoute('POST users/me/entries/tags', async c =>
    pageOfReadable(c, c.body(pageShape), () => ({ type: 'userTags', modus: filterTermModi.EMPTY, negated: true })),
  ),

  slowRoute('POST users/me/entries/assigned-to/:assignedToUserAllId', async c => {
    const { id } = knownPerson(c, c.params.assignedToUserAllId);
    return pageOfReadable(c, c.body(pageShape), listElements => {
      const field = assigneeFieldOf(listElements);
      return field && makeFilterTreeBuilder({ listElements }).term({ elementId: field.id, value: [id] });
    });
  }),

  slowOpenRoute('POST users/me/entries/calendar', async c => {
    const asked = c.body({ ...calendarShape, skipPerDay: nullable(count), limitPerDay: nullable(count) });
    const question = readCalendarQuestion(c, asked);
    const perDay = { skip: asked.skipPerDay ?? 0, limit: asked.limitPerDay ?? 20 };
    return acrossLists(c, idsOf(question.sources), () => calendarOf(c, question, perDay));
  }),

  slowOpenRoute('POST users/me/entries/calendar-aggregations', async c => {
    const question = readCalendarQuestion(c, c.body(calendarShape));
    const calendar = await acrossLists(c, idsOf(question.sources), () => calendarOf(c, question));
    return pick(calendar, ['listEntriesTotalPerDay', 'listEntriesFilteredTotalPerDay']);
  }),
];
