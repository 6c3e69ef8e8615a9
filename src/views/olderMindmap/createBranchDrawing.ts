import { listenForKeys } from '@/shell/input/listenForKeys';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { createEdgeScrolling } from '@/ui/drag/createEdgeScrolling';
import { followPointer, swallowClicks, TOUCH_CLICK_DELAY } from '@/ui/drag/followPointer';
import type { MapCanvasController } from '../common/map/createMapCanvas';
import type { Box, PlacedNode, Point } from '../common/map/MapNode';
import { NODE_WIDTH } from './changeDrawnMap';

/** In px at a zoom of 1. If the pointer has moved less, no node is created. */
const SHORTEST_BRANCH = 50;

interface Drawing {
  parent: PlacedNode;
  /** The top left corner of the new node, relative to that of its parent. */
  offset: Point;
}

interface Input {
  canvas: MapCanvasController;
  /** The height of a new node's card. */
  nodeHeight: number;
  onBranch(parentId: string, offset: Point): void;
  onBox(ids: string[]): void;
}

/**
 * Calls `follow` in every frame with the pointer's place on the map, because the map may scroll under a resting
 * pointer.
 */
function followOnMap(
  gesture: Scope,
  press: PointerEvent,
  canvas: MapCanvasController,
  { follow, release }: { follow(point: Point): void; release(): void },
) {
  let pointer = { clientX: press.clientX, clientY: press.clientY };
  const scrollEdges = createEdgeScrolling(gesture);
  let stopFrame = nextFrame(function onFrame() {
    stopFrame = nextFrame(onFrame);
    scrollEdges(canvas.pane(), { x: pointer.clientX, y: pointer.clientY });
    follow(canvas.pointAt(pointer));
  });
  gesture.add(() => stopFrame());
  listenForKeys(gesture, { onKey: event => event.key === 'Escape' && gesture.destroy() });
  followPointer(gesture, press, {
    onMove: (_, { clientX, clientY }) => void (pointer = { clientX, clientY }),
    onRelease() {
      follow(canvas.pointAt(pointer));
      release();
    },
  });
}

/** What the pointer draws on the map: a new branch out of a node, or a box around nodes that are to be selected. */
export function createBranchDrawing(scope: Scope, { canvas, nodeHeight, onBranch, onBox }: Input) {
  const drawing$ = new ObservableValue<Drawing | null>(null);
  const box$ = new ObservableValue<Box | null>(null);

  return {
    nodeHeight,
    drawing$: drawing$.readOnly(),
    box$: box$.readOnly(),

    pressHandle(press: PointerEvent, id: string) {
      const parent = canvas.nodes$.getValue().get(id);
      if (!parent || press.button !== 0 || !press.isPrimary) return;
      press.stopPropagation();
      const gesture = scope.child();
      const from = canvas.pointAt(press);
      let distance = 0;
      gesture.add(() => drawing$.setValue(null));
      followOnMap(gesture, press, canvas, {
        follow(point) {
          distance = Math.hypot(point.x - from.x, point.y - from.y);
          const [x, y] = [Math.round(point.x - parent.x), Math.round(point.y - parent.y - nodeHeight)];
          // The new node's line begins at the pointer. To the left of its parent, it ends there.
          const offset = { x: x < 0 ? x - NODE_WIDTH : x, y };
          drawing$.setValue(distance < 5 ? null : { parent, offset });
        },
        release() {
          const drawn = drawing$.getValue();
          if (drawn) swallowClicks(press.pointerType === 'mouse' ? 0 : TOUCH_CLICK_DELAY);
          if (drawn && distance >= SHORTEST_BRANCH) onBranch(id, drawn.offset);
        },
      });
    },

    /** Alt and a press on the background draw a selection box, where a press alone would pan the map. */
    pressBackground(press: PointerEvent) {
      const isOnNode = (press.target as Element).closest('.voxnik-map__node');
      if (!press.altKey || press.button !== 0 || press.pointerType !== 'mouse' || isOnNode) return;
      press.stopPropagation();
      press.preventDefault();
      const gesture = scope.child();
      const from = canvas.pointAt(press);
      let last = '';
      gesture.add(() => box$.setValue(null));
      followOnMap(gesture, press, canvas, {
        follow({ x, y }) {
          const [minX, minY] = [Math.min(from.x, x), Math.min(from.y, y)];
          const box = { minX, minY, maxX: Math.max(from.x, x), maxY: Math.max(from.y, y) };
          box$.setValue(box);
          const ids = canvas.nodes$
            .getValue()
            .in(box)
            .map(({ node }) => node.id);
          if (ids.join() !== last) onBox(ids);
          last = ids.join();
        },
        release: () => swallowClicks(0),
      });
    },
  };
}
