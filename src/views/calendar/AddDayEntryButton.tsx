import { voxnikIsOnMobile } from '@/shell/device/device';
import { AddEntryFooterButton } from '../common/AddEntryFooterButton';
import type { Calendar } from './createCalendar';

/** On phones and tablets the days have no add button of their own, so one in the footer adds to the chosen day. */
export function AddDayEntryButton({ calendar }: { calendar: Calendar }) {
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  if (!voxnikIsOnMobile || !mayAdd()) return null;
  return (
    <AddEntryFooterButton list={calendar.onlyList()} open={() => AddEntryForDateDialog(calendar.date$.getValue())} />
  );
}
