import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { createMapSight } from './createMapSight';
import { createNodeDrag, type NodeMove } from './createNodeDrag';
import { sizeAround, visibleBox } from './mapGeometry';
import type { Box, MapNode, PlacedNode, Size } from './MapNode';
import { boxOf, overlaps, PlacedNodes } from './PlacedNodes';

/**
 * In px at a zoom of 1. The area whose nodes are drawn changes in steps of this size, so that most scrolling draws
 * nothing.
 */
const STEP = 200;
/** Drawing a card takes about a third of a millisecond, and a zoomed-out map may show a thousand of them. */
const NEW_CARDS_A_FRAME = 30;

export interface MapCanvasInput {
  /** The nodes to show, without those in folded branches. Parents must come before their children. */
  nodes$: ReadOnlyObservableValue<readonly MapNode[]>;
  /** Belongs to the caller, who limits it and saves it. */
  zoom$: ObservableValue<number>;
  /** The least size of the map at a zoom of 1. It grows if nodes lie further out. */
  leastSize$: ReadOnlyObservableValue<Size>;
  /** The size of a node that has not been drawn yet. Once drawn, it may be taller. Read once. */
  nodeSize: Size;
  /** What stands still on the screen while the zoom changes: the middle of the map, or of the view. */
  zoomsAround: 'map' | 'view';
  /** While true, nodes out of view are drawn too, so that their heights can be measured. */
  drawsAll$?: ReadOnlyObservableValue<boolean>;
  mayMove?(id: string): boolean;
  /**
   * Called after a drag. Until the returned promise settles or the nodes change, the node stays where it was dropped.
   */
  onDrop?(move: NodeMove): unknown;
}

export interface DrawnNodes {
  cards: readonly PlacedNode[];
  /** The nodes whose link to the parent may be in view. */
  links: readonly PlacedNode[];
}

export type MapCanvasController = ReturnType<typeof createMapCanvas>;

const stepsAround = ({ minX, minY, maxX, maxY }: Box): Box => ({
  minX: (Math.floor(minX / STEP) - 1) * STEP,
  minY: (Math.floor(minY / STEP) - 1) * STEP,
  maxX: (Math.ceil(maxX / STEP) + 1) * STEP,
  maxY: (Math.ceil(maxY / STEP) + 1) * STEP,
});

const everywhere: Box = { minX: -Infinity, minY: -Infinity, maxX: Infinity, maxY: Infinity };

/** A map of nodes that scrolls, zooms and lets its nodes be dragged. It draws only those near the view. */
export function createMapCanvas(scope: Scope, input: MapCanvasInput) {
  const { zoom$, nodeSize, drawsAll$ = new ObservableValue(false), mayMove = () => false, onDrop } = input;
  const heights = new Map<string, number>();
  const heights$ = new ObservableValue<ReadonlyMap<string, number>>(heights);
  const sizeOf = (id: string) => ({ ...nodeSize, height: heights.get(id) ?? nodeSize.height });
  const nodes$ = scope.ComputedObservableValue([input.nodes$], nodes => new PlacedNodes(nodes, sizeOf));
  const mapSize$ = scope.ComputedObservableValue([nodes$, input.leastSize$], ({ all }, least) =>
    sizeAround(all, least),
  );
  let clickedId: string | undefined;
  const sight = createMapSight(scope, {
    mapSize$,
    zoom$,
    zoomsAround: input.zoomsAround,
    clicked() {
      const placed = clickedId === undefined ? undefined : nodes$.getValue().get(clickedId);
      return placed && boxOf(placed);
    },
  });
  const drag = createNodeDrag(scope, { sight, nodes$, mayMove, onDrop: move => onDrop?.(move) });

  const drawn$ = new ObservableValue<DrawnNodes>({ cards: [], links: [] });
  let steps = '';
  let stopWaiting: (() => void) | undefined;
  scope.add(() => stopWaiting?.());

  /**
   * The node that has the focus. It is drawn even when it is scrolled out of view, since somebody may be typing in it.
   */
  const focusedId = () => document.activeElement?.closest(`[${NODE_ID}]`)?.getAttribute(NODE_ID);

  function draw() {
    stopWaiting?.();
    stopWaiting = undefined;
    const visible = visibleBox(sight.sight());
    const around = stepsAround(visible);
    steps = Object.values(around).join();
    const area = drawsAll$.getValue() ? everywhere : around;
    const nodes = nodes$.getValue();
    const branch = drag.drag$.getValue()?.branch;
    const focused = nodes.get(focusedId() ?? '');
    const kept = [...(branch?.values() ?? []), ...(focused && !branch?.has(focused.node.id) ? [focused] : [])];
    const keptIds = new Set(kept.map(({ node }) => node.id));
    const near = [...nodes.near(area).filter(({ node }) => !keptIds.has(node.id)), ...kept];
    near.sort((one, other) => one.order - other.order);

    const before = new Set(drawn$.getValue().cards.map(({ node }) => node.id));
    const inArea = near.filter(placed => overlaps(boxOf(placed), area) || placed.node.id === focused?.node.id);
    const added = inArea.filter(({ node }) => !before.has(node.id));
    let waiting = new Set<PlacedNode>();
    if (added.length > NEW_CARDS_A_FRAME) {
      const [first, later] = [true, false].map(isSeen =>
        added.filter(each => overlaps(boxOf(each), visible) === isSeen),
      );
      waiting = new Set([...first!, ...later!].slice(NEW_CARDS_A_FRAME));
      stopWaiting = nextFrame(draw);
    }
    drawn$.setValue({
      cards: inArea.filter(placed => !waiting.has(placed)),
      links: near.filter(placed => placed.parent),
    });
  }

  scope.add(ObservableValue.onChange([nodes$, drawsAll$], draw));
  scope.add(drag.drag$.onChange(draw));
  scope.add(
    ObservableValue.onChange([sight.scroll$, sight.canvas$], () => {
      if (Object.values(stepsAround(visibleBox(sight.sight()))).join() !== steps) draw();
    }),
  );

  return {
    ...sight,
    ...drag,
    zoom$,
    mayMove,
    nodes$,
    drawn$: drawn$.readOnly(),
    /** The heights of all nodes that have been drawn so far. */
    heights$: heights$.readOnly(),

    /** To be called when a node is clicked, by whatever means. */
    click: (id: string) => void (clickedId = id),

    /** To be called with the measured heights of drawn nodes. */
    setHeights(measured: Iterable<[id: string, height: number]>) {
      let hasChanged = false;
      for (const [id, height] of measured) {
        heights.set(id, height);
        hasChanged = nodes$.getValue().setHeight(id, height) || hasChanged;
      }
      if (!hasChanged) return;
      draw();
      heights$.setValue(heights);
    },

    center: (duration?: number) => sight.showPoint({ x: 0, y: 0 }, duration),

    /** Resolves when the node's middle is in the middle of the view, or as near as the map goes. */
    async showNode(id: string, duration?: number) {
      const placed = nodes$.getValue().get(id);
      if (placed) await sight.showPoint({ x: placed.x + placed.width / 2, y: placed.y + placed.height / 2 }, duration);
    },
  };
}

export const NODE_ID = 'map-node-id';
