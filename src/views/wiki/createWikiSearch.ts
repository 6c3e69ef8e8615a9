import { FilterDialogService } from '@/collection/filter/FilterDialogService';
import type { ListFilter } from '@/collection/filter/ListFilter';
import { filterTermModi } from '@/shared/constants/filters';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService } from '@/shell/services';
import type { Wiki } from './createWiki';

/**
 * The search in the wiki's navigation. It is stored as a condition on the title in the list's filter, and so applies to
 * the whole wiki.
 */
export function createWikiSearch(scope: Scope, { list$, listElements$, filter$ }: Wiki) {
  const findPrimary = () => listElements$.getValue().find(({ isPrimary }) => isPrimary)!;

  /** Only a condition "title contains" shows in the search field. Others are edited in the filter's own dialog. */
  function findTerm(filter: ListFilter) {
    return filter.findTerms(findPrimary()).find(term => {
      const { modus, negated } = term.condition$.getValue();
      return modus === filterTermModi.CONTAINS && !negated;
    });
  }
  const soughtIn = (filter: ListFilter) => String(findTerm(filter)?.condition$.getValue().values.text ?? '');

  const query$ = new ObservableValue('');
  scope.add(
    filter$.stream(filter => {
      const sought = soughtIn(filter);
      if (sought !== query$.getValue().trim()) query$.setValue(sought);
    }),
  );

  return {
    query$: query$.readOnly(),

    search(query: string) {
      query$.setValue(query);
      const [list, listElements, open] = [list$.getValue(), listElements$.getValue(), CollectionService()];
      const filter = open.getFilter() ?? FilterDialogService.createDefaultFilter({ list, listElements });
      const text = query.trim();
      if (text === soughtIn(filter)) return;
      filter.changeTerm(findTerm(filter) ?? filter.addTerm(findPrimary()), { values: { text } });
      if (open.getFilter() !== filter) open.setFilter(filter);
    },
  };
}
