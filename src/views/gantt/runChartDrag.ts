import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { listenForKeys } from '@/shell/input/listenForKeys';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { createEdgeScrolling } from '@/ui/drag/createEdgeScrolling';
import type { Point } from '@/ui/drag/dragGeometry';
import { followPointer, swallowClicks, TOUCH_CLICK_DELAY } from '@/ui/drag/followPointer';
import { followPress, isPointerHeld, type PressedDrag } from '@/ui/drag/followPress';
import { ROW_HEIGHT, type Gantt } from './createGantt';

/** In px. */
const CLICK_TOLERANCE = 5;

export interface ChartPoint {
  /** With the time of day as a fraction. */
  day: number;
  row: number;
}

/** The day and the row that a point of the window shows, however the chart is scrolled. */
export function chartPointAt({ grid$, window$, timeline$ }: Gantt, { x, y }: Point): ChartPoint {
  const { pane } = grid$.getValue()!;
  const { left, top } = pane.getBoundingClientRect();
  const fixedWidth = pane.clientWidth - window$.getValue().width;
  return {
    day: timeline$.getValue().dayAt(x - left - fixedWidth + pane.scrollLeft),
    row: Math.floor((y - top + pane.scrollTop) / ROW_HEIGHT) - 1,
  };
}

export interface ChartDrag {
  /** Class names that the page's body has during the drag. */
  classes: readonly string[];
  /** Called in every frame, because the chart may scroll under a resting pointer. Returning false ends the drag. */
  onMove(at: ChartPoint): boolean;
  onDrop(): void;
  /** Called after Escape, and when the browser cancels the pointer, for example to scroll. */
  onCancel(): void;
}

function run(scope: Scope, gantt: Gantt, press: PointerEvent, drag: ChartDrag): PressedDrag {
  const { pane } = gantt.grid$.getValue()!;
  let pointer: Point = { x: press.clientX, y: press.clientY };
  let isOver = false;

  const scrollEdges = createEdgeScrolling(scope, {
    boxOf(area) {
      const { top, right, bottom } = area.getBoundingClientRect();
      return { left: right - gantt.window$.getValue().width, top: top + ROW_HEIGHT, right, bottom };
    },
  });
  const classes = ['voxnik-ui-dragging', ...drag.classes];
  document.documentElement.classList.add('voxnik-ui-dragging');
  document.body.classList.add(...classes);
  let stopFrames = nextFrame(function onFrame() {
    stopFrames = nextFrame(onFrame);
    if (!drag.onMove(chartPointAt(gantt, pointer))) return scope.destroy();
    scrollEdges(pane, pointer);
    gantt.extendAtEdge();
  });
  listenForKeys(scope, { onKey: event => event.key === 'Escape' && scope.destroy() });
  scope.add(() => {
    stopFrames();
    document.documentElement.classList.remove('voxnik-ui-dragging');
    document.body.classList.remove(...classes);
    if (!isOver) drag.onCancel();
  });

  return {
    move: point => void (pointer = point),
    cancel: () => scope.destroy(),
    drop() {
      if (scope.isDestroyed) return;
      isOver = drag.onMove(chartPointAt(gantt, pointer));
      scope.destroy();
      if (isOver) drag.onDrop();
    },
  };
}

/**
 * Follows a press in the chart and begins a drag. With a mouse, or on a visible handle, moving is enough. Elsewhere a
 * finger must rest first, since otherwise it scrolls.
 */
export function pressInChart(
  scope: Scope,
  gantt: Gantt,
  press: PointerEvent,
  { isHandle, start }: { isHandle: boolean; start(): ChartDrag },
): void {
  if (press.button !== 0 || !press.isPrimary || isPointerHeld() || !gantt.mayUpdate()) return;
  const gesture = scope.child();
  const begin = () => run(gesture.child(), gantt, press, start());
  if (!voxnikIsOnMobile || press.pointerType === 'mouse' || !isHandle)
    return followPress(gesture, press, press.currentTarget as HTMLElement, { mayHold: () => true, start: begin });

  let drag: PressedDrag | undefined;
  // A second finger means that the person wants to zoom, which ends the drag.
  gesture.add(listen(window, 'pointerdown', other => other.isPrimary || gesture.destroy(), { capture: true }));
  followPointer(gesture, press, {
    onMove({ x, y }, event) {
      if (!drag && Math.max(Math.abs(x), Math.abs(y)) <= CLICK_TOLERANCE) return;
      drag ??= begin();
      drag.move({ x: event.clientX, y: event.clientY });
    },
    onRelease() {
      if (drag) swallowClicks(TOUCH_CLICK_DELAY);
      drag?.drop();
    },
  });
}
