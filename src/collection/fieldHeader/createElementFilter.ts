import { difference, xor } from 'es-toolkit';
import type { Element } from '@/shared/records/element';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, CollectionService } from '@/shell/services';
import { FilterDialogService } from '../filter/FilterDialogService';
import { ListFilter } from '../filter/ListFilter';

/**
 * A filter with the conditions on one field, kept equal to those in the open list's filter. Both contain the same term
 * objects, so editing a term changes both. A term without a value exists only here.
 */
export function createElementFilter(scope: Scope, listElement: Element): ListFilter {
  const open = CollectionService();
  const userId = AuthenticationService().currentUser$.getValue()?.id;
  const own = new ListFilter({ listId: listElement.listId, userId, name: 'Element filter' });
  const applied = () => (open.getFilter()?.listId === own.listId ? open.getFilter() : null);

  function takeFromList() {
    const filter = applied();
    const active = filter?.findTerms(listElement).filter(term => term.active) ?? [];
    if (xor(active, own.getActiveTerms()).length > 0) own.termTree.terms$.setValue(active);
    if (own.termCount === 0) own.addTerm(listElement);
    if (filter) own.termTree.operator$.setValue(filter.termTree.operator$.getValue());
  }

  function giveToList() {
    const filter = applied();
    if (!filter) return;
    const [held, active] = [filter.findTerms(listElement), own.getActiveTerms()];
    const { termTree } = filter;
    termTree.removeTerms(difference(held, active));
    termTree.terms$.setValue([...termTree.terms$.getValue(), ...difference(active, held)]);
    termTree.operator$.setValue(own.termTree.operator$.getValue());
    if (filter.termCount > 0) filter.filterCriteriaChanged();
    else open.setFilter(FilterDialogService.createDefaultFilter());
  }

  takeFromList();
  scope.add(open.onSelectedFilterChanged(takeFromList));
  scope.add(own.onChange(giveToList));
  return own;
}
