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

const ROWS_IN_VIEW = 5;
const SCROLLER = 'voxnik-calendar-view-month-scroller';
/** In px. */
const DAY_HEADER = 29;
/** In px. Rows may begin at a fraction of a pixel. */
const ROUNDING = 2;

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

/** All weeks of two centuries, one below the other. */
export function MonthMode({ calendar }: { calendar: Calendar }) {
  const { weeks, weekStart, target$ } = calendar;
  const list = useRef<VirtualListApi>(null);
  const body = useRef<HTMLDivElement>(null);
  useWayOut(body);
  const rows = useMemo(
    () => ({ length: weeks.last - weeks.first + 1, at: (index: number) => weeks.first + index }),
    [weeks],
  );
  // Starting at the chosen week, and not at the first row, spares loading weeks from a century ago.
  const [place$] = useState(() => new ObservableValue({ rowIndex: target$.getValue().top - weeks.first }));
  const draw = useMemo(() => (week: number) => <CalendarWeek calendar={calendar} week={week} />, [calendar]);

  const rowOf = (week: number) => body.current?.querySelector(`[${ROW_INDEX}="${week - weeks.first}"]`);

  function show(week: number, isNear: boolean) {
    const row = isNear && rowOf(week);
    if (row) row.scrollIntoView({ behavior: 'smooth', block: 'start' });
    else list.current?.scrollToRow({ rowIndex: week - weeks.first });
  }

  useLayoutEffect(() => {
    let isFirst = true;
    let stopWaiting = () => {};

    /**
     * Tall weeks above the chosen day may push it out of view. Then its week is scrolled to the lower end of the view.
     */
    function keepInView({ top, week }: { top: number; week: number }, behavior: ScrollBehavior) {
      const [above, own] = [rowOf(top), rowOf(week)];
      if (!above || !own) return show(week, false);
      const room = body.current!.querySelector(`.${SCROLLER}`)!.clientHeight;
      const { top: from, height } = own.getBoundingClientRect();
      const isHidden = from + DAY_HEADER - above.getBoundingClientRect().top > room;
      if (isHidden) own.scrollIntoView({ behavior, block: height > room ? 'start' : 'end' });
    }

    const stopFollowing = target$.stream(target => {
      show(target.top, !isFirst);
      isFirst = false;
      let isLate = false;
      stopWaiting();
      stopWaiting = ObservableValue.when(
        calendar.content$,
        content => content?.isLoaded(target.top) && content.isLoaded(target.week),
        () => {
          const rows = list.current?.viewport$.getValue().rows;
          const firstRows = rows && [rows.completelyVisible.firstIndex, rows.partiallyVisible.firstIndex];
          if (isLate && !firstRows?.includes(target.top - weeks.first)) return;
          const behavior = isLate ? 'instant' : 'smooth';
          // It takes two frames until the weeks are drawn and measured.
          nextFrame(() => nextFrame(() => body.current && keepInView(target, behavior)));
        },
      );
      isLate = true;
    });
    return () => {
      stopFollowing();
      stopWaiting();
    };
  }, [target$]);

  function onViewportChange({ rows: { completelyVisible, partiallyVisible } }: VirtualScrollerViewport) {
    const { firstIndex } = completelyVisible.total > 0 ? completelyVisible : partiallyVisible;
    calendar.onWeeksInView({ first: weeks.first + firstIndex, last: weeks.first + partiallyVisible.lastIndex });
  }

  return (
    <div ref={body} class="voxnik-calendar-view-month">
      <div class="voxnik-calendar-view-weekdays" aria-hidden>
        {daysOfWeek(0, weekStart).map(day => (
          <span key={day}>{weekdayOf(day)}</span>
        ))}
      </div>
      <VirtualList
        apiRef={list}
        class={SCROLLER}
        rows={rows}
        keyOf={week => week}
        rowHeight={Math.round((innerHeight * 0.8) / ROWS_IN_VIEW)}
        preRenderRows={ROWS_IN_VIEW}
        place$={place$}
        onViewportChange={onViewportChange}
        // If entries cannot be added, days are no buttons. In an empty calendar, nothing could then take the focus, and
        // the keys could not scroll.
        {...(!calendar.day.mayAdd() && { tabIndex: 0, role: 'region', 'aria-label': t('VIEW_MODI.CALENDAR') })}
      >
        {draw}
      </VirtualList>
    </div>
  );
}
