import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { ObservableValue } from '@/shell/ObservableValue';
import { nextFrame } from '@/shell/timing/nextFrame';
import { ROW_INDEX, type VirtualScrollerViewport } from '@/ui/scroll/scrollGeometry';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import { daysOfWeek } from './calendarDays';
import { weekdayOf } from './calendarTitles';
import { CalendarWeek } from './CalendarWeek';
import type { Calendar } from './createCalendar';

const ROWS_IN_VIEW = 5;

/** All weeks of two centuries, one below the other. */
export function MonthMode({ calendar }: { calendar: Calendar }) {
  const { weeks, weekStart, target$ } = calendar;
  const list = useRef<VirtualListApi>(null);
  const body = useRef<HTMLDivElement>(null);
  const rows = useMemo(
    () => ({ length: weeks.last - weeks.first + 1, at: (index: number) => weeks.first + index }),
    [weeks],
  );
  // A century above it lies the first row, which must not be asked for.
  const [place$] = useState(() => new ObservableValue({ rowIndex: target$.getValue().top - weeks.first }));
  const draw = useMemo(() => (week: number) => <CalendarWeek calendar={calendar} week={week} />, [calendar]);

  function show(week: number, isNear: boolean) {
    const rowIndex = week - weeks.first;
    const row = isNear && body.current?.querySelector(`[${ROW_INDEX}="${rowIndex}"]`);
    if (row) row.scrollIntoView({ behavior: 'smooth', block: 'start' });
    else list.current?.scrollToRow({ rowIndex });
  }

  useLayoutEffect(() => {
    let isFirst = true;
    return target$.stream(({ top, week }) => {
      show(top, !isFirst);
      isFirst = false;
      // Busy weeks above it may have pushed the day out of view.
      nextFrame(() => {
        const inView = list.current?.viewport$.getValue().rows.partiallyVisible;
        if (inView && week > top && week - weeks.first > inView.lastIndex) show(week, false);
      });
    });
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
        class="voxnik-calendar-view-month-scroller"
        rows={rows}
        keyOf={week => week}
        rowHeight={Math.round((innerHeight * 0.8) / ROWS_IN_VIEW)}
        preRenderRows={ROWS_IN_VIEW}
        place$={place$}
        onViewportChange={onViewportChange}
      >
        {draw}
      </VirtualList>
    </div>
  );
}
