import type { PermissionName } from '@/shared/constants/roles';
import type { AllId, IsoTime } from '@/shared/records/base';
import type { List } from '@/shared/records/list';
import { type Push, type PushAction, type PushData, rooms } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import { Refusal } from '../core/Refusal';
import type { Table, Where } from '../core/table';
import { totalWeight, withinTotal } from '../core/withinSize';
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

type Kind = 'views' | 'filters';

type InList = Asking & { list: List };

export const isSeenBy = (saved: Saved, userId: number | null | undefined): boolean =>
  saved.isPublic || (userId != null && saved.userId === userId);

/** The same in SQL, for a list's live ones. Those that only others see may be many, and are not read. */
const isSeen = 'listId = ? AND (isPublic OR userId = ?) AND deprecated_at IS NULL';
const sightOf = (c: InList) => [c.list.id, c.user?.id ?? null];

export const allSeen = <Row extends Saved>(c: InList, rows: Pick<Table<Row>, 'select'>): Row[] =>
  rows.select(`WHERE ${isSeen} ORDER BY sortOrder, id`, sightOf(c));

export function oneSeen<Row extends Saved>(c: InList, rows: Pick<Table<Row>, 'get'>, allId: AllId): Row {
  const row = rows.get(allId, { listId: c.list.id, deprecated_at: null } as Where<Row>);
  if (!isSeenBy(row, c.user?.id)) throw new Refusal('NOT_FOUND');
  return row;
}

export const lastPlace = (c: InList, kind: Kind): number =>
  c.db.column<number>(`SELECT ifnull(max(sortOrder), -1) + 1 FROM ${kind} WHERE ${isSeen}`, sightOf(c))[0]!;

const weights = { views: totalWeight('settings'), filters: totalWeight('filterTree', 'description') };

/** Stores one of them unless the caller would then see too much. What is opened to others is added for them. */
export function withinSight<Row>(c: InList, kind: Kind, isAdded: boolean, write: () => Row): Row {
  const sql = `SELECT ${weights[kind]} FROM ${kind} WHERE ${isSeen}`;
  return withinTotal(() => c.db.column<number>(sql, sightOf(c))[0]!, isAdded, write);
}

/** Taking something from the team is as good as deleting it, and needs that right. It is then the caller's own. */
export function makerAfter(c: InList, saved: Saved, isPublic: boolean | undefined, permission: PermissionName) {
  if (isPublic === undefined || isPublic === saved.isPublic) return saved.userId;
  requireList(c, c.list.id, permission);
  return c.user?.id ?? null;
}

/** Pushes to each member that this was added, changed or removed, by whether they saw it before and see it now. */
export function announce<Name extends Kind, Row extends Saved & PushData[Name][number]>(
  c: Change,
  list: List,
  modelName: Name,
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
