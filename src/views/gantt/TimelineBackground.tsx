import { dayNumberOf } from '@/shared/dates/daySpan';
import { today$ } from '@/shell/timing/clock';
import type { Gantt } from './createGantt';
import { timelineUnits, type Timeline } from './Timeline';

const block = 'voxnik-gantt-view';

/** Days are counted from 1 January 1970, which was a Thursday: so 2 is a Saturday, and 3 a Sunday. */
const isWeekend = (day: number) => [2, 3].includes(((day % 7) + 7) % 7);

/** One path for all columns: an element for each day of a year would be slow. */
const columnsAt = (timeline: Timeline, days: number[]) =>
  days.map(day => `M${timeline.xOf(day)} 0h${timeline.widthPerDay}v1H${timeline.xOf(day)}z`).join('');

const linesAt = (xs: number[]) => xs.map(x => `M${x - 0.5} 0v1`).join('');

function shapesOf(timeline: Timeline) {
  const { unit, sections, start, end, widthPerDay } = timeline;
  const { parts } = timelineUnits[unit];
  const ends = sections.map(section => timeline.xOf(section.start + section.days));
  const within = sections.flatMap(section =>
    Array.from(
      { length: parts - 1 },
      (_, at) => timeline.xOf(section.start) + ((at + 1) * section.days * widthPerDay) / parts,
    ),
  );
  const days = Array.from({ length: end - start }, (_, at) => start + at);
  const weekends = unit === 'day' || unit === 'week' ? days.filter(isWeekend) : [];
  return { weekends: columnsAt(timeline, weekends), ends: linesAt(ends), within: linesAt(within) };
}

/** Weekends, today and the lines between dates. It is as high as the view, and stays in it while the rows scroll. */
export function TimelineBackground({ gantt }: { gantt: Gantt }) {
  const timeline = gantt.timeline$.getValue();
  const today = dayNumberOf(today$.getValue());
  const { weekends, ends, within } = shapesOf(timeline);
  return (
    <svg
      class={`${block}__background`}
      width={timeline.width}
      viewBox={`0 0 ${timeline.width} 1`}
      preserveAspectRatio="none"
      aria-hidden
    >
      <path class={`${block}__weekends`} d={weekends} />
      {today >= timeline.start && today < timeline.end && (
        <path class={`${block}__current-date`} d={columnsAt(timeline, [today])} />
      )}
      <path class={`${block}__line`} d={within} />
      <path class={`${block}__line ${block}__line--section`} d={ends} />
    </svg>
  );
}
