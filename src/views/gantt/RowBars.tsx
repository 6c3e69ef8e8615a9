import type { Entry } from '@/shared/records/entry';
import type { Gantt } from './createGantt';

interface Props {
  gantt: Gantt;
  entry: Entry;
}

/** What lies in an entry's row of the timeline, in px from the timeline's start. */
export function RowBars({ gantt, entry }: Props) {
  const timeline = gantt.timeline$.getValue();
  const span = gantt.spanOf(entry);
  if (!span) return null;
  const left = timeline.xOf(span.start);
  return (
    <div
      class="voxnik-gantt-view__badge-container"
      {...{ 'list-entry-uuid': entry.uuid }}
      style={`left:${left}px;width:${timeline.xOf(span.end + 1) - left}px`}
    >
      {entry.displayString}
    </div>
  );
}
