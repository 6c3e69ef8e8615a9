/*
 * Lets people read, add, snooze, finish and delete their reminders, and manage the templates that
 * give tasks default ones. Routes check the input here and leave writing to reminderChanges, which
 * tells the owner's devices and sets the alarm clock. Requests that may touch many rows are long
 * routes: plan splits the work into portions and make carries out one of them. The exported list
 * also takes in the handlers that follow entries and those that start and stop the alarm clock.
 */
import { chunk, memoize, uniq } from 'es-toolkit';
import { addDuration, normalizeDurationString, splitDurationString } from '@/shared/dates/durations';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { IsoTime } from '@/shared/records/base';
import type { SavedEntry } from '@/shared/records/entry';
import type { ReminderChanges } from '@/shared/requests/activityRequests';
import { atOnce } from '../core/atOnce';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { isoTime } from '../core/Clock';
import { Refusal } from '../core/Refusal';
import { allId, count, flag, integer, isRecord, listOf, nullable, optional, record, time, uuid } from '../core/shapes';
import { entriesOf } from '../entries/HeldEntries';
import { presentEntry } from '../entries/presentEntry';
import { findStoredEntry } from '../entries/storedEntries';
import { valuesOfEntries } from '../entries/valuesOfEntries';
import { requireField, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { longRoute, type PlannedCall, route, slowRoute } from '../http/route';
import { onRepeatedAnswer } from '../http/savedOnce';
import { listsOf, requireList } from '../sharing/rights';
import { alarmClock } from './alarmClock';
import { followEntries } from './followEntries';
import {
  addDefaultReminders,
  announceTemplates,
  checkReminders,
  createReminder,
  deleteReminders,
  tellOfManyReminders,
  updateReminder,
} from './reminderChanges';
import {
  alarmOf,
  asTime,
  type DueEntry,
  dueReminder,
  duration,
  isDueFor,
  keysWhenDue,
  reminderRecord,
  type ReminderRow,
  reminders,
  reminderTemplates,
  setFor,
} from './reminders';

type Reader = Context & Pick<UserChange, 'user'>;

/**
 * Reminders in a list that the person can no longer reach stay stored but are left out by this
 * condition.
 */
const ownInSight = (c: Reader) => ({ userId: c.user.id, listId: listsOf(c, c.user.id).map(list => list.id) });

function overdue(c: Reader): ReminderRow[] {
  const now = isoTime(c.clock.now());
  const open = reminders(c).all({ ...ownInSight(c), checked_at: null }, 'alarmDate DESC, id');
  // Both times are ISO text of one format, so comparing them as text compares the instants. One
  // that is due at this very moment counts.
  return open.filter(({ alarmDate }) => alarmDate !== null && alarmDate <= now);
}

/** A person may have a thousand reminders of one long task, so each is read once. */
function overdueEntries(c: Reader): Promise<Map<number, DueEntry>> {
  const { userId, listId } = ownInSight(c);
  // Repeats the conditions of overdue in SQL, where a null alarmDate fails the comparison by
  // itself. The two have to stay alike, or the entries of some reminders would be read one by one.
  const found = c.db.all<Pick<ReminderRow, 'entryId' | 'listId'>>(
    `SELECT DISTINCT entryId, listId FROM reminders
     WHERE userId = ? AND checked_at IS NULL AND alarmDate <= ? AND listId IN (SELECT value FROM json_each(?))`,
    [userId, isoTime(c.clock.now()), JSON.stringify(listId)],
  );
  const entryIds = found.map(each => each.entryId);
  return valuesOfEntries(c, entryIds, keysWhenDue(c, uniq(found.map(each => each.listId))));
}

function chosenAlarm(c: UserChange, alarmDate: IsoTime | null, set_at?: IsoTime | null) {
  // A request that waited may name a time that was still ahead when it was made. With now 14:00
  // and set_at 10:01, an alarm at 11:01 passes. A set_at in the future changes nothing, as the
  // smaller value counts, and an alarm of null is accepted.
  const earliest = Math.min(c.clock.now(), set_at ? Date.parse(set_at) : Infinity);
  if (alarmDate && Date.parse(alarmDate) < earliest) throw new Refusal('REMINDER_IN_THE_PAST');
  return setFor(alarmDate);
}

function fixedTime(given: string | null | undefined): IsoTime {
  // A missing time is parsed as empty text and gives NaN, so it is refused in the same way as an
  // unreadable one.
  const alarmDate = asTime(Date.parse(given ?? ''));
  if (!alarmDate) throw new Refusal('BAD_REQUEST', 'REFUSALS.REMINDER_NEEDS_TIME');
  return alarmDate;
}

/** Each of them moves, rings and is copied with its task. */
const mostReminders = 1000;

function addReminder(c: UserChange, given: unknown) {
  const body = checked(given, {
    uuid: optional(uuid),
    listId: integer,
    entryId: allId,
    elementId: nullable(integer),
    offset: nullable(duration),
    alarmDate: nullable(time),
    set_at: nullable(time),
  });
  const list = requireList(c, body.listId, 'getListEntries');
  const { entry, fieldFor } = presentEntry(c, list.id, body.entryId, 'getListEntries');
  const own = { uuid: body.uuid, userId: c.user.id };
  // It takes both a field and an offset to make a relative reminder; with either missing,
  // alarmDate is required.
  if (body.elementId == null || body.offset == null)
    return createReminder(c, entry, { ...own, ...chosenAlarm(c, fixedTime(body.alarmDate), body.set_at) });

  const field = fieldFor(requireField(schemaOf(c, list.id), body.elementId, 'Date'));
  if (!field) throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_LACKS_FIELD');
  const relative = { ...own, elementId: field.id, offset: normalizeDurationString(body.offset) };
  // An entry without a date gives no alarm, and the reminder waits until followEntries sees one
  // being set. Unlike a reminder from a template, one whose time has passed is refused here and
  // not stored as done.
  return createReminder(c, entry, { ...relative, ...chosenAlarm(c, alarmOf(c, relative, entry), body.set_at) });
}

/**
 * Handles three kinds of request, in this order: a snooze, a mark as done or not done, and a new
 * time. A snooze ignores the rest of the body.
 */
function changesOf(c: UserChange, held: ReminderRow, body: ReminderChanges): Partial<ReminderRow> {
  const now = c.clock.now();
  if (body.timeToPostpone) {
    // Counted from the click, which may have waited for a connection: the device rings by that time.
    const from = body.set_at ? Date.parse(body.set_at) : now;
    const alarmDate =
      body.timeToPostpone === 'forever' ? null : asTime(addDuration(from, body.timeToPostpone, c.user.timezone));
    // Standing after the spread, plannedDate: undefined keeps the snoozed time from passing as the
    // planned one, from which the time for the next of a series is worked out.
    return { ...chosenAlarm(c, alarmDate, body.set_at), plannedDate: undefined, isPostponement: true };
  }
  const given = checked(body.reminder, {
    offset: nullable(duration),
    alarmDate: nullable(time),
    checked_at: nullable(time),
  });
  // An absent checked_at changes nothing and null clears the mark. For any time given, the
  // server's own is stored, or the earlier mark if there is one.
  const mark =
    given.checked_at === undefined ? {} : { checked_at: given.checked_at && (held.checked_at ?? isoTime(now)) };
  if (body.buildAlarmDates === false) return mark;

  if (held.elementId !== null) {
    const offset = given.offset ? normalizeDurationString(given.offset) : held.offset;
    // Devices may send the whole reminder back. An unchanged offset must not compute the alarm
    // anew, as this would undo a snooze or be refused because the time has passed.
    if (offset === held.offset) return mark;
    const alarmDate = alarmOf(c, { ...held, offset }, findStoredEntry(c, held.entryId)!);
    // The mark is spread last, so it wins over whatever chosenAlarm sets.
    return { offset, ...chosenAlarm(c, alarmDate, body.set_at), ...mark };
  }
  const wanted = body.alarmDate ?? given.alarmDate;
  // Compared after fixedTime, so the same instant written with another time zone counts as
  // unchanged.
  if (!wanted || fixedTime(wanted) === held.alarmDate) return mark;
  return { ...chosenAlarm(c, fixedTime(wanted), body.set_at), ...mark };
}

/** At least one, which answers. */
const inPortions = (ids: number[]) => (ids.length ? chunk(ids, atOnce.records) : [[]]);

/**
 * Both plan and make of the long route read the body through this, so a bad template is refused
 * before any portion runs.
 */
function readTemplate(c: PlannedCall<'POST users/me/reminders/templates'>) {
  const body = c.body({ reminderTemplate: record, createReminderForExisting: nullable(flag) });
  const given = checked(body.reminderTemplate as unknown, {
    uuid: optional(uuid),
    listId: integer,
    elementId: integer,
    offset: duration,
  });
  return { ...given, offset: normalizeDurationString(given.offset), isForExisting: !!body.createReminderForExisting };
}

const postponement = {
  type: 'string',
  // Besides "forever", a text passes if at least one duration can be split from it.
  customCheck: (text: string) => text === 'forever' || splitDurationString(text).length > 0,
} as const;

export const reminderRoutes = [
  slowRoute('GET users/me/reminders', async c => {
    const query = c.query({ overdue: optional(flag), skip: optional(count), limit: optional(count) });
    // Without overdue the answer holds all reminders in sight, and skip and limit have no effect.
    if (!query.overdue) return reminders(c).all(ownInSight(c)).map(reminderRecord);
    const entries = await overdueEntries(c);
    // overdue is read after the await, so a reminder may have come due in the meantime whose entry
    // is not in the map. It is then read singly.
    const entryOf = memoize((id: number) => entries.get(id) ?? findStoredEntry(c, id)!);
    const isShown = memoize((entryId: number) => isDueFor(c, c.user.id, entryOf(entryId)));
    const rest = overdue(c)
      .filter(({ entryId }) => isShown(entryId))
      .slice(query.skip);
    // Without a limit the page holds the whole rest. With 5 shown, skip 1 and limit 2, the rest is
    // 4, the page 2 and the remaining count 2.
    const page = rest.slice(0, query.limit).map(reminder => dueReminder(c, reminder, entryOf(reminder.entryId)));
    return { reminders: page, remainingReminderCount: rest.length - page.length };
  }),

  route('POST users/me/reminders', c => {
    const given = c.body({ reminders: listOf(isRecord) }).reminders;
    if (given.length > mostReminders)
      throw new Refusal('BAD_REQUEST', `A request makes at most ${mostReminders} reminders.`);
    const made = given.map(each => addReminder(c, each));
    // Counted after the inserts, so the new reminders are included and exactly 1000 still pass.
    for (const entryId of uniq(made.map(each => each.entryId)))
      if (reminders(c).count({ userId: c.user.id, entryId }) > mostReminders)
        throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_REMINDERS', { count: mostReminders });
    return made;
  }),

  route('PUT reminders/:uuid', c => {
    const held = reminders(c).get(c.params.uuid, ownInSight(c));
    const body = c.body({
      reminder: optional(record),
      timeToPostpone: optional(postponement),
      buildAlarmDates: optional(flag),
      alarmDate: nullable(time),
      set_at: optional(time),
    });
    return updateReminder(c, held, changesOf(c, held, body));
  }),

  route(
    'DELETE reminders/:uuid',
    c => deleteReminders(c, [reminders(c).get(c.params.uuid, { userId: c.user.id })])[0]!,
  ),

  longRoute('PUT users/me/reminders', {
    plan(c) {
      // Takes in the overdue ones that the GET route hides because isDueFor turns them down. With
      // markAsDone false, a single empty portion remains.
      const due = c.body({ markAsDone: flag }).markAsDone ? overdue(c) : [];
      return inPortions(due.map(({ id }) => id));
    },
    make: (c, ids) => checkReminders(c, c.user.id, ids),
  }),

  longRoute('DELETE users/me/reminders', {
    plan(c) {
      const { elementId } = c.query({ elementId: integer });
      // Asks for the owner and the field, not for lists in sight, so reminders in a list that was
      // lost go too.
      const ids = c.db.column<number>('SELECT id FROM reminders WHERE userId = ? AND elementId = ?', [
        c.user.id,
        elementId,
      ]);
      return inPortions(ids);
    },
    // Ids that were deleted since the plan are simply not found. The owner is part of the
    // condition again.
    make: (c, id) => void deleteReminders(c, reminders(c).all({ userId: c.user.id, id })),
  }),

  route('GET users/me/reminders/templates', c => reminderTemplates(c).all(ownInSight(c))),

  longRoute('POST users/me/reminders/templates', {
    plan(c) {
      const { listId, isForExisting } = readTemplate(c);
      requireList(c, listId, 'getListEntries');
      const existing = isForExisting ? entriesOf(c, listId).all() : [];
      const uuids = existing.map(entry => entry.uuid);
      // The first portion exists even without any entries, because it is the one that stores the
      // template.
      const [first = [], ...others] = chunk(uuids, atOnce.records);
      return [{ uuids: first, isFirst: true }, ...others.map(some => ({ uuids: some, isFirst: false }))];
    },
    make(c, { uuids, isFirst }) {
      // isForExisting is split off because the rest is inserted as the template's row.
      const { isForExisting: _, ...given } = readTemplate(c);
      const { listId, elementId } = given;
      // Access and field are checked for each portion, as either may have changed since the one
      // before.
      const schema = schemaOf(c, requireList(c, listId, 'getListEntries').id);
      requireField(schema, elementId, 'Date');
      const own = { userId: c.user.id, elementId };
      if (isFirst) {
        // A person has one for each field. Of two devices that add one, the later wins.
        reminderTemplates(c).delete(own);
        reminderTemplates(c).insert({ ...given, ...own });
        announceTemplates(c, [c.user.id]);
      }
      // Reads the stored template and not the body, so if another device has replaced it
      // meanwhile, the remaining portions use the newer offset.
      const template = reminderTemplates(c).first(own);
      // Deleted by another device since the first portion.
      if (!template) return undefined;
      // Entries that are gone since the plan drop out here.
      const entries = uuids.flatMap(uuid => entriesOf(c, listId).get(uuid) ?? []);
      const isOpen = (entry: SavedEntry) => !entry.deprecated_at && !isTaskDone(entry, schema.taskData);
      addDefaultReminders(c, entries.filter(isOpen), template);
      return template;
    },
  }),

  route('PUT reminders/templates/:uuid', c => {
    const { id } = reminderTemplates(c).get(c.params.uuid, { userId: c.user.id });
    const { offset } = checked(c.body({ reminderTemplate: record }).reminderTemplate, { offset: duration });
    announceTemplates(c, [c.user.id]);
    // Changes the template alone; reminders already made from it keep their offset.
    return reminderTemplates(c).update(id, { offset: normalizeDurationString(offset) });
  }),

  route('DELETE reminders/templates/:uuid', c => {
    reminderTemplates(c).delete({ id: reminderTemplates(c).get(c.params.uuid, { userId: c.user.id }).id });
    announceTemplates(c, [c.user.id]);
  }),

  onRepeatedAnswer((c, record) => {
    // A record counts as a reminder if it has an alarmDate. The answer then shows the reminder as
    // it is now, or null if it is gone or out of sight.
    if (!('alarmDate' in record)) return undefined;
    const reminder = reminders(c).find(record.uuid, ownInSight(c));
    return reminder ? reminderRecord(reminder) : null;
  }),

  tellOfManyReminders,
  ...followEntries,
  ...alarmClock,
];
