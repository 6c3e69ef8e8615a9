import { chunk, mapValues } from 'es-toolkit';
import { filterListEntries } from '@/shared/filters/compileFilter';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { compileScreening } from '@/shared/questions/compileScreening';
import type { Source } from '@/shared/questions/compileSources';
import { countsOfList, tallyList } from '@/shared/questions/listCounts';
import { searchLists } from '@/shared/questions/searchLists';
import type { EntryCounts } from '@/shared/requests/entryAnswers';
import { validateParameters } from '@/shared/validateParameters';
import { isRefusal } from '../../core/engine/savingOnce';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import { count, entryQuestion, flag, recordOrNull, uuidsPerAddress } from '../parameters';
import { createViewDataLoader } from './createViewDataLoader';
import { loadEntry } from './loadEntry';
import type { LocalEntries } from './LocalEntries';
import { takeInEntries } from './takeInEntries';
import { tryToMatchFilter } from './tryToMatchFilter';

const MOST_COUNTS = 100;

/** The reads of one list's entries: from the copy if the list is available offline, else from the server. */
export function createEntriesLoader(host: HostContext, local: LocalEntries): Loaders['LIST_ENTRIES'] {
  const { data, serverData, rest, isListAvailableOffline } = host;
  const serverCounts = new Map<string, EntryCounts>();

  /** Without a connection, the changes that wait are added to what the server has counted last. */
  async function countOnServer(listId: number, question: Pick<Source, 'filter' | 'allowDeprecated'>) {
    const key = JSON.stringify([listId, question]);
    try {
      const params = { listAllId: listId };
      const counts = await rest('POST lists/:listAllId/entries/filter/total', { params, body: question });
      serverCounts.set(key, counts);
      if (serverCounts.size > MOST_COUNTS) serverCounts.delete(serverCounts.keys().next().value!);
      return counts;
    } catch (error) {
      const last = serverCounts.get(key);
      if (isRefusal(error) || !last) throw error;
      const [shown, saved] = [data, serverData].map(layer =>
        countsOfList(tallyList(layer.entries(listId).values(), question, local.scopeOf(listId))),
      );
      return mapValues(last, (count, name) => count + shown![name] - saved![name]);
    }
  }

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
      return countOnServer(listId, body);
    },

    async loadViaUUID({ listId }, given) {
      const query = validateParameters(given, { uuids: { type: 'array' }, allowDeprecated: flag(false) });
      const isWanted = compileScreening(query);
      const held = () => query.uuids.flatMap(uuid => data.entries(listId).get(uuid) ?? []);
      if (!local.canAnswer(listId, query)) {
        const params = { listAllId: listId };
        const answers = chunk(query.uuids, uuidsPerAddress).map(uuids =>
          rest('GET lists/:listAllId/entriesViaUUIDs', { params, query: { ...query, uuids } }),
        );
        try {
          return await takeInEntries(host, (await Promise.all(answers)).flat(), isWanted);
        } catch (error) {
          // Without a connection, the answer is as last seen.
          if (isRefusal(error) || held().length < query.uuids.length) throw error;
        }
      }
      await host.ensureListStateIsLoaded(listId);
      return held().filter(isWanted);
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
