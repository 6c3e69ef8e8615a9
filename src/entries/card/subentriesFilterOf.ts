import { filterBySubtree } from '@/controls/subentries/filterBySubtree';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { valueOf, type Entry } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import { CollectionService } from '@/shell/services';

/** What narrows the open list to an entry's subentries. Null where it has none, or its list is not the open one. */
export function subentriesFilterOf(listEntry: Entry): (() => void) | null {
  if (!appConfig.get('supportsListFilters')) return null;
  const filter = CollectionService().getFilter();
  const field = CollectionService()
    .getElements()
    .find(element => elementCategoryOf(element)?.name === 'Subentries');
  if (filter?.listId !== listEntry.listId || !field || !valueOf(listEntry, field, 'references')?.length) return null;
  return () => filterBySubtree(listEntry, field);
}
