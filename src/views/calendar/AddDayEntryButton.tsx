import { voxnikIsOnMobile } from '@/shell/device/device';
import { AddEntryFooterButton } from '../common/AddEntryFooterButton';
import type { Calendar } from './createCalendar';

/** Where days have no button of their own, the chosen day's stands in the footer. */
export function AddDayEntryButton({ calendar }: { calendar: Calendar }) {
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  if (!voxnikIsOnMobile || !mayAdd()) return null;
  return (
    <AddEntryFooterButton list={calendar.onlyList()} open={() => AddEntryForDateDialog(calendar.date$.getValue())} />
  );
}
