import { checkFilterSize } from '@/shared/filters/checkFilterSize';
import type { List } from '@/shared/records/list';
import type { Filter } from '@/shared/records/view';
import { userDeleting } from '../accounts/users';
import type { Change } from '../core/change';
import { flag, isRecord, nullable, optional, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { withinSize } from '../core/withinSize';
import { openRoute, route } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';
import { filterAsSeenBy } from './filterAsSeenBy';
import { filters } from './filters';
import { allSeen, announce, isSeenBy, lastPlace, makerAfter, oneSeen, withinSight } from './ownOrShared';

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

/** In characters of JSON. It is read whenever somebody asks for the entries that it lets through. */
const largestFilter = 1_000_000;

const updateFilter = (c: Change & { list: List }, filter: Filter, changes: Partial<Filter>): Filter =>
  announce(c, c.list, 'filters', filters(c).update(filter.id, changes), filter);

export const filterRoutes = [
  openRoute('GET users/me/lists/:listAllId/filters', c =>
    allSeen<Filter>(c, filters(c)).map(filter => filterAsSeenBy(c, c.user?.id, filter)),
  ),
  openRoute('GET lists/:listAllId/filters/:filterAllId', c =>
    filterAsSeenBy(c, c.user?.id, oneSeen<Filter>(c, filters(c), c.params.filterAllId)),
  ),

  route('POST users/me/lists/:listAllId/filters', c => {
    const values = withinSize(c.body({ ...filterShape, uuid: optional(uuid) }), null, largestFilter);
    const place = { listId: c.list.id, userId: c.user.id, sortOrder: lastPlace(c, 'filters') };
    const insert = () => filters(c).insert({ ...values, ...place, name: values.name ?? '' });
    return announce(c, c.list, 'filters', withinSight(c, 'filters', true, insert), null);
  }),

  route('PUT lists/:listAllId/filters/:filterAllId', c => {
    const filter = oneSeen<Filter>(c, filters(c), c.params.filterAllId);
    const changes = withinSize(c.body(filterShape), filter, largestFilter);
    const userId = makerAfter(c, filter, changes.isPublic, 'deprecateListFilters');
    const isOpened = !filter.isPublic && !!changes.isPublic;
    return withinSight(c, 'filters', isOpened, () => updateFilter(c, filter, { ...changes, userId }));
  }),

  route('DELETE lists/:listAllId/filters/:filterAllId', c =>
    updateFilter(c, oneSeen<Filter>(c, filters(c), c.params.filterAllId), { deprecated_at: stamp(c) }),
  ),

  userDeleting.on((c, user) => void filters(c).delete({ userId: user.id, isPublic: false })),

  onRepeatedAnswer((c, { uuid }) => {
    const filter = filters(c).find(uuid);
    if (!filter || !isSeenBy(filter, c.user.id)) return undefined;
    return mayInList(c, c.user.id, lists(c).get(filter.listId), 'getListFilters') ? filter : undefined;
  }),
];
