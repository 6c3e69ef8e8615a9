/*
 * Draws the top of one day: its date, a button for adding an entry, and the number of entries.
 * What the date offers depends on the permissions in `calendar.day`: it is plain text, a button
 * that opens the dialog for a new entry, or a button that opens a menu with adding and bulk
 * changes. The format of the date depends on the calendar's mode.
 */
import { entryNameOf } from '@/localization/entryNameOf';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import type { Day } from './calendarDays';
import { formatDateForDayHeaderInMonthView, formatDateForDayHeaderInWeekView, spokenDay } from './calendarTitles';
import type { Calendar } from './createCalendar';

/**
 * With a total of 12 and 5 left by the filter, the header shows "5 / 12"; if both are 12, it shows
 * just "12". A missing count or a total of 0 shows nothing.
 */
export interface DayCount {
  total: number;
  filtered: number;
}

interface Props {
  calendar: Calendar;
  day: Day;
  count: DayCount | undefined;
}

/** Where a day is too narrow for a month's name, the style sheet shows the short one. */
function MonthDate({ of }: { of: Day }) {
  // `month` can be missing, and then the day stands alone.
  const { day, month } = formatDateForDayHeaderInMonthView(of);
  return (
    <>
      {day}
      {month && (
        <>
          <span class="voxnik-calendar-view-month-name"> {month.long}</span>
          <span class="voxnik-calendar-view-month-name--short"> {month.short}</span>
        </>
      )}
    </>
  );
}

/**
 * The permission to add is checked first, so without it the date offers no bulk changes either,
 * even if values may be set.
 */
function DateButton({ calendar, day }: Omit<Props, 'count'>) {
  const { mayAdd, maySetValues, setValuesForDate, AddEntryForDateDialog } = calendar.day;
  const text =
    calendar.mode$.getValue() === 'month' ? (
      <MonthDate of={day} />
    ) : (
      formatDateForDayHeaderInWeekView(day, formatSettings().dateFormat)
    );
  // Spread after `toggle` on the buttons below, so that this class and label win over any that the
  // toggle brings. The plain text takes only the class.
  const look = { class: 'voxnik-calendar-view-date', 'aria-label': spokenDay(day) };
  if (!mayAdd()) return <span class={look.class}>{text}</span>;
  if (!maySetValues())
    return (
      <DialogToggle mode="dropdown" modeOnMobile="modal" open={() => AddEntryForDateDialog(day)}>
        {toggle => (
          <button type="button" {...toggle} {...look}>
            {text}
          </button>
        )}
      </DialogToggle>
    );
  // A function, so the rows are built when the menu asks for them. The first row opens the dialog
  // itself, as there is no `DialogToggle` around it, and therefore has to report a failure to open
  // on its own.
  const rows = () => (
    <>
      <VoxnikUiListRow
        icon="vx vx-add"
        title={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: calendar.onlyList() }) })}
        onClick={() => void AddEntryForDateDialog(day).open().catch(reportDialogFailure)}
      />
      <VoxnikUiListRow icon="vx vx-bulk" title={t('LIST_ENTRIES.BULK_ACTION')} onClick={() => setValuesForDate(day)} />
    </>
  );
  return (
    <VoxnikUiActionSheet title={look['aria-label']} rows={rows}>
      {toggle => (
        <button type="button" {...toggle} {...look}>
          {text}
        </button>
      )}
    </VoxnikUiActionSheet>
  );
}

/** The date with what can be done on that day, and how many entries begin there. */
export function DayHeader({ calendar, day, count }: Props) {
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  return (
    <header class="voxnik-calendar-view-day-header">
      <DateButton calendar={calendar} day={day} />
      {mayAdd() && (
        <DialogToggle mode="dropdown" preferredDropdownPositionX="left" open={() => AddEntryForDateDialog(day)}>
          {toggle => (
            <Button
              {...toggle}
              class="voxnik-calendar-view-day-add-item-button"
              icon="vx vx-add"
              label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: calendar.onlyList() }) })}
              // Not reached by Tab, because the date next to it already offers to add an entry.
              tabIndex={-1}
            />
          )}
        </DialogToggle>
      )}
      {!!count?.total && (
        <span class="voxnik-calendar-view-day-aggregations">
          {count.filtered === count.total ? count.total : `${count.filtered} / ${count.total}`}
        </span>
      )}
    </header>
  );
}
