import { pickBy } from 'es-toolkit';
import { allElementsFilterId } from '@/shared/constants/filters';
import { isFilterEmpty, isRecord } from '@/shared/filters/getAllFilterTerms';
import type { Filter, FilterTerm, FilterTree } from '@/shared/records/view';
import type { Context } from '../core/Context';
import { isVisitor, type ReaderId, visibleFields } from '../fields/fieldsAsSeenBy';
import { lists } from '../lists/tables';

/** Some clients store the records of people and entries beside their ids. */
const withoutRecords = (term: FilterTerm) => pickBy(term, value => ![value].flat().some(isRecord)) as FilterTerm;

/** A group that loses all of its terms goes too: an empty one under OR would let no entry pass. */
function shownPart(tree: FilterTree, isShown: (term: FilterTerm) => boolean): FilterTree {
  const shown: FilterTree = {};
  for (const operator of ['AND', 'OR'] as const) {
    const group = tree[operator];
    if (!isRecord(group)) continue;
    const TERMS = [group.TERMS ?? []].flat().filter(isRecord).filter(isShown).map(withoutRecords);
    const part = { [operator]: { ...shownPart(group, isShown), TERMS } };
    if (!isFilterEmpty(part)) Object.assign(shown, part);
  }
  return shown;
}

/** A saved filter as it is sent: a visitor could read in it what unpublished fields hold, and who is meant. */
export function filterAsSeenBy(c: Context, readerId: ReaderId, filter: Filter): Filter {
  if (!isVisitor(c, readerId, lists(c).get(filter.listId))) return filter;
  const fieldIds = visibleFields(c, readerId, filter.listId).map(field => field.id);
  // A term on personal tags names no field.
  const shown = new Set<unknown>([...fieldIds, allElementsFilterId, undefined]);
  return { ...filter, filterTree: shownPart(filter.filterTree, term => shown.has(term.elementId)) };
}
