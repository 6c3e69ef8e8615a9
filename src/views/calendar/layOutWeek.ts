import { DAY } from '@/shared/dates/zonedTime';
import { WEEK, type Day } from './calendarDays';
import type { TimeSpan } from './TimeSpan';

/** What a day shows of a span. */
export interface Piece {
  span: TimeSpan;
  lane: number;
  /** Whether the span begins on this day. */
  isFirst: boolean;
  /** How many days of this week the span goes on for, this one included. */
  days: number;
  /** Whether it ends on one of them. */
  isEnding: boolean;
  /** Whether it stands on an earlier day of this week too. That day's piece then covers this one. */
  isCovered: boolean;
}

export interface DayLayout {
  /** In their order from top to bottom. */
  pieces: Piece[];
  /** Spans that begin on this day, but are not shown because there are too many. */
  omitted: TimeSpan[];
}

function compare(a: TimeSpan, b: TimeSpan): number {
  for (const [at, value] of a.order.entries()) {
    const difference = value - b.order[at]!;
    if (difference) return difference;
  }
  return a.key < b.key ? -1 : 1;
}

/**
 * Arranges spans on the seven days of a week. Each span gets the highest lane that is free on all its days, and keeps
 * it all week, so that it looks like one bar. Of the spans that begin on the same day, at most `mostPerDay` are shown.
 */
export function layOutWeek(spans: Iterable<TimeSpan>, start: Day, mostPerDay: number): DayLayout[] {
  const days: DayLayout[] = Array.from({ length: 7 }, () => ({ pieces: [], omitted: [] }));
  const taken: Set<number>[] = days.map(() => new Set());
  const end = start + WEEK - DAY;
  const touching = [...spans].filter(({ first, last }) => first <= end && last >= start).sort(compare);
  const begun = new Map<Day, number>();
  for (const span of touching) {
    const place = (begun.get(span.first) ?? 0) + 1;
    begun.set(span.first, place);
    if (place > mostPerDay) {
      days[(span.first - start) / DAY]?.omitted.push(span);
      continue;
    }
    const from = Math.max(0, (span.first - start) / DAY);
    const to = Math.min(6, (span.last - start) / DAY);
    let lane = 0;
    while (taken.slice(from, to + 1).some(lanes => lanes.has(lane))) lane++;
    for (let at = from; at <= to; at++) {
      const day = start + at * DAY;
      taken[at]!.add(lane);
      days[at]!.pieces.push({
        span,
        lane,
        isFirst: day === span.first,
        days: to - at + 1,
        isEnding: span.last <= end,
        isCovered: at > from,
      });
    }
  }
  for (const { pieces } of days) pieces.sort((a, b) => a.lane - b.lane);
  return days;
}
