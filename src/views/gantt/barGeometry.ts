import type { DaySpan } from '@/shared/dates/daySpan';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Timeline, TimelineUnit } from './Timeline';

/** Where something lies along the timeline, in px from its start. */
export interface BarPlace {
  left: number;
  width: number;
}

/** "both" moves the bar, the others pull at one end of it. */
export type GrabbedEnd = 'both' | 'start-date' | 'end-date';

/** In px. A shorter bar would have no room for its handles. */
const LEAST_WIDTH = voxnikIsOnMobile ? 50 : 30;

/** In px: the gap at each end of a bar, so that the bars of neighbouring days do not touch. */
const insets: Partial<Record<TimelineUnit, number>> = { day: 10, week: 2 };

interface Looks {
  leastWidth?: number;
  inset?: number;
}

export function placeOfSpan({ start, end }: DaySpan, timeline: Timeline, looks: Looks = {}): BarPlace {
  const { leastWidth = LEAST_WIDTH, inset = insets[timeline.unit] ?? 0 } = looks;
  const left = timeline.xOf(start) + inset;
  return { left, width: Math.max(timeline.xOf(end + 1) - inset - left, leastWidth) };
}

/**
 * Turns the distance that the pointer has moved, in days with a fraction, into whole days. A bar gets longer as soon as
 * one of its ends is pulled outwards, but shorter only after a whole day. It never gets shorter than a day.
 */
export function daysPulled(end: GrabbedEnd, travel: number, { start, end: last }: DaySpan): number {
  const spare = last - start;
  if (end === 'start-date') return Math.min(Math.floor(travel), spare) + 0;
  return (end === 'end-date' ? Math.max(Math.ceil(travel), -spare) : Math.round(travel)) + 0;
}

export function spanPulled(span: DaySpan, end: GrabbedEnd, days: number): DaySpan {
  return {
    start: span.start + (end === 'end-date' ? 0 : days),
    end: span.end + (end === 'start-date' ? 0 : days),
  };
}

/** During a drag, the bar follows the pointer exactly, and not in steps of a day. */
export function placePulled({ left, width }: BarPlace, end: GrabbedEnd, travel: number): BarPlace {
  if (end === 'both') return { left: left + travel, width };
  const pulled = Math.max(LEAST_WIDTH, end === 'end-date' ? width + travel : width - travel);
  return { left: end === 'end-date' ? left : left + width - pulled, width: pulled };
}
