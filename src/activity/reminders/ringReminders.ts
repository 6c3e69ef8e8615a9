import { t } from '@/localization/t';
import { goToEntryState } from '@/platform/url/routeTargets';
import type { DueReminder } from '@/shared/records/schedule';
import type { Scope } from '@/shell/Scope';
import { showDesktopNotification } from '../notifications/showDesktopNotification';
import { followDueReminders } from './followDueReminders';
import { MOST_SHOWN, showReminderToasts } from './showReminderToasts';
import { wantsReminders } from './wantsReminders';

/** The router reports its own failures. */
const openTask = ({ listShortId, listEntryShortId: entryShortId }: DueReminder) =>
  void goToEntryState({ listShortId, entryShortId }).catch(() => {});

/** The same in every window, so that their notes replace each other; a snoozed reminder has a new one. */
const tagOf = ({ uuid, alarmDate }: DueReminder) => `reminder_${uuid}_${Date.parse(alarmDate!)}`;

/** Every due reminder has a toast. One that falls due while the page lives also gives one note on the desktop. */
export function ringReminders(scope: Scope): void {
  const due$ = followDueReminders(scope);
  showReminderToasts(scope, { due$, openTask });

  const startedAt = Date.now();
  const rung = new Set<string>();
  scope.add(
    due$.onChange(due => {
      const ringing = due.filter(each => Date.parse(each.alarmDate!) > startedAt && !rung.has(tagOf(each)));
      for (const reminder of ringing) rung.add(tagOf(reminder));
      for (const reminder of wantsReminders('desktopNotification') ? ringing.slice(0, MOST_SHOWN) : []) {
        const title = `${t('REMINDERS.REMINDER')}: ${reminder.title || t('LIST_ENTRIES.UNTITLED_ENTRY')}`;
        void showDesktopNotification({ title, tag: tagOf(reminder), onClick: () => openTask(reminder) });
      }
    }),
  );
}
