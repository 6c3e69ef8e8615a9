import type { RefObject } from 'preact';
import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import { nextFrame } from '@/shell/timing/nextFrame';
import { ROW_INDEX, type VirtualScrollerViewport } from '@/ui/scroll/scrollGeometry';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import { daysOfWeek } from './calendarDays';
import { weekdayOf } from './calendarTitles';
import { CalendarWeek } from './CalendarWeek';
import type { Calendar } from './createCalendar';
import { ROUNDING, useChosenWeek } from './useChosenWeek';

const ROWS_IN_VIEW = 5;
const SCROLLER = 'voxnik-calendar-view-month-scroller';

/**
 * Tab goes only through the weeks that are wholly in view, and then leaves the calendar. As the calendar has no end,
 * Tab would otherwise never get out of it.
 */
function useWayOut(body: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    function onKey({ key }: KeyboardEvent) {
      if (key !== 'Tab') return;
      const view = body.current!.querySelector(`.${SCROLLER}`)!.getBoundingClientRect();
      const rows = [...body.current!.querySelectorAll<HTMLElement>(`[${ROW_INDEX}]`)];
      const passed = rows.filter(row => {
        const { top, bottom } = row.getBoundingClientRect();
        const isWhole = top >= view.top - ROUNDING && bottom <= view.bottom + ROUNDING;
        return !isWhole && !row.contains(document.activeElement);
      });
      if (passed.length === rows.length) return;
      for (const row of passed) row.inert = true;
      // The browser moves the focus right after this event, so the rows can be released in the next frame.
      nextFrame(() => passed.forEach(row => (row.inert = false)));
    }
    return listen(window, 'keydown', onKey, { capture: true });
  }, []);
}

interface WeeksProps {
  calendar: Calendar;
  body: RefObject<HTMLElement | null>;
  /** The height of a week without entries. If the list assumed another one, the first frame would show other weeks. */
  rowHeight: number;
}

function Weeks({ calendar, body, rowHeight }: WeeksProps) {
  const { weeks, target$ } = calendar;
  const list = useRef<VirtualListApi>(null);
  useWayOut(body);
  const hasScrolled = useChosenWeek(calendar, { body, list, scroller: SCROLLER });
  const rows = useMemo(
    () => ({ length: weeks.last - weeks.first + 1, at: (index: number) => weeks.first + index }),
    [weeks],
  );
  // Starting at the chosen week, and not at the first row, spares loading weeks from a century ago.
  const [place$] = useState(() => new ObservableValue({ rowIndex: target$.getValue().top - weeks.first }));
  const draw = useMemo(() => (week: number) => <CalendarWeek calendar={calendar} week={week} />, [calendar]);

  function onViewportChange({ rows: { completelyVisible, partiallyVisible } }: VirtualScrollerViewport) {
    const inView = { first: weeks.first + partiallyVisible.firstIndex, last: weeks.first + partiallyVisible.lastIndex };
    calendar.want(inView);
    const { firstIndex } = completelyVisible.total > 0 ? completelyVisible : partiallyVisible;
    if (hasScrolled()) calendar.onScrolled(inView, weeks.first + firstIndex);
  }

  return (
    <VirtualList
      apiRef={list}
      class={SCROLLER}
      rows={rows}
      keyOf={week => week}
      rowHeight={rowHeight}
      preRenderRows={ROWS_IN_VIEW}
      place$={place$}
      onViewportChange={onViewportChange}
      // If entries cannot be added, days are no buttons. In an empty calendar, nothing could then take the focus, and
      // the keys could not scroll.
      {...(!calendar.day.mayAdd() && { tabIndex: 0, role: 'region', 'aria-label': t('VIEW_MODI.CALENDAR') })}
    >
      {draw}
    </VirtualList>
  );
}

/** All weeks of two centuries, one below the other. */
export function MonthMode({ calendar }: { calendar: Calendar }) {
  const body = useRef<HTMLDivElement>(null);
  const room = useRef<HTMLDivElement>(null);
  const [rowHeight, setRowHeight] = useState<number>();
  useLayoutEffect(() => setRowHeight((room.current!.clientHeight || innerHeight) / ROWS_IN_VIEW), []);
  return (
    <div ref={body} class="voxnik-calendar-view-month">
      <div class="voxnik-calendar-view-weekdays" aria-hidden>
        {daysOfWeek(0, calendar.weekStart).map(day => (
          <span key={day}>{weekdayOf(day)}</span>
        ))}
      </div>
      {rowHeight ? <Weeks {...{ calendar, body, rowHeight }} /> : <div ref={room} class={SCROLLER} />}
    </div>
  );
}
