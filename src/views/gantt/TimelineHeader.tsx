import { dayjs } from '@/shared/dates/dayjs';
import { dayNumberOf } from '@/shared/dates/daySpan';
import { DAY } from '@/shared/dates/zonedTime';
import { today$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import type { Gantt } from './createGantt';
import { sectionTitle } from './sectionTitle';
import type { TimelineSection, TimelineUnit } from './Timeline';

const block = 'voxnik-gantt-view';

const atDay = (day: number) => dayjs.utc(day * DAY);

/** The first day of each part, counted from the section's. */
const partStarts = {
  week: ({ start }: TimelineSection) => Array.from({ length: 7 }, (_, at) => start + at),
  quarter: ({ start }: TimelineSection) => [0, 1, 2].map(at => atDay(start).add(at, 'month').valueOf() / DAY),
};

function partsOf(section: TimelineSection, unit: TimelineUnit): { title: string; start?: number }[] {
  if (unit === 'week')
    return partStarts.week(section).map(start => ({ start, title: atDay(start).format('dd').slice(0, 1) }));
  if (unit === 'quarter') return partStarts.quarter(section).map(start => ({ title: atDay(start).format('MMM') }));
  return unit === 'year' ? [1, 2, 3, 4].map(quarter => ({ title: `Q${quarter}` })) : [];
}

/** The dates above the chart. A title stays in sight as long as its section. */
export function TimelineHeader({ gantt }: { gantt: Gantt }) {
  const timeline = gantt.timeline$.getValue();
  const today = dayNumberOf(today$.getValue());
  return timeline.sections.map(section => {
    const parts = partsOf(section, timeline.unit);
    return (
      <div
        key={section.start}
        class={`${block}__date-section`}
        style={`left:${timeline.xOf(section.start)}px;width:${section.days * timeline.widthPerDay}px`}
      >
        <span class={`${block}__date-section-title`}>{sectionTitle(section, timeline.unit)}</span>
        {parts.length > 0 && (
          <div class={`${block}__date-section-parts`}>
            {parts.map(({ title, start }, index) => (
              <span key={index} class={classNames(start === today && `${block}__today`)}>
                {title}
              </span>
            ))}
          </div>
        )}
      </div>
    );
  });
}
