import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { recurrence } from '@/shared/constants/recurrence';
import { formatDate } from '@/shared/dates/dateDisplay';
import { toInstant } from '@/shared/dates/zonedTime';
import type { RecurrencePattern } from '@/shared/records/schedule';
import { weekdayAt, weekdayName } from './weekdays';

/** "Every 2 weeks on Monday, Friday, 5 times". */
export function stringifyRecurreceRule(rule: Partial<RecurrencePattern>): string {
  const { interval = 1, count, until, byDay } = rule;
  const known = Object.values(recurrence.frequencies).find(each => each.frequency === rule.frequency?.toUpperCase());
  if (count === 1) return t('RECURRENCE.RULE_TO_TEXT.COUNT_ONCE');
  if (!known || (!count && until && Number.isNaN(toInstant(until)))) return t('RECURRENCE.INVALID_RULE');

  const days = byDay?.length
    ? byDay.map(({ weekday }) => weekday)
    : [weekdayAt(toInstant(rule.dateTimeStart), rule.timezone)];
  const weekdays = joinWords(days.map(weekdayName));
  const repeat = t(`RECURRENCE.RULE_TO_TEXT.${known.frequency}${interval > 1 ? '_INTERVAL' : ''}`, {
    interval,
    weekdays,
  });
  if (count) return `${repeat}, ${t('RECURRENCE.RULE_TO_TEXT.COUNT_MULTIPLE', { count })}`;
  return until ? `${repeat}, ${t('RECURRENCE.RULE_TO_TEXT.UNTIL_DATE', { date: formatDate(until, 'll') })}` : repeat;
}
