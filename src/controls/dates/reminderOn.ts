import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';
import { ReminderService } from '@/shell/services';

/** The user's reminder on this date of the entry. Called in markup, it follows the reminders. */
export const reminderOn = (entry: Entry, element: Element): Reminder | undefined =>
  ReminderService().getReminders({ listId: entry.listId, entryIds: [entryIdOf(entry)], elementId: element.id })[0];
