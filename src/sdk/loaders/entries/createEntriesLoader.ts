import { chunk } from 'es-toolkit';
import { filterListEntries } from '@/shared/filters/compileFilter';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { compileScreening } from '@/shared/questions/compileScreening';
import { countsOfList } from '@/shared/questions/listCounts';
import { searchLists } from '@/shared/questions/searchLists';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import { count, entryQuestion, flag, recordOrNull, uuidsPerAddress } from '../parameters';
import { createViewDataLoader } from './createViewDataLoader';
import { loadEntry } from './loadEntry';
import type { LocalEntries } from './LocalEntries';
import { takeInEntries } from './takeInEntries';
import { tryToMatchFilter } from './tryToMatchFilter';

/** The reads of one list's entries: from the copy if the list is available offline, else from the server. */
export function createEntriesLoader(host: HostContext, local: LocalEntries): Loaders['LIST_ENTRIES'] {
  const { data, rest, isListAvailableOffline } = host;

  return {
    ...createViewDataLoader(host, local),

    async load({ listId }, given) {
      const schema = { ...entryQuestion, orderBy: recordOrNull, skip: count(0), limit: count(100) };
      const { loadFromCache, skip, limit, ...question } = validateParameters(given ?? {}, schema);
      if (loadFromCache || local.canAnswer(listId, question)) {
        const sources = [{ ...question, listId, orderBy: question.orderBy ?? [] }];
        return local.answer(
          `entries ${limit}`,
          sources,
          skip,
          () => local.select(sources).page(skip, limit).listEntries,
        );
      }
      const body = { ...question, skip, limit };
      const sent = await rest('POST lists/:listAllId/entries/filter', { params: { listAllId: listId }, body });
      return takeInEntries(host, sent, compileScreening(question));
    },

    count({ listId }, given) {
      const body = validateParameters(given ?? {}, { filter: recordOrNull, allowDeprecated: flag(false) });
      const source = { ...body, listId };
      const compute = () => countsOfList(local.tally(source));
      if (local.canAnswer(listId, body)) return local.answer('count', [source], 0, compute);
      if (!body.allowDeprecated) local.answerNextStart('count', [source], compute);
      return rest('POST lists/:listAllId/entries/filter/total', { params: { listAllId: listId }, body });
    },

    async loadViaUUID({ listId }, given) {
      const query = validateParameters(given, { uuids: { type: 'array' }, allowDeprecated: flag(false) });
      const isWanted = compileScreening(query);
      if (!local.canAnswer(listId, query)) {
        const params = { listAllId: listId };
        const answers = chunk(query.uuids, uuidsPerAddress).map(uuids =>
          rest('GET lists/:listAllId/entriesViaUUIDs', { params, query: { ...query, uuids } }),
        );
        return takeInEntries(host, (await Promise.all(answers)).flat(), isWanted);
      }
      await host.ensureListStateIsLoaded(listId);
      return query.uuids.flatMap(uuid => data.entries(listId).get(uuid) ?? []).filter(isWanted);
    },

    async search({ listId }, given) {
      const schema = { elementId: { type: 'number' }, query: { type: 'string' }, limit: count(5) } as const;
      const query = validateParameters(given, schema);
      if (!isListAvailableOffline(listId)) {
        const sent = await rest('GET lists/:listAllId/entries/search', { params: { listAllId: listId }, query });
        return takeInEntries(host, sent, compileScreening({}));
      }
      await host.ensureListStateIsLoaded(listId);
      return searchLists([listId], query, () => local.open(listId)).listEntries;
    },

    loadEntryUsingAllId({ listId }, given) {
      const { listEntryAllId } = validateParameters(given, { listEntryAllId: { type: ['string', 'number'] } });
      return loadEntry(host, listId, listEntryAllId);
    },

    async applyFilter({ listId }, given) {
      const { listEntries, filter } = validateParameters(given, {
        listEntries: { type: 'array' },
        filter: recordOrNull,
      });
      if (isFilterEmpty(filter) || !listEntries.length) return listEntries;
      if (data.elements(listId).isKnown) return filterListEntries({ ...local.scopeOf(listId), listEntries, filter });

      const listEntryIds = listEntries.flatMap(entry => entry.id ?? []);
      if (!listEntryIds.length) return [];
      const body = { listEntryIds, filter };
      const ids = await rest('POST lists/:listAllId/filter/listEntryIds', { params: { listAllId: listId }, body });
      const byId = new Map(listEntries.toReversed().map(entry => [entry.id, entry]));
      return ids.flatMap(id => byId.get(id) ?? []);
    },

    tryToMatchFilter({ listId }, given) {
      const schema = { listEntry: { type: 'object' }, filter: { type: 'object' } } as const;
      const { listEntry, filter } = validateParameters(given, schema);
      return tryToMatchFilter(listEntry, filter, { data, listId, now: host.environment.clock.now() });
    },
  };
}
