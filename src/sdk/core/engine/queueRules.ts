import { isEqual } from 'es-toolkit';
import type { Data } from '../resources/Data';
import type { AnyAction, AnyHandler } from './ActionHandler';
import { listIdsOf, type ActionQueue, type WaitingAction } from './ActionQueue';

type FindHandler = (name: WaitingAction['action']) => AnyHandler | undefined;

/** Actions that name no list keep their order among themselves. */
const lanesOf = (action: WaitingAction) => (listIdsOf(action).length ? listIdsOf(action) : [0]);

/** The list of which an action changes "all" entries. Which these are, only the server can say. */
export function listOfAll({ identifiers, payload }: AnyAction): number | undefined {
  const meansAll = Object.entries(payload).some(([name, value]) => name.endsWith('All') && value === true);
  return meansAll ? (identifiers as { listId: number }).listId : undefined;
}

/**
 * The action to send next. One that has to wait holds back only the later actions on its lists, and none if the
 * user had no right to it: others may be allowed.
 */
export function nextToSave(
  queue: ActionQueue,
  isParked: (action: WaitingAction) => boolean,
  isForbidden: (uuid: string) => boolean,
): WaitingAction | undefined {
  const held = new Set<number>();
  return queue.all().find(action => {
    if (isForbidden(action.uuid)) return false;
    const lanes = lanesOf(action);
    if (!isParked(action) && !lanes.some(lane => held.has(lane))) return true;
    for (const lane of lanes) held.add(lane);
    return false;
  });
}

/** If a later action can carry this one's payload, gives it that and takes this one out of the queue. */
export function foldIntoLater(queue: ActionQueue, action: WaitingAction, handler: AnyHandler | undefined): boolean {
  const fold = handler?.onlySaveLastQueuedAction;
  if (!fold || action.progress?.pending || action.progress?.outcomes.length) return false;
  const later = behind(queue, action).find(
    other => other.action === action.action && isEqual(other.identifiers, action.identifiers),
  );
  if (!later) return false;
  const payload =
    fold === true ? Object.assign({}, action.payload, later.payload) : fold(action.payload, later.payload);
  if (!payload) return false;
  queue.set({ ...later, payload, failSilently: action.failSilently && later.failSilently } as WaitingAction);
  queue.delete(action.uuid);
  return true;
}

/** Whether an action that is forbidden leaves a later one without its record, or would replace its newer values. */
export function shareFate(forbidden: WaitingAction, later: WaitingAction, findHandler: FindHandler): boolean {
  const made = findHandler(forbidden.action)?.creates?.(forbidden) ?? [];
  const subjects = subjectsOf(later);
  if (subjects.length && subjects.every(uuid => made.includes(uuid))) return true;
  return (
    later.action === forbidden.action &&
    isEqual([later.identifiers, subjects], [forbidden.identifiers, subjectsOf(forbidden)])
  );
}

/** Takes an unsaved action out of the queue, with the later actions on records that it would have made. */
export function giveUp(queue: ActionQueue, action: WaitingAction, findHandler: FindHandler, data: Data): void {
  const createdBy = (maker: WaitingAction) => findHandler(maker.action)?.creates?.(maker) ?? [];
  const redirect = findHandler(action.action)?.redirectFollower;
  const unborn = new Set(createdBy(action));
  for (const waiting of behind(queue, action)) {
    const follower: WaitingAction = redirect?.(waiting, action, data) ?? waiting;
    const subjects = subjectsOf(follower);
    if (subjects.length && subjects.every(uuid => unborn.has(uuid))) {
      for (const uuid of createdBy(follower)) unborn.add(uuid);
      queue.delete(follower.uuid);
    } else if (follower !== waiting) queue.set(follower);
  }
  queue.delete(action.uuid);
}

function behind(queue: ActionQueue, { uuid }: WaitingAction): WaitingAction[] {
  const actions = queue.all();
  return actions.slice(actions.findIndex(action => action.uuid === uuid) + 1);
}

/** The uuids of the records that an action works on. */
function subjectsOf({ identifiers, payload, prepared }: WaitingAction): string[] {
  const { listEntryUuid, uuid } = identifiers as { listEntryUuid?: string; uuid?: string };
  const named = (prepared as { listEntryUuid?: string } | undefined)?.listEntryUuid ?? listEntryUuid ?? uuid;
  return named ? [named] : ((payload as { listEntryUuids?: string[] }).listEntryUuids ?? []);
}
