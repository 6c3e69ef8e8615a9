import { groupBy } from 'es-toolkit';
import type { Reminder } from '@/shared/records/schedule';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

interface ReminderQuestion {
  listId?: number;
  /** Numbers of `entryIdOf`. */
  entryIds?: number[];
  elementId?: number;
}

interface ReminderUpdate {
  oldReminder?: Reminder | null;
  updatedReminder?: { offset: string; uuid?: string } | null;
  listId: number;
  elementId: number;
  entryId: number;
}

/** All reminders of the user, for screens that cannot wait for an answer. Called in markup, `getReminders` follows them. */
export function createReminders(scope: Scope) {
  const voxnik = VoxnikStore();
  const reminders$ = new ObservableValue<Reminder[]>([]);
  const byEntry$ = scope.ComputedObservableValue([reminders$], all => groupBy(all, ({ entryId }) => entryId));
  const begin = scope.newestOnly();

  // The data layer holds them all, so asking again is cheap and leaves nothing to merge here.
  async function loadReminders(): Promise<void> {
    const isNewest = begin();
    const loaded = AuthenticationService().currentUser$.getValue() ? await voxnik.reminders().load() : [];
    if (isNewest()) reminders$.setValue(loaded);
  }
  const reload = () => void loadReminders().catch(console.warn);
  scope.add(voxnik.reminders().subscribe(reload));
  scope.add(AuthenticationService().currentUser$.stream((user, former) => user?.id !== former?.id && reload()));

  return {
    loadReminders,
    onChange: (observer: () => void) => reminders$.onChange(observer),

    /** What makes the reminder on a date field the updated one; null when its offset stays. */
    buildActionForReminderUpdate({ oldReminder, updatedReminder, ...place }: ReminderUpdate) {
      if (!updatedReminder) return oldReminder ? voxnik.reminder(oldReminder).deprecate() : null;
      const { offset, uuid = newUuid() } = updatedReminder;
      if (!oldReminder) return voxnik.reminder({ uuid }).create({ offset, ...place });
      return offset === oldReminder.offset ? null : voxnik.reminder(oldReminder).update({ reminder: { offset } });
    },

    getReminders({ listId, entryIds, elementId }: ReminderQuestion = {}): Reminder[] {
      const candidates = entryIds?.flatMap(id => byEntry$.getValue()[id] ?? []) ?? reminders$.getValue();
      return candidates.filter(
        reminder =>
          (listId === undefined || reminder.listId === listId) &&
          (elementId === undefined || reminder.elementId === elementId),
      );
    },
  };
}

export type Reminders = ReturnType<typeof createReminders>;
