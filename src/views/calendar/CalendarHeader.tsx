/*
 * Draws the bar above the calendar: a title that opens a date picker, a button for today, and two
 * buttons that turn to the previous and the next period. The header holds no date itself. Title
 * and labels are read from the calendar's observables, and changes go back through `showDate` or
 * `turn`. The picker does keep its own picked instant, and passes it on only when it falls in
 * another period than the one before.
 */
import { useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { today$ } from '@/shell/timing/clock';
import { Button } from '@/ui/buttons/Button';
import { BrolixUiDateTimePicker } from '@/ui/dates/BrolixUiDateTimePicker';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dayAt, dayOfKey, firstDayOf, instantAt } from './calendarDays';
import { createMonthTitle, createWeekTitle } from './calendarTitles';
import type { Calendar } from './createCalendar';

function DatePicker({ calendar }: { calendar: Calendar }) {
  const { mode$, weekStart, showDate } = calendar;
  const unit = mode$.getValue();
  const [picked, setPicked] = useState(() => instantAt(calendar.date$.getValue()));
  // The first day of the period last shown from here. A ref is enough, because nothing that is
  // drawn depends on it.
  const shown = useRef(firstDayOf(unit, dayAt(picked), weekStart));

  function pick(instant: number) {
    setPicked(instant);
    const period = firstDayOf(unit, dayAt(instant), weekStart);
    // A pick within the same period changes only the picker. In month mode, going from 3 March to
    // 20 March gives 1 March both times, so the calendar is left alone; 2 April gives 1 April and
    // moves it.
    if (period === shown.current) return;
    shown.current = period;
    showDate(dayAt(instant));
  }

  return (
    <DialogContent class="voxnik-calendar-view-date-picker">
      <BrolixUiDateTimePicker kind={unit === 'month' ? 'month' : 'date'} value={picked} onChange={pick} />
    </DialogContent>
  );
}

/** Stays open after a date was chosen, so that the person can try another. */
const DatePickerDialog = (calendar: Calendar) =>
  createDialog({
    title: t('VIEW_MODI.CALENDAR'),
    dialogClassNames: ['voxnik-calendar-view-date-picker-dialog'],
    body: () => <DatePicker calendar={calendar} />,
  });

function titleOf({ mode$, date$, weekStart }: Calendar) {
  const date = date$.getValue();
  if (mode$.getValue() === 'month') return createMonthTitle(date, voxnikIsOnMobile);
  // The title is made from the week's first day, so it stays the same whichever day of that week
  // is the current date.
  return createWeekTitle(firstDayOf('week', date, weekStart), voxnikIsOnMobile);
}

export function CalendarHeader({ calendar }: { calendar: Calendar }) {
  const isMonth = calendar.mode$.getValue() === 'month';
  return (
    <header class="voxnik-calendar-view-header">
      <h2 class="voxnik-calendar-view-title">
        <DialogToggle mode="dropdown" open={() => DatePickerDialog(calendar)}>
          {toggle => (
            <Button {...toggle}>
              <span class="voxnik-one-line-ellipsis" aria-live="polite">
                {titleOf(calendar)}
              </span>
            </Button>
          )}
        </DialogToggle>
      </h2>
      <div class="voxnik-calendar-view-header-buttons">
        <Button onClick={() => calendar.showDate(dayOfKey(today$.getValue()))}>{t('DATE_AND_TIME.TODAY')}</Button>
        <Button
          icon="vx vx-scroll-left"
          label={t(isMonth ? 'DATE_PICKER.PREVIOUS_MONTH' : 'CALENDAR_VIEW.PREVIOUS_WEEK')}
          onClick={() => calendar.turn(-1)}
        />
        <Button
          icon="vx vx-scroll-right"
          label={t(isMonth ? 'DATE_PICKER.NEXT_MONTH' : 'CALENDAR_VIEW.NEXT_WEEK')}
          onClick={() => calendar.turn(1)}
        />
      </div>
    </header>
  );
}
