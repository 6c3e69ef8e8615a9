import type { List } from '@/shared/records/list';
import type { Filter } from '@/shared/records/view';
import type { UserChange } from '../core/change';
import { presentEntry } from '../entries/presentEntry';
import { valuesOfEntries } from '../entries/valuesOfEntries';
import { route, slowRoute } from '../http/route';
import { listsOf } from '../sharing/rights';
import { filters } from '../views/filters';
import { isSeenBy, oneSeen } from '../views/ownOrShared';
import {
  type Following,
  subscribe,
  subscriptionRecord,
  subscriptions,
  type Titled,
  unsubscribe,
} from './subscriptions';

type Naming = UserChange & { list: List; params: { filterAllId?: string; entryAllId?: string } };

function named(c: Naming): Following {
  const { filterAllId, entryAllId } = c.params;
  const entry = entryAllId ? presentEntry(c, c.list.id, entryAllId, 'getList').entry : null;
  const filterId = filterAllId ? oneSeen<Filter>(c, filters(c), filterAllId).id : null;
  return { userId: c.user.id, listId: entry?.listId ?? c.list.id, filterId, listEntryId: entry?.id ?? null };
}

function find(c: Naming) {
  const row = subscriptions(c).first(named(c));
  return row ? subscriptionRecord(c, row) : null;
}

const begin = (c: Naming) => subscribe(c, named(c));
const end = (c: Naming) => unsubscribe(c, named(c));

export const subscriptionRoutes = [
  slowRoute('GET users/me/subscriptions', async c => {
    const isThere = (filter: Filter) => !filter.deprecated_at && isSeenBy(filter, c.user.id);
    const own = () =>
      subscriptions(c)
        .all({ userId: c.user.id, listId: listsOf(c, c.user.id).map(list => list.id) })
        .filter(({ filterId }) => filterId === null || isThere(filters(c).get(filterId)));
    const entryIds = own().flatMap(row => row.listEntryId ?? []);
    const entries = await valuesOfEntries<Titled>(c, entryIds, ['displayString']);
    // Asked for anew, since some may have ended meanwhile.
    return own().map(row => subscriptionRecord(c, row, entries.get(row.listEntryId!)));
  }),
  route('GET users/me/subscriptions/lists/:listAllId', c => find({ ...c, params: {} })),
  route('POST users/me/subscriptions/lists/:listAllId', c => begin({ ...c, params: {} })),
  route('DELETE users/me/subscriptions/lists/:listAllId', c => end({ ...c, params: {} })),
  route('GET users/me/subscriptions/lists/:listAllId/filter/:filterAllId', find),
  route('POST users/me/subscriptions/lists/:listAllId/filter/:filterAllId', begin),
  route('DELETE users/me/subscriptions/lists/:listAllId/filter/:filterAllId', end),
  route('GET users/me/subscriptions/lists/:listAllId/entries/:entryAllId', find),
  route('POST users/me/subscriptions/lists/:listAllId/entries/:entryAllId', begin),
  route('DELETE users/me/subscriptions/lists/:listAllId/entries/:entryAllId', end),
];
