/*
 * Puts the calendar together: header, offline notice, the caller's children, and below them the
 * weeks in the current mode. Month mode is a scrolling list of weeks, while week mode draws the
 * single week that contains the current date. Both read from the same `Calendar` object, which is
 * passed down and holds date, mode and content.
 */
import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import { weekOf } from './calendarDays';
import { CalendarHeader } from './CalendarHeader';
import { CalendarWeek } from './CalendarWeek';
import type { Calendar } from './createCalendar';
import { MonthMode } from './MonthMode';
import { useSpanMoves } from './useSpanMoves';
import './calendar.css';

function WeekMode({ calendar }: { calendar: Calendar }) {
  // Dates in the same week give the same number, so moving between them neither replaces the week
  // below, which has this number as its key, nor scrolls again.
  const week = weekOf(calendar.date$.getValue(), calendar.weekStart);
  const pane = useRef<HTMLDivElement>(null);
  // A dependency of the effect, because arriving entries can make the days taller and push today
  // out of view again.
  const isLoaded = !!calendar.content$.getValue();
  // On narrow screens the days are stacked, and today may be below the visible part.
  useLayoutEffect(
    () => pane.current?.querySelector('.voxnik-calendar-view-day-today')?.scrollIntoView({ block: 'nearest' }),
    [week, isLoaded],
  );
  return (
    <VoxnikUiScrollpane ref={pane} class="voxnik-calendar-view-week-mode">
      <CalendarWeek key={week} calendar={calendar} week={week} />
      <RoomForToasts />
    </VoxnikUiScrollpane>
  );
}

/**
 * Tells that there is no connection. The calendar then shows what it has, without new repetitions and counts, which the
 * server computes.
 */
const Offline = () =>
  useIsOnline() ? null : (
    <p class="voxnik-calendar-view-offline" role="status">
      <Icon name="vx vx-offline" />
      {t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}
    </p>
  );

export function VoxnikCalendar({ calendar, children }: { calendar: Calendar; children?: ComponentChildren }) {
  const body = useRef<HTMLDivElement>(null);
  // The ref belongs to the element around both modes, which stays in place when the mode changes.
  useSpanMoves(calendar, body);
  return (
    <section class="voxnik-view-mode voxnik-calendar-view voxnik-panel">
      <CalendarHeader calendar={calendar} />
      <Offline />
      {children}
      <div ref={body} class="voxnik-calendar-view-body" tabIndex={-1}>
        {calendar.mode$.getValue() === 'month' ? <MonthMode calendar={calendar} /> : <WeekMode calendar={calendar} />}
      </div>
    </section>
  );
}
