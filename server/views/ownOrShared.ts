import type { PermissionName } from '@/shared/constants/roles';
import type { AllId, IsoTime } from '@/shared/records/base';
import type { List } from '@/shared/records/list';
import { Refusal } from '../core/Refusal';
import type { Table, Where } from '../core/table';
import { type Asking, requireList } from '../sharing/rights';

/** A list's view or saved filter: the team's, or only its maker's. */
interface Saved {
  id: number;
  listId: number | null;
  userId: number | null;
  isPublic: boolean;
  sortOrder: number;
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
