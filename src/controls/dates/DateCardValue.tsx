import { ReminderMark } from '@/activity/reminders/ReminderMark';
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { instantOf } from '@/shared/dates/dayOf';
import { now$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import type { CardValueProps } from '../FieldType';
import { getDateControlClassNames } from './getDateControlClassNames';
import { getDisplayString } from './getDisplayString';
import { reminderOn } from './reminderOn';
import { storedDateOf } from './storedDateOf';

export function DateCardValue(props: CardValueProps) {
  const { listEntry: entry, listElement: element, class: className, showOnlyTime: timeOnly } = props;
  const marks = getDateControlClassNames({ entry, element, now: now$.getValue() });
  const { date, hasTime, endDate, duration } = storedDateOf(entry, element);
  const reminder = reminderOn(entry, element);
  const text =
    endDate || duration || timeOnly
      ? getDisplayString({ startDate: date, endDate, hasTime, duration, timeOnly })
      : dateLocaleHumanized(instantOf(date, hasTime), hasTime);
  // Where a card has no room for both times, it can leave out the end.
  const start = timeOnly && endDate && getDisplayString({ startDate: date, hasTime, timeOnly });
  return (
    <span class={classNames(className, ...marks)} title={element.name}>
      {start ? (
        <span class="voxnik-date-range">
          <span>{start}</span> <span>{text?.slice(start.length + 1)}</span>
        </span>
      ) : (
        text
      )}
      {reminder && <ReminderMark reminder={reminder} />}
    </span>
  );
}
