import { dateLocale, timeLocale } from '@/localization/dateLocale';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { getDateDisplayString, type DisplayedDate } from '@/shared/dates/dateDisplay';
import { calendarDay } from '@/shared/dates/dayOf';
import { toInstant } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import { valueOf, type EntryValues } from '@/shared/records/entry';
import type { Reminder } from '@/shared/records/schedule';

type Alarm = Pick<Reminder, 'alarmDate' | 'checked_at' | 'isPostponement'>;

/** Dates and reminders as words and marks, in the user's formats. Called in markup, they follow those. */
export const DateControlService = {
  getDisplayString: (date: Omit<DisplayedDate, 'userSettings'>) =>
    getDateDisplayString({ ...date, userSettings: formatSettings() }),

  getReminderTooltip({ alarmDate, isPostponement }: Alarm): string {
    const day = alarmDate && dateLocale(alarmDate, false);
    if (!day) return t('REMINDERS.FORMATED.IGNORED');
    return t(`REMINDERS.FORMATED.${isPostponement ? 'POSTPONED' : 'ALARM_DATE'}`, { day, time: timeLocale(alarmDate) });
  },

  /** A date is due for its whole day, also when its time has passed. */
  getDateControlClassNames(date: { entry: EntryValues; element: Element; now?: number }): string[] {
    const { entry, element, now = Date.now() } = date;
    const day = calendarDay(valueOf(entry, element, 'date'), valueOf(entry, element, 'hasTime'));
    const today = calendarDay(now, true)!;
    if (!day || !element.elementData.highlightOverdue || day > today) return [];
    return [day === today ? 'voxnik-date--due-today' : 'voxnik-date--overdue'];
  },

  getReminderClassNames({ reminder, now = Date.now() }: { reminder: Alarm | undefined; now?: number }): string[] {
    if (!reminder) return [];
    if (reminder.checked_at) return ['voxnik-reminder--checked'];
    return reminder.isPostponement || toInstant(reminder.alarmDate) < now ? ['voxnik-reminder--overdue'] : [];
  },
};
