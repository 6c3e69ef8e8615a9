import { filterBySubtree } from '@/controls/subentries/filterBySubtree';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { valueOf, type Entry } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import { CollectionService } from '@/shell/services';

/** A function that filters the open list by an entry's subtasks. Null if it has none, or its list is not open. */
export function subentriesFilterOf(listEntry: Entry): (() => void) | null {
  if (!appConfig.get('supportsListFilters')) return null;
  const filter = CollectionService().getFilter();
  const field = CollectionService()
    .getElements()
    .find(element => elementCategoryOf(element)?.name === 'Subentries');
  if (filter?.listId !== listEntry.listId || !field || !valueOf(listEntry, field, 'references')?.length) return null;
  return () => filterBySubtree(listEntry, field);
}
