import type { List } from '@/shared/records/list';
import { type Push, type PushAction, rooms } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { push } from '../live/pushes';
import { roleInList } from '../sharing/rights';
import { listAsSeenBy } from './listAsSeenBy';

/** Tells these people of a list, each with what their role lets them see of it. */
export function pushList(
  c: Change,
  userIds: Iterable<number>,
  action: PushAction,
  list: List,
  further?: Partial<Pick<Push<'lists'>, 'beforeAnchorId' | 'sortData'>>,
): void {
  push(c, [...userIds].map(rooms.user), userId => ({
    ...further,
    modelName: 'lists',
    action,
    listIdentifier: list.id,
    data: listAsSeenBy(c, userId, list),
  }));
}

/** Takes the list from everybody who reads it only because it is published. Must precede the change that closes it. */
export function pushClosing(c: Change, list: List): void {
  const hasRole = (userId: number | null) => userId !== null && !!roleInList(c, userId, list);
  push(c, [rooms.listElements(list.uuid)], userId =>
    hasRole(userId)
      ? null
      : { modelName: 'lists', action: 'delete', listIdentifier: list.id, data: listAsSeenBy(c, userId, list) },
  );
}
