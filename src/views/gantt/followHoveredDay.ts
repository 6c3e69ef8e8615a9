import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { Point } from '@/ui/drag/dragGeometry';
import type { Gantt } from './createGantt';
import { chartPointAt } from './runChartDrag';

export interface HoveredDay {
  entry: Entry;
  row: number;
  day: number;
}

/** The day under the mouse in the row of an entry that has no date yet. */
export function followHoveredDay(scope: Scope, gantt: Gantt): ReadOnlyObservableValue<HoveredDay | null> {
  const hovered$ = new ObservableValue<HoveredDay | null>(null);
  let pointer: Point | undefined;

  function find(): HoveredDay | null {
    if (!pointer || !gantt.mayUpdate()) return null;
    const at = chartPointAt(gantt, pointer);
    const entry = gantt.rows$.getValue()[at.row];
    const isCovered = at.day < gantt.timeline$.getValue().dayAt(gantt.window$.getValue().left);
    return entry && !isCovered && !gantt.spanOf(entry) ? { entry, row: at.row, day: Math.floor(at.day) } : null;
  }

  function update() {
    const [next, last] = [find(), hovered$.getValue()];
    if (next?.entry !== last?.entry || next?.day !== last?.day || next?.row !== last?.row) hovered$.setValue(next);
  }

  function follow(pane: HTMLElement) {
    const ends = [
      listen(pane, 'pointermove', ({ clientX: x, clientY: y, pointerType }) => {
        pointer = pointerType === 'mouse' ? { x, y } : undefined;
        update();
      }),
      listen(pane, 'pointerleave', () => {
        pointer = undefined;
        update();
      }),
      listen(pane, 'scroll', update, { passive: true }),
    ];
    return () => ends.forEach(end => end());
  }

  let stop = () => {};
  scope.add(() => stop());
  if (!voxnikIsOnMobile)
    scope.add(
      gantt.grid$.stream(grid => {
        stop();
        stop = grid ? follow(grid.pane) : () => {};
      }),
    );
  scope.add(gantt.rows$.onChange(update));
  return hovered$.readOnly();
}
