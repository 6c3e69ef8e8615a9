import { checkFilterSize } from '@/shared/filters/checkFilterSize';
import type { Filter } from '@/shared/records/view';
import { userDeleting } from '../accounts/users';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { flag, isRecord, nullable, optional, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { openRoute, route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';
import { filterAsSeenBy } from './filterAsSeenBy';
import { filters } from './filters';
import { allSeen, isSeenBy, lastPlace, makerAfter, oneSeen } from './ownOrShared';

function isFilterTree(tree: unknown): boolean {
  checkFilterSize(tree);
  return isRecord(tree);
}

const filterShape = {
  name: optional(text(255)),
  description: nullable(text()),
  isPublic: optional(flag),
  filterTree: optional({ type: 'object', customCheck: isFilterTree }),
};

/** Filters have no push: other devices notice the time. */
function marked(c: Change, filter: Filter): Filter {
  listChanges.mark(c, filter.listId, 'filters', filter.updated_at);
  return filter;
}

export const filterRoutes = [
  openRoute('GET users/me/lists/:listAllId/filters', c =>
    allSeen<Filter>(c, filters(c)).map(filter => filterAsSeenBy(c, c.user?.id, filter)),
  ),
  openRoute('GET lists/:listAllId/filters/:filterAllId', c =>
    filterAsSeenBy(c, c.user?.id, oneSeen<Filter>(c, filters(c), c.params.filterAllId)),
  ),

  route('POST users/me/lists/:listAllId/filters', c => {
    const values = c.body({ ...filterShape, uuid: optional(uuid) });
    const place = { listId: c.list.id, userId: c.user.id, sortOrder: lastPlace(allSeen<Filter>(c, filters(c))) };
    return marked(c, filters(c).insert({ ...values, ...place, name: values.name ?? '' }));
  }),

  route('PUT lists/:listAllId/filters/:filterAllId', c => {
    const filter = oneSeen<Filter>(c, filters(c), c.params.filterAllId);
    const changes = c.body(filterShape);
    const userId = makerAfter(c, filter, changes.isPublic, 'deprecateListFilters');
    return marked(c, filters(c).update(filter.id, { ...changes, userId }));
  }),

  route('DELETE lists/:listAllId/filters/:filterAllId', c => {
    const { id } = oneSeen<Filter>(c, filters(c), c.params.filterAllId);
    return marked(c, filters(c).update(id, { deprecated_at: stamp(c) }));
  }),

  userDeleting.on((c, user) => void filters(c).delete({ userId: user.id, isPublic: false })),

  onRepeatedAnswer((c, { uuid }) => {
    const filter = filters(c).find(uuid);
    if (!filter || !isSeenBy(filter, c.user.id)) return undefined;
    return mayInList(c, c.user.id, lists(c).get(filter.listId), 'getListFilters') ? filter : undefined;
  }),
];
