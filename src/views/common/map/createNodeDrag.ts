import { listen } from '@/shell/dom/listen';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { createEdgeScrolling } from '@/ui/drag/createEdgeScrolling';
import { followPointer, swallowClicks, TOUCH_CLICK_DELAY } from '@/ui/drag/followPointer';
import type { MapSight } from './createMapSight';
import type { PlacedNode, Point } from './MapNode';
import { boxOf, moveBranch, type PlacedNodes } from './PlacedNodes';

/** In px at a zoom of 1. */
const CLICK_TOLERANCE = 5;

export interface NodeMove extends Point {
  id: string;
  /** The node has changed to the other side of its parent, and its branch grows the other way. */
  isTurned: boolean;
  /** The node on which it was dropped; possibly its own parent, never one of its branch. */
  target: string | undefined;
}

export interface NodeDrag extends NodeMove {
  /** The whole branch at its place under the pointer, the dragged node first. */
  branch: ReadonlyMap<string, PlacedNode>;
}

interface NodeDragInput {
  sight: MapSight;
  nodes$: ReadOnlyObservableValue<PlacedNodes>;
  mayMove(id: string): boolean;
  /** The node stays where it was dropped until the result settles, or the nodes change. */
  onDrop(move: NodeMove): unknown;
}

const isRight = (x: number) => x > 0;

/** Moves a node and its branch with the pointer. Nothing is stored before the drop, so Escape just ends the drag. */
export function createNodeDrag(scope: Scope, { sight, nodes$, mayMove, onDrop }: NodeDragInput) {
  const drag$ = new ObservableValue<NodeDrag | null>(null);
  let isRunning = false;
  scope.add(nodes$.onChange(() => !isRunning && drag$.getValue() && drag$.setValue(null)));

  function follow(id: string, offset: Point): NodeDrag | undefined {
    const nodes = nodes$.getValue();
    const placed = nodes.get(id);
    if (!placed?.parent) return undefined;
    const to = { x: Math.round(placed.node.x + offset.x), y: Math.round(placed.node.y + offset.y) };
    const isTurned = isRight(to.x) !== isRight(placed.node.x);
    const branch = new Map(moveBranch(placed, to, isTurned).map(moved => [moved.node.id, moved]));
    const under = nodes.in(boxOf(branch.get(id)!)).find(({ node }) => !branch.has(node.id));
    return { id, ...to, isTurned, branch, target: under?.node.id };
  }

  async function drop({ branch: _, ...move }: NodeDrag) {
    const dropped = drag$.getValue();
    try {
      await onDrop(move);
    } finally {
      if (drag$.getValue() === dropped) drag$.setValue(null);
    }
  }

  function start(gesture: Scope, press: PointerEvent, id: string) {
    const zoom = sight.zoom$.getValue();
    const from = sight.scroll$.getValue();
    const scrollEdges = createEdgeScrolling(gesture);
    const pointer = { x: press.clientX, y: press.clientY };
    isRunning = true;

    function update() {
      const scroll = sight.scroll$.getValue();
      const offset = {
        x: (pointer.x - press.clientX + scroll.x - from.x) / zoom,
        y: (pointer.y - press.clientY + scroll.y - from.y) / zoom,
      };
      const next = follow(id, offset);
      if (next) drag$.setValue(next);
      else gesture.destroy();
    }

    const root = document.documentElement;
    root.classList.add('voxnik-ui-dragging');
    // Captured, so that elements under the pointer do not react to it.
    root.setPointerCapture(press.pointerId);
    listenForKeys(gesture, { onKey: event => event.key === 'Escape' && gesture.destroy() });
    let stopFrame = nextFrame(function onFrame() {
      stopFrame = nextFrame(onFrame);
      scrollEdges(sight.pane(), pointer);
      update();
    });
    gesture.add(() => {
      stopFrame();
      isRunning = false;
      root.classList.remove('voxnik-ui-dragging');
    });

    return {
      moveTo(event: PointerEvent) {
        pointer.x = event.clientX;
        pointer.y = event.clientY;
      },
      release() {
        update();
        const last = drag$.getValue();
        if (last) drop(last).catch(console.error);
      },
    };
  }

  function press(event: PointerEvent, id: string) {
    const target = event.target as Element;
    if (event.button !== 0 || !event.isPrimary || isRunning || !mayMove(id) || target.closest(':read-write')) return;
    const gesture = scope.child();
    let running: ReturnType<typeof start> | undefined;
    let isDropped = false;
    gesture.add(() => running && !isDropped && drag$.setValue(null));
    gesture.add(listen(window, ['dragstart', 'selectstart'], other => other.preventDefault()));
    // A second finger means that the person wants to zoom, which ends the drag.
    gesture.add(listen(window, 'pointerdown', other => other.isPrimary || gesture.destroy(), { capture: true }));
    followPointer(gesture, event, {
      onMove({ x, y }, moved) {
        const distance = Math.max(Math.abs(x), Math.abs(y)) / sight.zoom$.getValue();
        if (!running && distance <= CLICK_TOLERANCE) return;
        running ??= start(gesture, event, id);
        running.moveTo(moved);
      },
      onRelease() {
        if (!running) return;
        swallowClicks(event.pointerType === 'mouse' ? 0 : TOUCH_CLICK_DELAY);
        isDropped = true;
        running.release();
      },
    });
  }

  return { drag$: drag$.readOnly(), press };
}
