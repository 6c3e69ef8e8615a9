import { pick } from 'es-toolkit';
import { listAddons } from '@/shared/constants/addons';
import type { List } from '@/shared/records/list';
import { userDeleting, users } from '../accounts/users';
import { type Change, change, type UserChange } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { isRecord } from '../core/shapes';
import { table } from '../core/table';
import { requireField, schemaOf } from '../fields/schemaOf';
import { updateList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { mayInList } from '../sharing/rights';
import type { Content, SyncedFields } from './content';

export interface Connection {
  id: number;
  listId: number;
  userId: number;
  calendarId: string;
  sealedToken: string;
  titleElementId: number;
  dateElementId: number;
  descriptionElementId: number | null;
  fromDate: string | null;
  syncToken: string | null;
  readAllAt: number;
  sentUntil: string;
}

export interface Link {
  id: number;
  connectionId: number;
  eventId: string;
  entryUuid: string;
  /** What each side held when they were last the same; nothing while the event is only about to be made. */
  entryContent: Partial<Content>;
  eventContent: Partial<Content>;
}

export const connections = table<Connection, 'readAllAt' | 'sentUntil'>('calendarConnections', { isRemembered: true });
export const links = table<Link>('calendarEvents');

/** What ends a round early: nothing is wrong, but there is nothing more to do. */
export class SyncEnded extends Error {}

/** `running` is the connection whose step runs just now. */
export const steps = perServer(() => ({ running: 0, isStopped: false }));

const neededRights = ['createListEntries', 'updateListEntries', 'deprecateListEntries'] as const;

export type ConnectedChange = UserChange & { connection: Connection; list: List; fields: SyncedFields };

/**
 * One step of a round, in the name of whoever connected the list. Ends the round when the connection is gone, or the
 * person no longer has the rights, or the list its fields.
 */
export function inConnection<Result>(server: Context, id: number, work: (c: ConnectedChange) => Result): Result {
  const state = steps(server);
  if (state.isStopped) throw new SyncEnded();
  const connection = connections(server).find(id);
  const list = connection && lists(server).find(connection.listId);
  if (!list || !neededRights.every(right => mayInList(server, connection.userId, list, right))) throw new SyncEnded();
  const { elements } = schemaOf(server, list.id);
  const [title, date, description] = [
    connection.titleElementId,
    connection.dateElementId,
    connection.descriptionElementId,
  ].map(fieldId => elements.find(field => field.id === fieldId));
  if (!title || !date) throw new SyncEnded();
  const user = users(server).get(connection.userId);
  const appType = list.resourceTags.find(tag => tag.isOwner)?.appType ?? '';
  const fields = { title, date, description, timezone: user.timezone };
  state.running = id;
  try {
    return change(server, { user, appType }, c => work({ ...c, connection, list, fields }));
  } finally {
    state.running = 0;
  }
}

type Chosen = Pick<Connection, 'calendarId' | 'titleElementId' | 'dateElementId' | 'descriptionElementId' | 'fromDate'>;

/** The list that a calendar is connected to. One in the trash gives way. */
export function holderOf(c: Context, calendarId: string): List | undefined {
  const connection = connections(c).first({ calendarId });
  return connection && lists(c).find(connection.listId, { deprecated_at: null });
}

export function requireFree(c: Context, { listId, calendarId }: { listId?: number; calendarId?: string }): void {
  if (listId && connections(c).count({ listId })) throw new Refusal('BAD_REQUEST', 'REFUSALS.LIST_HAS_CALENDAR');
  if (calendarId && holderOf(c, calendarId)) throw new Refusal('BAD_REQUEST', 'REFUSALS.CALENDAR_HAS_LIST');
}

export function requireFields(c: Context, listId: number, chosen: Omit<Chosen, 'calendarId' | 'fromDate'>): void {
  const schema = schemaOf(c, listId);
  requireField(schema, chosen.titleElementId, 'Textfield');
  requireField(schema, chosen.dateElementId, 'Date');
  if (chosen.descriptionElementId != null) requireField(schema, chosen.descriptionElementId, 'Textfield');
}

/** `shown` is what the list's members see of the connection. */
export function connect(
  c: UserChange,
  list: List,
  chosen: Chosen & { sealedToken: string },
  shown: { profileId: string; profileName: string; calendarName: string },
): List {
  requireFree(c, { listId: list.id, calendarId: chosen.calendarId });
  requireFields(c, list.id, chosen);
  const trashed = connections(c).first({ calendarId: chosen.calendarId });
  if (trashed) disconnect(c, lists(c).get(trashed.listId));
  connections(c).insert({ ...chosen, listId: list.id, userId: c.user.id });
  const calendarSync = {
    provider: 'google',
    ...shown,
    calendarLink: 'https://calendar.google.com/calendar/r',
    ...pick(chosen, ['calendarId', 'titleElementId', 'dateElementId', 'descriptionElementId']),
  };
  return updateList(c, list, { settings: { ...list.settings, [listAddons.CALENDAR_SYNC.key]: calendarSync } });
}

/** Tells the list's members that it is no longer kept the same as its calendar, or that it is again. */
export function showInterruption(server: Context, id: number, isInterrupted: boolean): void {
  change(server, { user: null, appType: '' }, c => {
    const list = lists(c).get(connections(c).get(id).listId);
    const { [listAddons.CALENDAR_SYNC.key]: shown, ...others } = list.settings;
    if (!isRecord(shown) || (shown.isInterrupted === true) === isInterrupted) return;
    const calendarSync = { ...shown, isInterrupted };
    updateList(c, list, { settings: { ...others, [listAddons.CALENDAR_SYNC.key]: calendarSync } });
  });
}

/** Ends the connection. List and calendar keep all that they hold. */
export function disconnect(c: Change, list: List): void {
  if (!connections(c).delete({ listId: list.id })) throw new Refusal('NO_CALENDAR_SYNC');
  const { [listAddons.CALENDAR_SYNC.key]: _, ...settings } = list.settings;
  updateList(c, list, { settings });
}

export const endWithPerson = userDeleting.on((c, { id }) => {
  for (const { listId } of connections(c).all({ userId: id })) disconnect(c, lists(c).get(listId));
});
