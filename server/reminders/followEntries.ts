/*
 * Keeps reminders in step with what happens to entries, date fields and access. Each handler runs
 * in the change that raised its event and writes through reminderChanges, which also tells the
 * owners and sets the alarm clock. A reminder with an elementId follows that date field by its
 * offset, while one without is fixed and keeps its own time.
 */
import { startInstant } from '@/shared/dates/entryInstants';
import { fromWallClock, toWallClock } from '@/shared/dates/zonedTime';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { users } from '../accounts/users';
import type { Change } from '../core/change';
import { entriesChanged, entriesDeleting, entriesMoved, entryRepeated } from '../entries/entryEvents';
import { companions } from '../entries/inPortions';
import { fieldChanged } from '../fields/announceFields';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { reachChanged } from '../sharing/reach';
import { mayInList } from '../sharing/rights';
import {
  addDefaultReminders,
  addRelativeReminders,
  announceTemplates,
  createReminder,
  deleteReminders,
  derivedAlarm,
  updateReminder,
} from './reminderChanges';
import { alarmOf, asTime, reminders, reminderTemplates } from './reminders';

/**
 * Reads no templates when there are no entries, and skips owners who may not read the list's
 * entries.
 */
function remindByDefault(c: Change, list: List, entries: SavedEntry[]) {
  for (const template of entries.length ? reminderTemplates(c).all({ listId: list.id }) : [])
    if (mayInList(c, template.userId, list, 'getListEntries')) addDefaultReminders(c, entries, template);
}

export const followEntries = [
  companions('reminders', 'entryId'),

  entriesChanged.on((c, { list, changes, isQuiet }) => {
    const changed = new Map(changes.map(each => [each.entry.id, each]));
    for (const reminder of reminders(c).all({ entryId: [...changed.keys()] })) {
      if (reminder.elementId === null) continue;
      const { entry, before } = changed.get(reminder.entryId)!;
      const alarmDate = alarmOf(c, reminder, entry);
      // Compares the alarms computed from the old and the new entry, not the stored one, which a
      // snooze may have changed. Renaming a task thus leaves a snooze alone, while a new date
      // replaces it.
      if (before && alarmDate !== alarmOf(c, reminder, before)) updateReminder(c, reminder, derivedAlarm(c, alarmDate));
    }

    // The next of a series first gets the reminders of the one before.
    const created = changes.flatMap(({ entry, before }) => (before || entry.occurrence ? [] : entry));
    if (!isQuiet) remindByDefault(c, list, created);
  }),

  // One whose date field stays behind keeps its time, as a fixed one.
  entriesMoved.on((c, { moves, fieldMap }) => {
    const successors = new Map(moves.map(({ from, to }) => [from.id, to]));
    // The lists of the first move stand for all moves of the event.
    const [source, target] = [schemaOf(c, moves[0]!.from.listId), schemaOf(c, moves[0]!.to.listId)];
    for (const reminder of reminders(c).all({ entryId: [...successors.keys()] })) {
      const to = successors.get(reminder.entryId)!;
      const field = source.elements.find(each => each.id === reminder.elementId);
      // Goes from the old field's uuid through fieldMap to the target's field; a gap anywhere
      // gives null.
      const elementId = (field && target.elementByUuid.get(fieldMap[field.uuid] ?? '')?.id) ?? null;
      const offset = elementId === null ? null : reminder.offset;
      // Without a field to follow and without a planned time there is nothing left to ring by.
      if (elementId === null && reminder.plannedDate === null) deleteReminders(c, [reminder]);
      else updateReminder(c, reminder, { listId: to.listId, entryId: to.id, elementId, offset });
    }
  }),

  entryRepeated.on((c, { from, to, element }) => {
    for (const { userId, elementId, offset, plannedDate } of reminders(c).all({ entryId: from.id })) {
      if (elementId !== null) {
        addRelativeReminders(c, [to], { userId, elementId, offset: offset! });
        continue;
      }
      // On the owner's wall clock, so that eight in the morning stays eight when summer time begins.
      const { timezone } = users(c).get(userId);
      const instants = [
        Date.parse(plannedDate!),
        startInstant(from, element, timezone),
        startInstant(to, element, timezone),
      ];
      if (instants.some(Number.isNaN)) continue;
      // Shifts the alarm by the distance between the two dates in local time. In Berlin, 08:00 on
      // 28 March for a task at 12:00 becomes 08:00 on 29 March, which is 07:00 UTC before and
      // 06:00 UTC after the clocks change.
      const [alarm = 0, oldDate = 0, newDate = 0] = instants.map(instant => toWallClock(instant, timezone));
      const alarmDate = asTime(fromWallClock(alarm + newDate - oldDate, timezone));
      if (alarmDate) createReminder(c, to, { userId, ...derivedAlarm(c, alarmDate) });
    }
    // Must come after the copying above, so that addDefaultReminders finds the copies and adds no
    // second reminder for the same field.
    remindByDefault(c, lists(c).get(to.listId), [to]);
  }),

  fieldChanged.on((c, { element, before }) => {
    // Goes on only when a date field was deprecated or turned into another type.
    if (!before || !isOfType(before, 'Date') || (isOfType(element, 'Date') && !element.deprecated_at)) return;
    deleteReminders(c, reminders(c).all({ elementId: element.id }));
    // The owners are read before the delete, as afterwards no row would name them.
    const ownerIds = reminderTemplates(c)
      .all({ elementId: element.id })
      .map(({ userId }) => userId);
    reminderTemplates(c).delete({ elementId: element.id });
    announceTemplates(c, ownerIds);
  }),

  entriesDeleting.on((c, { entries }) => {
    deleteReminders(c, reminders(c).all({ entryId: entries.map(entry => entry.id) }));
  }),

  reachChanged.on((c, { userId, gained, lost }) => {
    // Gained and lost lists are treated alike: either way the person's devices must read again,
    // but only if the person has something there.
    const own = { userId, listId: [...gained, ...lost].map(list => list.id) };
    if (reminderTemplates(c).count(own)) announceTemplates(c, [userId]);
    if (reminders(c).count(own)) pushToUsers(c, [userId], { modelName: 'reminders', action: 'update', data: null });
  }),
];
