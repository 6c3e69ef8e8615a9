import { orderBy, uniq } from 'es-toolkit';
import { startInstant } from '@/shared/dates/entryInstants';
import { getTaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { DueReminder, Reminder } from '@/shared/records/schedule';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../core/HostContext';

/** Undefined for a task that is done, archived or not held. */
function asDue({ data, environment }: HostContext, reminder: Reminder): DueReminder | undefined {
  const { listId, entryId, elementId } = reminder;
  const list = data.lists.get(listId);
  const entry = data.entries(listId).find(entryId < 0 ? 'provisionalId' : 'id', entryId);
  const listElements = data.elements(listId).all();
  const { appType } = environment.build;
  if (!list || !entry || entry.deprecated_at || isTaskDone(entry, getTaskData({ list, listElements, appType }))) return;
  const field = listElements.find(({ id }) => id === elementId);
  const start = field ? startInstant(entry, field, data.currentUser.get()?.timezone) : NaN;
  return {
    ...reminder,
    title: entry.displayString,
    date: Number.isNaN(start) ? reminder.alarmDate : new Date(start).toISOString(),
    appTypes: uniq(list.resourceTags.map(tag => tag.appType)),
    listShortId: list.shortId,
    listEntryShortId: entry.shortId ?? entry.uuid,
  };
}

/**
 * The open reminders of one app whose time has come, the latest first. The local reminders decide which these are; the
 * server is asked only about the tasks of lists without a copy.
 */
export async function loadDueReminders(host: HostContext, given: { now: number; appType: string }) {
  const { now, appType } = validateParameters(given, { now: { type: 'number' }, appType: { type: 'string' } });
  const { data, connection, isListAvailableOffline } = host;
  const passed = () =>
    data.reminders.all().filter(({ listId, alarmDate, checked_at }) => {
      if (checked_at || !(Date.parse(alarmDate ?? '') <= now)) return false;
      const list = data.lists.get(listId);
      return list && !list.deprecated_at && list.resourceTags.some(tag => tag.appType === appType);
    });

  const listIds = uniq(passed().map(({ listId }) => listId));
  const asksServer = connection.isOnline() && !listIds.every(id => isListAvailableOffline(id));
  const [page] = await Promise.all([
    asksServer ? host.rest('GET users/me/reminders', { query: { overdue: true } }).catch(() => undefined) : undefined,
    host.ensureListStateIsLoaded(...listIds),
  ]);
  const told = page && 'reminders' in page ? new Map(page.reminders.map(each => [each.uuid, each])) : undefined;

  const due = passed().flatMap(reminder => {
    if (!told || isListAvailableOffline(reminder.listId)) return asDue(host, reminder) ?? [];
    const described = told.get(reminder.uuid);
    return described ? { ...described, ...reminder } : [];
  });
  return orderBy(due, [({ alarmDate }) => Date.parse(alarmDate!), 'uuid'], ['desc', 'asc']);
}
