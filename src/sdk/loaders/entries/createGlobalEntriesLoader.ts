import { pick } from 'es-toolkit';
import { compileScreening } from '@/shared/questions/compileScreening';
import type { Entry } from '@/shared/records/entry';
import type { CalendarQuestion } from '@/shared/requests/entryRequests';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { CalendarParams, Loaders } from '../../core/protocol/loads';
import { count, flag, recordOrNull } from '../parameters';
import { createTodosStatistics } from '../todos/createTodosStatistics';
import { loadWidgetData } from '../todos/loadWidgetData';
import type { LocalEntries } from './LocalEntries';
import { searchEverywhere } from './searchEverywhere';
import { takeInEntries } from './takeInEntries';

const calendarSchema = {
  range: { type: 'object' },
  timezone: { type: ['string', 'undefined'] },
  sources: { type: 'array', default: [] },
} as const;

const calendarSourceSchema = {
  listId: { type: 'number' },
  dateElementId: { type: 'number' },
  filter: recordOrNull,
  color: { type: ['string', 'null', 'undefined'] },
  visible: flag(true),
} as const;

const emptyCalendar = {
  listEntries: [],
  virtualOccurrences: [],
  listEntriesTotalPerDay: {},
  listEntriesFilteredTotalPerDay: {},
};

function calendarQuestion({ range, timezone, sources = [] }: CalendarParams): CalendarQuestion {
  return {
    sources: sources
      .map(source => validateParameters(source, calendarSourceSchema))
      .filter(source => source.visible)
      .map(({ listId, dateElementId, filter }) => ({ listId, dateElementId, filter })),
    dateFrom: new Date(range.start).toISOString(),
    dateTo: new Date(range.end).toISOString(),
    ...(timezone && { timezone }),
  };
}

/** The reads of entries across lists. The list view asks here too, with one source. */
export function createGlobalEntriesLoader(host: HostContext, local: LocalEntries): Loaders['GLOBAL_ENTRIES'] {
  const { rest } = host;

  const takeIn = async <Answer extends { listEntries: Entry[] }>(answer: Answer): Promise<Answer> => ({
    ...answer,
    listEntries: await takeInEntries(host, answer.listEntries, compileScreening({})),
  });

  return {
    search: (_, search) => searchEverywhere(host, local, search),

    load(_, { sources: given, skip, limit }) {
      // Without a connection, one list that has no copy yet must not take the others off the screen.
      const copied = host.connection.isOnline()
        ? []
        : given.filter(({ listId }) => host.isListAvailableOffline(listId));
      const sources = (copied.length > 0 ? copied : given).map(source =>
        pick(source, ['listId', 'filter', 'orderBy', 'excludeListEntryUUIDs']),
      );
      const name = `page ${limit}`;
      const compute = () => local.select(sources).page(skip, limit);
      if (sources.every(source => host.isListAvailableOffline(source.listId))) {
        return local.answer(name, sources, skip, compute);
      }
      if (skip === 0) local.answerNextStart(name, sources, compute);
      return rest('POST users/me/entries', { body: { sources, skip, limit } }).then(takeIn);
    },

    loadForTagsView: (_, body) => rest('POST users/me/entries/tags', { body: body ?? {} }).then(takeIn),
    loadForAssignmentsView: (_, { assignedToUserAllId, skip, limit }) =>
      rest('POST users/me/entries/assigned-to/:assignedToUserAllId', {
        params: { assignedToUserAllId },
        body: { skip, limit },
      }).then(takeIn),

    loadForCalendarView(_, given) {
      const schema = { ...calendarSchema, limitPerDay: count(20), skipPerDay: count(0) };
      const { limitPerDay, skipPerDay, ...params } = validateParameters(given, schema);
      const body = { ...calendarQuestion(params), limitPerDay, skipPerDay };
      return body.sources.length ? rest('POST users/me/entries/calendar', { body }).then(takeIn) : emptyCalendar;
    },
    loadAggregationsForCalendarView(_, given) {
      const body = calendarQuestion(validateParameters(given, calendarSchema));
      return body.sources.length ? rest('POST users/me/entries/calendar-aggregations', { body }) : emptyCalendar;
    },

    loadStatisticsForTodosApp: createTodosStatistics(host),
    loadDataForTodosAppWidget: () => loadWidgetData(host),
  };
}
