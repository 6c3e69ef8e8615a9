import { sortBy } from 'es-toolkit';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Entry } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import { ReminderService } from '@/shell/services';

/** Those with a time of their own: the earliest first, ignored ones last. Called in markup, it follows them. */
export function absoluteRemindersOf(entry: Entry): Reminder[] {
  const all = ReminderService().getReminders({ listId: entry.listId, entryIds: [entryIdOf(entry)] });
  const absolute = all.filter(({ elementId }) => elementId == null);
  return sortBy(absolute, [({ alarmDate }) => (alarmDate ? Date.parse(alarmDate) : Infinity)]);
}
