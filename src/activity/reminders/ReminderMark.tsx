import { getReminderClassNames, getReminderTooltip } from '@/localization/reminderWords';
import type { Reminder } from '@/shared/records/schedule';
import { now$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';

export function ReminderMark({ reminder }: { reminder: Reminder }) {
  const marks = getReminderClassNames({ reminder, now: now$.getValue() });
  return <Icon name="vx vx-reminder" class={classNames(...marks)} label={getReminderTooltip(reminder)} />;
}
