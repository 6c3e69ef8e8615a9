import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import { addTime, DAY, startOf } from '@/shared/dates/zonedTime';

export type TimelineUnit = NonNullable<GanttViewSettings['unit']>;

/**
 * `days` is the width of a column in days. All columns of a unit are equally wide, even if months and years differ in
 * length.
 */
export const timelineUnits = {
  day: { days: 1, parts: 1 },
  week: { days: 7, parts: 7 },
  month: { days: 30, parts: 1 },
  quarter: { days: 90, parts: 3 },
  year: { days: 365, parts: 4 },
} as const satisfies Record<TimelineUnit, object>;

const COLUMN_COUNT = 20;
export const MIN_ZOOM = 0.2;
export const MAX_ZOOM = 1;

export interface TimelineScale {
  unit: TimelineUnit;
  /** From `MIN_ZOOM` to `MAX_ZOOM`. */
  zoom: number;
  /** 0 for Sunday, 1 for Monday. */
  weekStart: 0 | 1;
}

/** One unit, with its first day. */
export interface TimelineSection {
  start: number;
  days: number;
}

/**
 * A part of time, laid out in px from its first day. Days are counted from 1 January 1970. A timeline never changes:
 * for another scale or another part, a new one is made.
 */
export class Timeline {
  readonly unit: TimelineUnit;
  readonly columnWidth: number;
  readonly widthPerDay: number;
  readonly sections: readonly TimelineSection[];
  /** The first day. */
  readonly start: number;
  /** The day after the last one. */
  readonly end: number;
  readonly width: number;

  /** `middle` is the day that lies in the middle, or up to one unit to the right of it. */
  constructor(
    readonly scale: TimelineScale,
    middle: number,
  ) {
    const { unit, zoom, weekStart } = scale;
    this.unit = unit;
    this.columnWidth = Math.round(1000 * zoom);
    this.widthPerDay = this.columnWidth / timelineUnits[unit].days;
    const first = startOf(Math.floor(middle) * DAY, unit, 'UTC', weekStart);
    const borders = Array.from(
      { length: COLUMN_COUNT + 1 },
      (_, at) => addTime(first, at - COLUMN_COUNT / 2, unit, 'UTC') / DAY,
    );
    this.sections = borders.slice(1).map((end, at) => ({ start: borders[at]!, days: end - borders[at]! }));
    this.start = borders[0]!;
    this.end = borders.at(-1)!;
    this.width = this.xOf(this.end);
  }

  /** The x coordinate of a day. A fraction is a time of that day. */
  xOf(day: number): number {
    return (day - this.start) * this.widthPerDay;
  }

  /** With the time of day as a fraction. */
  dayAt(x: number): number {
    return this.start + x / this.widthPerDay;
  }
}
