import type { PermissionName } from '@/shared/constants/roles';
import type { AllId, IsoTime } from '@/shared/records/base';
import type { List } from '@/shared/records/list';
import { type Push, type PushAction, type PushData, rooms } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { Refusal } from '../core/Refusal';
import type { Table, Where } from '../core/table';
import { push } from '../live/pushes';
import { type Asking, membersOfList, requireList } from '../sharing/rights';

/** A list's view or saved filter: the team's, or only its maker's. */
interface Saved {
  id: number;
  listId: number | null;
  userId: number | null;
  isPublic: boolean;
  sortOrder: number;
  updated_at: IsoTime;
  deprecated_at: IsoTime | null;
}

type InList = Asking & { list: List };

export const isSeenBy = (saved: Saved, userId: number | null | undefined): boolean =>
  saved.isPublic || (userId != null && saved.userId === userId);

export const allSeen = <Row extends Saved>(c: InList, rows: Pick<Table<Row>, 'all'>): Row[] =>
  rows
    .all({ listId: c.list.id, deprecated_at: null } as Where<Row>, 'sortOrder, id')
    .filter(row => isSeenBy(row, c.user?.id));

export function oneSeen<Row extends Saved>(c: InList, rows: Pick<Table<Row>, 'get'>, allId: AllId): Row {
  const row = rows.get(allId, { listId: c.list.id, deprecated_at: null } as Where<Row>);
  if (!isSeenBy(row, c.user?.id)) throw new Refusal('NOT_FOUND');
  return row;
}

export const lastPlace = (seen: Saved[]): number => (seen.at(-1)?.sortOrder ?? -1) + 1;

/** Taking something from the team is as good as deleting it, and needs that right. It is then the caller's own. */
export function makerAfter(c: InList, saved: Saved, isPublic: boolean | undefined, permission: PermissionName) {
  if (isPublic === undefined || isPublic === saved.isPublic) return saved.userId;
  requireList(c, c.list.id, permission);
  return c.user?.id ?? null;
}

/** Pushes to each member that this was added, changed or removed, by whether they saw it before and see it now. */
export function announce<Kind extends 'views' | 'filters', Row extends Saved & PushData[Kind][number]>(
  c: Change,
  list: List,
  modelName: Kind,
  row: Row,
  before: Row | null,
): Row {
  listChanges.mark(c, list.id, modelName, row.updated_at);
  const message = (action: PushAction, changed: Row) =>
    ({ modelName, listIdentifier: list.id, action, data: [changed] }) as Push;
  push(c, membersOfList(c, list).map(rooms.user), userId => {
    const saw = before !== null && isSeenBy(before, userId);
    if (!row.deprecated_at && isSeenBy(row, userId)) return message(saw ? 'update' : 'create', row);
    const { updated_at, deprecated_at } = row;
    return saw ? message('delete', { ...before, updated_at, deprecated_at: deprecated_at ?? updated_at }) : null;
  });
  return row;
}
