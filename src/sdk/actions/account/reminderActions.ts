import { addDuration } from '@/shared/dates/durations';
import { startInstant } from '@/shared/dates/entryInstants';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { IsoTime } from '@/shared/records/base';
import type { Reminder } from '@/shared/records/schedule';
import type { NewReminder, ReminderChanges } from '@/shared/requests/activityRequests';
import { actionHandler, type SaveContext } from '../../core/engine/ActionHandler';
import type { Data } from '../../core/resources/Data';
import { referredEntry, referTo, type EntryReference } from '../entries/entryReference';
import { failure } from '../failure';
import { takeOut, unlessGone } from '../outdatedSaves';
import { flag, number, optional, orNull, record, text } from '../parameters';

type Timing = Pick<NewReminder, 'listId' | 'entryId' | 'elementId' | 'offset' | 'alarmDate'>;
type OnReminder = { identifiers: { uuid: string } };

const timeOf = (instant: number) => (Number.isNaN(instant) ? null : new Date(instant).toISOString());

/** A reminder on a date field rings `offset` before the field's date; any other at its own time. */
function alarmOf(data: Data, { listId, entryId, elementId, offset, alarmDate }: Timing): IsoTime | null {
  if (elementId == null) return alarmDate ?? null;
  const entry = data.entries(listId).find(entryId < 0 ? 'provisionalId' : 'id', entryId);
  const element = data.elements(listId).find('id', elementId);
  const timezone = data.currentUser.get()?.timezone;
  const start = entry && element ? startInstant(entry, element, timezone) : NaN;
  return Number.isNaN(start) ? null : timeOf(addDuration(start, offset, timezone, -1));
}

function changed(data: Data, held: Reminder, changes: ReminderChanges, now: IsoTime): Reminder {
  const { timeToPostpone, buildAlarmDates = true } = changes;
  const { uuid, userId, listId, entryId } = held;
  const reminder = { ...held, ...changes.reminder, uuid, userId, listId, entryId };
  if (timeToPostpone !== undefined) {
    const later = addDuration(Date.parse(now), timeToPostpone, data.currentUser.get()?.timezone);
    return { ...reminder, alarmDate: timeToPostpone === 'forever' ? null : timeOf(later), isPostponement: true };
  }
  return {
    ...reminder,
    alarmDate: changes.alarmDate ?? (buildAlarmDates ? alarmOf(data, reminder) : reminder.alarmDate),
  };
}

/**
 * The entry's creation was saved before this action, so by now it has an id. One that it had before may have become
 * another's, if the server has gone back to a backup.
 */
async function savedEntryId({ rest, serverData }: SaveContext, timing: Timing, { listEntryUuid }: EntryReference) {
  const { listId, entryId } = timing;
  if (listEntryUuid === undefined) return entryId;
  const params = { listAllId: listId, entryAllId: listEntryUuid };
  const held = serverData.entries(listId).get(listEntryUuid);
  if (held?.id) return held.id;
  const entry = await rest('GET lists/:listAllId/entries/:entryAllId', { params });
  return entryId < 0 || entry.listId === listId ? entry.id : entryId;
}

const onHeldReminder = {
  resource: 'REMINDER',
  /** Keeps the action behind those that wait on the reminder's list. */
  prepare: (data: Data, { identifiers }: OnReminder) => ({ listId: data.reminders.get(identifiers.uuid)?.listId }),
  isOptimisticUpdatePossible: (data: Data, { identifiers }: OnReminder) =>
    data.reminders.get(identifiers.uuid) !== undefined,
} as const;

export const reminderActions = {
  ...actionHandler('CREATE_REMINDER', {
    resource: 'REMINDER',
    payloadValidation: {
      listId: number,
      entryId: number,
      elementId: orNull(number),
      alarmDate: orNull(text),
      offset: orNull(text),
    },
    prepare: (data, { payload }) => referTo(data, payload.listId, payload.entryId),
    creates: ({ identifiers }) => [identifiers.uuid],
    // The server refuses a fixed time that has passed. Saved directly, such a reminder tells its caller of that.
    isOptimisticUpdatePossible: (data, { payload: { elementId, alarmDate }, timestamp }) =>
      data.currentUser.get() !== null && (elementId !== null || Date.parse(alarmDate ?? '') > Date.parse(timestamp)),
    optimistic(draft, { identifiers: { uuid }, payload, prepared }) {
      if (draft.reminders.get(uuid)) return;
      const entry = referredEntry(draft, payload.listId, prepared);
      const timing = { ...payload, ...(entry && { listId: entry.listId, entryId: entryIdOf(entry) }) };
      draft.reminders.set({
        elementId: null,
        offset: null,
        ...timing,
        uuid,
        userId: draft.currentUser.get()!.id,
        alarmDate: alarmOf(draft, timing),
        checked_at: null,
        isPostponement: false,
      });
    },
    async save(context, { identifiers: { uuid }, payload, prepared, timestamp: set_at }) {
      if (payload.elementId === null && payload.alarmDate === null) {
        throw new Error('Reminder payload needs either an elementId or alarmDate.');
      }
      const reminder = { ...payload, uuid, set_at, entryId: await savedEntryId(context, payload, prepared) };
      return (await context.rest('POST users/me/reminders', { body: { reminders: [reminder] } }))?.[0];
    },
    getErrorMessage: () => failure('REMINDERS.REMINDER_MODAL.SAVE_ERROR'),
  }),

  ...actionHandler('UPDATE_REMINDER', {
    ...onHeldReminder,
    payloadValidation: {
      reminder: optional(record),
      timeToPostpone: optional(text),
      buildAlarmDates: optional(flag),
      alarmDate: optional(text),
    },
    optimistic(draft, { identifiers, payload, timestamp }) {
      const held = draft.reminders.get(identifiers.uuid);
      if (held) draft.reminders.set(changed(draft, held, payload, timestamp));
    },
    save({ rest }, { identifiers, payload, timestamp: set_at }) {
      // A caller may pass the whole record, whose entry it cannot change and may know by a provisional number only.
      const { listId, entryId, ...reminder } = payload.reminder ?? {};
      const body = { ...payload, ...(payload.reminder && { reminder }), set_at };
      return rest('PUT reminders/:uuid', { params: identifiers, body });
    },
    getErrorMessage: () => failure('REMINDERS.REMINDER_MODAL.SAVE_ERROR'),
  }),

  ...actionHandler('DEPRECATE_REMINDER', {
    ...onHeldReminder,
    optimistic: (draft, { identifiers }) => draft.reminders.delete(identifiers.uuid),
    save: ({ rest }, { identifiers }) => unlessGone(rest('DELETE reminders/:uuid', { params: identifiers })),
    applyAnswer(draft, removed, { identifiers }, publish) {
      if (removed && !draft.reminders.get(identifiers.uuid)) {
        publish({ resource: 'REMINDERS', identifiers: {}, changes: { removed: [removed] } });
      }
      takeOut(draft.reminders, identifiers.uuid, removed);
    },
    getErrorMessage: () => failure('REMINDERS.REMINDER_MODAL.DELETE_ERROR'),
  }),
};
