import { groupBy } from 'es-toolkit';
import type { Activity } from '@/shared/records/activity';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { type Push, type PushAction, type PushData, rooms, type SyncMessage } from '@/shared/requests/socketMessages';
import { publicUser } from '../accounts/users';
import { type Change, perChange, type UserChange } from '../core/change';
import { perServer } from '../core/Context';
import { inGroups } from '../core/inGroups';
import { atOnce, lettersPerRecord } from '../core/atOnce';
import { lengthInJson } from '../core/lengthInJson';
import { lists } from '../lists/tables';
import { mayInList, membersOfList } from '../sharing/rights';
import { hub } from './Hub';
import { type Gathering, outgoing } from './Outgoing';

type Unsigned<Message> = Message extends unknown ? Omit<Message, 'messagetype' | 'user'> : never;

/** The records as one reader (null: a guest) may see them. Return the given array where nothing is hidden. */
export type ShownTo<Item> = (userId: number | null, records: Item[]) => Item[];

const actorOf = (c: Change) => c.user && publicUser(c, c.user);

/** Sends `message` to the rooms once the change is saved; a function gives each reader their own, or none. */
export function push(
  c: Change,
  roomNames: string[],
  message: Unsigned<Push> | ((userId: number | null) => Unsigned<Push> | null),
): void {
  const user = actorOf(c);
  const signed = (unsigned: Unsigned<Push> | null): Push | null =>
    unsigned && { ...unsigned, messagetype: 'push', user };
  const forAll = typeof message === 'function' ? null : signed(message);
  const messageFor = (userId: number | null) => (typeof message === 'function' ? signed(message(userId)) : forAll);
  c.afterCommit(() => outgoing(c).send({ rooms: roomNames, exceptConnectionId: c.sparkId, messageFor }));
}

export const pushToUsers = (c: Change, userIds: Iterable<number>, message: Unsigned<Push>): void =>
  push(c, [...userIds].map(rooms.user), message);

export const pushToMembers = (c: Change, list: List, message: Unsigned<Push>): void =>
  pushToUsers(c, membersOfList(c, list), { listIdentifier: list.id, ...message });

/** Asks these people's devices to read something again, the sender's too. */
export function askToSync(c: Change, userIds: Iterable<number>, message: SyncMessage): void {
  const names = [...userIds].map(rooms.user);
  c.afterCommit(() => outgoing(c).send({ rooms: names, messageFor: () => message }));
}

/** Takes everybody out of the rooms to which this change ends their right. */
export function checkRooms(c: Change): void {
  c.afterCommit(() => {
    outgoing(c).flush();
    hub(c).checkRights(c.tokenHash);
  });
}

const weightOf = (record: unknown) => Math.max(lengthInJson(record), lettersPerRecord);

type Own = 'notifications' | 'subscriptions';

const ownRecords = perChange(() => new Map<string, { action: PushAction; records: unknown[] }>());

/**
 * Tells all devices of a person of records that are theirs alone. Those of one change travel together, because a page
 * takes up thousands of single pushes more slowly than they come.
 */
export function pushOwnRecords<Model extends Own>(
  c: Change,
  userId: number,
  modelName: Model,
  action: PushAction,
  data: NonNullable<PushData[Model]>,
): void {
  const key = `${modelName} ${userId}`;
  const last = ownRecords(c).get(key);
  if (last?.action === action) return void last.records.push(...data);
  const records: unknown[] = [...data];
  ownRecords(c).set(key, { action, records });
  c.afterCommit(() => {
    for (const some of inGroups(records, atOnce.letters, weightOf))
      push({ ...c, sparkId: undefined }, [rooms.user(userId)], { modelName, action, data: some } as Unsigned<Push>);
  });
}

interface Waiting<Item> extends Gathering {
  records: Map<string, Item>;
  /** Null once the changes of several people travel together. */
  user: PublicUser | null;
  /** Likewise the connection that has all of these records from its answers. */
  answeredConnectionId: string | undefined;
}

