import { groupBy, uniq } from 'es-toolkit';
import { compileScreening } from '@/shared/questions/compileScreening';
import { listsToSearch, searchLists } from '@/shared/questions/searchLists';
import type { SearchResults } from '@/shared/requests/entryAnswers';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { LoadParams } from '../../core/protocol/loads';
import { asAnswer, storeInBackground } from '../fallbacks';
import { count, flag } from '../parameters';
import type { LocalEntries } from './LocalEntries';
import { takeInEntries } from './takeInEntries';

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

/** The search across lists: at the server, or in the lists that are kept offline. */
export async function searchEverywhere(
  host: HostContext,
  local: LocalEntries,
  given: LoadParams<'GLOBAL_ENTRIES', 'search'>,
): Promise<SearchResults> {
  const { loadFromCache, ...search } = validateParameters(given, schema);
  const { data } = host;

  // An empty list of lists would vanish from the address, and the server would search them all.
  if (!loadFromCache && host.connection.isOnline() && search.listIds?.length !== 0) {
    const results = await host.rest('GET entries/search', { query: search });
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
