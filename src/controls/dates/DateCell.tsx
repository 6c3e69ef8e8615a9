import { ReminderMark } from '@/activity/reminders/ReminderMark';
import { today$ } from '@/shell/timing/clock';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';
import { getDateControlClassNames } from './getDateControlClassNames';
import { getDisplayString } from './getDisplayString';
import { reminderOn } from './reminderOn';
import { storedDateOf } from './storedDateOf';

export function DateCell({ listEntry: entry, listElement: element }: CellProps) {
  const { date, ...rest } = storedDateOf(entry, element);
  if (!date) return null;
  // Read so that the cell is drawn again at midnight, when a date may become due.
  today$.getValue();
  const reminder = reminderOn(entry, element);
  return (
    <>
      <CellLine
        class={getDateControlClassNames({ entry, element }).join(' ')}
        text={getDisplayString({ startDate: date, ...rest })}
      />
      {reminder && <ReminderMark reminder={reminder} />}
    </>
  );
}