function gather<Item extends { uuid: string }>(
  c: Change,
  roomNames: string[],
  header: Pick<Push<'entries' | 'activities'>, 'modelName' | 'action' | 'listIdentifier'>,
  changed: Item[],
  shownTo?: ShownTo<Item>,
  answered?: string,
) {
  const actor = actorOf(c);
  // Activities go to the sender as well, because the answer to a change does not hold those that it has caused.
  const sparkId = header.modelName === 'activities' ? undefined : c.sparkId;
  const add = (waiting?: Waiting<Item>): Waiting<Item> => {
    const records = waiting?.records ?? new Map<string, Item>();
    for (const record of changed) records.set(record.uuid, record);
    const user = !waiting || waiting.user?.id === actor?.id ? actor : null;
    const answeredConnectionId = !waiting || waiting.answeredConnectionId === answered ? answered : undefined;
    const messageOf = (data: unknown) => ({ ...header, messagetype: 'push', user, data }) as Push;
    const deliveryOf = (batch: Item[]) => {
      const whole = messageOf(batch);
      const messageFor = (userId: number | null) => {
        const shown = shownTo?.(userId, batch) ?? batch;
        return shown === batch ? whole : messageOf(shown);
      };
      return { rooms: roomNames, exceptConnectionId: sparkId ?? answeredConnectionId, messageFor };
    };
    const deliveries = () => inGroups([...records.values()], atOnce.letters, weightOf).map(deliveryOf);
    return { records, user, answeredConnectionId, deliveries };
  };
  if (changed.length) c.afterCommit(() => outgoing(c).gather(JSON.stringify([header, c.sparkId]), add));
}

interface RunningAnswer {
  userId: number;
  /** The changed entries, as this person may see them in the end. */
  entries: (() => SavedEntry[])[];
}

/** The answer to the request that runs now. */
export const runningAnswer = perServer(() => ({ current: null as RunningAnswer | null }));

/** Whole entries of one list, any number of them. They also become part of the answer to a numbered save. */
export function pushEntries(
  c: Change,
  list: List,
  action: PushAction,
  entries: SavedEntry[],
  shownTo?: ShownTo<SavedEntry>,
): void {
  const names = [rooms.listEntries(list.id), ...membersOfList(c, list).map(rooms.userEntries)];
  const answer = runningAnswer(c).current;
  const mayRead = () => c.user?.id === answer?.userId && mayInList(c, answer!.userId, list, 'getListEntries');
  const header = { modelName: 'entries', action, listIdentifier: list.id } as const;
  gather(c, names, header, entries, shownTo, answer && mayRead() ? c.answeredConnectionId : undefined);
  answer?.entries.push(() => (mayRead() ? (shownTo?.(answer.userId, entries) ?? entries) : []));
}

/** For a sender who has not been told of these entries, because they were to come with an answer. */
export function pushInPlaceOfAnswer(c: UserChange, entries: SavedEntry[]): void {
  if (!c.answeredConnectionId) return;
  for (const data of Object.values(groupBy(entries, entry => entry.listId))) {
    const list = lists(c).find(data[0]!.listId);
    if (!list || !mayInList(c, c.user.id, list, 'getListEntries')) continue;
    const message = { modelName: 'entries', action: 'update', listIdentifier: list.id, data } as const;
    const names = [rooms.listEntries(list.id), rooms.userEntries(c.user.id)];
    push(c, names, userId => (userId === c.user.id ? message : null));
  }
}

/** Without `activities`, which may be too many to send, devices read the list's feed again. */
export function pushActivities(c: Change, list: List, action: PushAction, activities: Activity[] | null): void {
  const names = [rooms.listActivities(list.id), ...membersOfList(c, list).map(rooms.userActivities)];
  const header = { modelName: 'activities', action, listIdentifier: list.id } as const;
  if (activities) gather(c, names, header, activities);
  else push({ ...c, sparkId: undefined }, names, { ...header, data: null });
}
