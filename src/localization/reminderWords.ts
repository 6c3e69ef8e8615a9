import { splitDurationString } from '@/shared/dates/durations';
import { toInstant } from '@/shared/dates/zonedTime';
import type { Reminder } from '@/shared/records/schedule';
import { dateLocale, timeLocale } from './dateLocale';
import { unitWord } from './durationWords';
import { t } from './t';

type Alarm = Pick<Reminder, 'alarmDate' | 'checked_at' | 'isPostponement'>;

function offsetInWords(sentence: 'REMIND_ME' | 'REMINDER_TEMPLATE', offset: string | null): string {
  const [amount = 0, unit] = splitDurationString(offset);
  if (!unit) return offset ?? '';
  const number = Math.abs(amount);
  const key = `REMINDERS.FORMATED.${sentence}_${amount < 0 ? 'LATER' : 'IN_ADVANCE'}` as const;
  return t(key, { number, unit: unitWord(unit, number) });
}

export const getReminderDisplayString = ({ offset }: Pick<Reminder, 'offset'>) => offsetInWords('REMIND_ME', offset);

export const getReminderTemplateString = ({ offset }: { offset: string }) => offsetInWords('REMINDER_TEMPLATE', offset);

export function getReminderTooltip({ alarmDate, isPostponement }: Alarm): string {
  const day = alarmDate && dateLocale(alarmDate, false);
  if (!day) return t('REMINDERS.FORMATED.IGNORED');
  return t(`REMINDERS.FORMATED.${isPostponement ? 'POSTPONED' : 'ALARM_DATE'}`, { day, time: timeLocale(alarmDate) });
}

export function getReminderClassNames({ reminder, now = Date.now() }: { reminder?: Alarm; now?: number }): string[] {
  if (!reminder) return [];
  if (reminder.checked_at) return ['voxnik-reminder--checked'];
  return reminder.isPostponement || toInstant(reminder.alarmDate) <= now ? ['voxnik-reminder--overdue'] : [];
}
