import { uniq } from 'es-toolkit';
import type { IsoTime } from '@/shared/records/base';
import type { SavedEntry } from '@/shared/records/entry';
import type { Reminder, ReminderTemplate } from '@/shared/records/schedule';
import type { Push, PushAction } from '@/shared/requests/socketMessages';
import type { Change } from '../core/change';
import { isoTime } from '../core/Clock';
import { perServer } from '../core/Context';
import { toldOnce } from '../core/portion';
import { stamp } from '../core/stamp';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { changeNotifications, notifications } from '../notifications/notifications';
import { mayInList } from '../sharing/rights';
import { setAlarmClock } from './alarmClock';
import { alarmOf, reminderRecord, type ReminderRow, reminders, setFor } from './reminders';

/** Beyond so many changes at once, a person's devices read all their reminders again. */
const mostPushes = 10;

/** What the running change has done to each person's reminders. */
const untold = perServer(() => new Map<number, Pick<Push<'reminders'>, 'action' | 'data'>[]>());

/** Pushes to the sender as well: the answer does not hold side effects, such as a reminder for a series' next task. */
const toSenderToo = (c: Change): Change => ({ ...c, sparkId: undefined });

const manyChanged = toldOnce<number>('manyRemindersChanged');

export const tellOfManyReminders = manyChanged.by((c, userIds) =>
  pushToUsers(toSenderToo(c), uniq(userIds), { modelName: 'reminders', action: 'update', data: null }),
);

function tellOwners(c: Change) {
  for (const [userId, changes] of untold(c))
    if (changes.length > mostPushes) manyChanged.add(c, userId);
    else for (const change of changes) pushToUsers(toSenderToo(c), [userId], { modelName: 'reminders', ...change });
  untold(c).clear();
  c.afterCommit(() => setAlarmClock(c));
}

function announce(c: Change, action: PushAction, row: ReminderRow): Reminder {
  const data = reminderRecord(row);
  const changes = untold(c).get(row.userId) ?? [];
  if (!untold(c).size) c.db.onRollback(() => untold(c).clear());
  untold(c).set(row.userId, changes);
  if (changes.length <= mostPushes) {
    const isSeen = mayInList(c, row.userId, lists(c).get(row.listId), 'getListEntries');
    changes.push({ action: isSeen ? action : 'delete', data });
  }
  c.beforeCommit(tellOwners);
  return data;
}

export const createReminder = (c: Change, entry: SavedEntry, values: Partial<ReminderRow> & { userId: number }) =>
  announce(c, 'create', reminders(c).insert({ ...values, listId: entry.listId, entryId: entry.id }));

/** Their notifications count as read. */
function readRung(c: Change, receiverId: number, reminderIds: number[], reminderChecked_at: IsoTime) {
  const rung = notifications(c).column('id', { receiverId, reminderId: reminderIds });
  changeNotifications(toSenderToo(c), rung, { isNew: false, isRead: true }, { reminderChecked_at });
}

export function updateReminder(c: Change, before: ReminderRow, changes: Partial<ReminderRow>): Reminder {
  const row = reminders(c).update(before.id, changes);
  if (row.checked_at && !before.checked_at) readRung(c, row.userId, [row.id], row.checked_at);
  return announce(c, 'update', row);
}

/** Marks these of a person's reminders as done. */
export function checkReminders(c: Change, userId: number, ids: number[]): void {
  const checked_at = isoTime(c.clock.now());
  for (const { id } of reminders(c).all({ userId, id: ids, checked_at: null }))
    announce(c, 'update', reminders(c).update(id, { checked_at }));
  readRung(c, userId, ids, checked_at);
}

export function deleteReminders(c: Change, rows: ReminderRow[]): Reminder[] {
  reminders(c).delete({ id: rows.map(({ id }) => id) });
  return rows.map(row => announce(c, 'delete', { ...row, updated_at: stamp(c) }));
}

/** Asks these people's devices to read their default reminders again. */
export const announceTemplates = (c: Change, userIds: number[]) =>
  pushToUsers(toSenderToo(c), userIds, { modelName: 'remindertemplates', action: 'update', data: null });

/** For a time that nobody chose but that follows from a date: one that has passed already does not ring. */
export function derivedAlarm(c: Change, alarmDate: IsoTime | null) {
  const now = isoTime(c.clock.now());
  return { ...setFor(alarmDate), checked_at: alarmDate && alarmDate < now ? now : null };
}

type Relative = Pick<ReminderTemplate, 'userId' | 'elementId' | 'offset'>;

export function addRelativeReminders(c: Change, entries: SavedEntry[], { userId, elementId, offset }: Relative): void {
  const relative = { userId, elementId, offset };
  const rows = entries.map(entry => ({
    ...relative,
    ...derivedAlarm(c, alarmOf(c, relative, entry)),
    listId: entry.listId,
    entryId: entry.id,
  }));
  for (const row of reminders(c).insertAll(rows)) announce(c, 'create', row);
}

/** Except where the person has a reminder for that date already, be it done: the screens would hide a second one. */
export function addDefaultReminders(c: Change, entries: SavedEntry[], template: ReminderTemplate): void {
  const { userId, elementId } = template;
  const present = reminders(c).all({ userId, elementId, entryId: entries.map(({ id }) => id) });
  const reminded = new Set(present.map(({ entryId }) => entryId));
  const others = entries.filter(({ id }) => !reminded.has(id));
  addRelativeReminders(c, others, template);
}
