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
  const { currentUser$ } = AuthenticationService();
  const reminders$ = new ObservableValue<Reminder[]>([]);
  const byEntry$ = scope.ComputedObservableValue([reminders$], all => groupBy(all, ({ entryId }) => entryId));
  const begin = scope.newestOnly();

  // The data layer holds them all, so reading its copy again is cheap and leaves nothing to merge here.
  async function readCopy(): Promise<void> {
    const isNewest = begin();
    const held = currentUser$.getValue() ? await voxnik.reminders().load({ loadFromCache: true }) : [];
    if (isNewest()) reminders$.setValue(held);
  }

  /** Shows the local copy at once, and what the server answers when it arrives. */
  async function loadReminders(): Promise<void> {
    await readCopy();
    if (currentUser$.getValue()) await voxnik.reminders().load().then(readCopy);
  }
  const reload = (asksServer?: boolean) => void (asksServer ? loadReminders() : readCopy()).catch(console.warn);
  scope.add(voxnik.reminders().subscribe(({ reloadNeeded }) => reload(reloadNeeded)));
  scope.add(currentUser$.stream((user, former) => user?.id !== former?.id && reload(true)));

  return {
    loadReminders,
    onChange: (observer: () => void) => reminders$.onChange(observer),

    /** The action that changes the reminder on a date field; null when its offset stays the same. */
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
