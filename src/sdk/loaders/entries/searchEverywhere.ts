import { groupBy, uniq } from 'es-toolkit';
import { compileScreening } from '@/shared/questions/compileScreening';
import { listsToSearch, searchLists } from '@/shared/questions/searchLists';
import type { SearchResults } from '@/shared/requests/entryAnswers';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { LoadParams } from '../../core/protocol/loads';
import { asAnswer, storeInBackground } from '../fallbacks';
import { count, flag, uuidsPerAddress } from '../parameters';
import type { LocalEntries } from './LocalEntries';
import { takeInEntries } from './takeInEntries';

type Question = LoadParams<'GLOBAL_ENTRIES', 'search'>;

const schema = {
  query: { type: 'string' },
  listIds: { type: ['array', 'undefined'] },
  preferedListId: { type: ['number', 'undefined'] },
  searchInArchive: flag(false),
  excludeListEntryUUIDs: { type: 'array', default: [] },
  includeRelatedLists: flag(true),
  includeRelatedWorkspaces: flag(true),
  includeRelatedListElements: flag(true),
  limit: count(20),
  skip: count(0),
  loadFromCache: flag(false),
} as const;

/**
 * The search is sent in the address, which must not get too long. So lists are named only if the user has others too.
 * Of the results that are on show already, only the last are named; the server sends the others again, and they are
 * left out here.
 */
async function askServer(
  { rest, data }: HostContext,
  search: Question & { limit: number; excludeListEntryUUIDs: string[] },
): Promise<SearchResults> {
  const { limit, listIds, excludeListEntryUUIDs: excluded } = search;
  const isEverywhere = data.lists.size > 0 && data.lists.all().every(({ id }) => listIds?.includes(id));
  const unnamed = new Set(excluded.slice(0, -uuidsPerAddress));
  const query = {
    ...search,
    listIds: isEverywhere ? undefined : listIds,
    excludeListEntryUUIDs: excluded.slice(-uuidsPerAddress),
    limit: limit + unnamed.size,
  };
  const results = await rest('GET entries/search', { query });
  const found = results.listEntries.filter(({ uuid }) => !unnamed.has(uuid));
  return {
    ...results,
    listEntries: found.slice(0, limit),
    thereAreMoreResults: results.thereAreMoreResults || found.length > limit,
  };
}

/** The search across lists: at the server, or in the lists that are kept offline. */
export async function searchEverywhere(
  host: HostContext,
  local: LocalEntries,
  given: Question,
): Promise<SearchResults> {
  const { loadFromCache, ...search } = validateParameters(given, schema);
  const { data } = host;

  // An empty list of lists would vanish from the address, and the server would search them all.
  if (!loadFromCache && host.connection.isOnline() && search.listIds?.length !== 0) {
    const results = await askServer(host, search);
    for (const listElements of Object.values(groupBy(results.listElements, field => field.listId))) {
      const { listId } = listElements[0]!;
      if (host.isListAvailableOffline(listId)) continue;
      storeInBackground(host.merges.onListElementsArrived({ listId, listElements, ...asAnswer }));
    }
    const isWanted = compileScreening({ allowDeprecated: search.searchInArchive, onlyDeprecated: true });
    return { ...results, listEntries: await takeInEntries(host, results.listEntries, isWanted) };
  }

  const kept = data.listSynchronizations.all().map(record => record.listId);
  const listIds = listsToSearch(kept, search);
  await host.ensureListStateIsLoaded(...listIds);
  const found = searchLists(listIds, search, listId => local.open(listId));
  const lists = uniq(found.listEntries.map(entry => entry.listId)).flatMap(id => data.lists.get(id) ?? []);
  const workspaces = uniq(lists.flatMap(list => data.workspaces.get(list.workspaceId) ?? []));
  return {
    ...found,
    lists: search.includeRelatedLists ? lists : [],
    workspaces: search.includeRelatedWorkspaces ? workspaces : [],
    listElements: search.includeRelatedListElements ? lists.flatMap(list => data.elements(list.id).all()) : [],
  };
}
