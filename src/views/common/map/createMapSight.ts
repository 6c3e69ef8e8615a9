import { listen } from '@/shell/dom/listen';
import { observeSize } from '@/shell/dom/useObserveSize';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { canvasSizeOf, middleOf, pointUnder, scrollToBox, scrollToMiddle, type Sight, visibleBox } from './mapGeometry';
import type { Box, Point, Size } from './MapNode';
import { overlaps } from './PlacedNodes';

export interface MapParts {
  /** The element that scrolls. */
  pane: HTMLElement;
  /** As large as the map, so that the pane can scroll. */
  canvas: HTMLElement;
  /** Contains the nodes, and is scaled by the zoom. Its top left corner is the middle of the map. */
  layer: HTMLElement;
}

interface SightInput {
  mapSize$: ReadOnlyObservableValue<Size>;
  zoom$: ReadOnlyObservableValue<number>;
  /** What stands still on the screen while the zoom changes. */
  zoomsAround: 'map' | 'view';
  /** What stays in view when this gets smaller. */
  clicked(): Box | undefined;
}

/** Which part of the map is seen, and how large. Keeps the pane, its canvas and the scaled layer in step. */
export function createMapSight(scope: Scope, { mapSize$, zoom$, zoomsAround, clicked }: SightInput) {
  const scroll$ = new ObservableValue<Point>({ x: 0, y: 0 });
  const view$ = new ObservableValue<Size>({ width: 0, height: 0 });
  const canvas$ = scope.ComputedObservableValue([mapSize$, zoom$, view$], canvasSizeOf);
  let parts: MapParts | undefined;
  let attached: Scope | undefined;
  let drawnZoom = 1;
  let stopScrolling: (() => void) | undefined;
  /**
   * When the map grows during an animated scroll, its middle moves within the pane. The scroll's target moves by this
   * much too.
   */
  let drift: Point = { x: 0, y: 0 };
  scope.add(() => stopScrolling?.());

  const sight = (): Sight => ({
    scroll: scroll$.getValue(),
    view: view$.getValue(),
    canvas: canvas$.getValue(),
    zoom: zoom$.getValue(),
  });

  function jumpTo({ x, y }: Point) {
    if (!parts) return;
    parts.pane.scrollTo(x, y);
    scroll$.setValue({ x: parts.pane.scrollLeft, y: parts.pane.scrollTop });
  }

  /**
   * Keeps the same point of the map in the middle when the view is resized, for example by a docked panel. If that is the
   * details of a node that was clicked, they must not cover it.
   */
  function resizeView(size: Size) {
    const before = view$.getValue();
    if (!parts || (size.width === before.width && size.height === before.height)) return;
    const { scrollLeft, scrollTop } = parts.pane;
    const box = clicked();
    const wasSeen = box && overlaps(box, visibleBox(sight()));
    view$.setValue(size);
    jumpTo({ x: scrollLeft + (before.width - size.width) / 2, y: scrollTop + (before.height - size.height) / 2 });
    if (wasSeen) jumpTo(scrollToBox(sight(), box));
  }

  /**
   * Changes the elements directly instead of waiting for a render, because the scroll offset must change together with
   * the canvas size.
   */
  function showCanvas(canvas: Size, last: Size | undefined) {
    if (!parts) return;
    const [{ pane, layer }, zoom, middle] = [parts, zoom$.getValue(), middleOf(canvas)];
    const scroll = { x: pane.scrollLeft, y: pane.scrollTop };
    const view = view$.getValue();
    const center =
      last && pointUnder({ scroll, canvas: last, zoom: drawnZoom }, { x: view.width / 2, y: view.height / 2 });
    parts.canvas.style.width = `${canvas.width}px`;
    parts.canvas.style.height = `${canvas.height}px`;
    layer.style.transform = `translate(${middle.x}px, ${middle.y}px) scale(${zoom})`;
    layer.style.setProperty('--zoom', String(zoom));
    if (last && center) {
      const before = middleOf(last);
      drift = { x: drift.x + middle.x - before.x, y: drift.y + middle.y - before.y };
      if (zoomsAround === 'view') jumpTo(scrollToMiddle({ canvas, zoom, view }, center));
      else if (before.x !== middle.x || before.y !== middle.y)
        jumpTo({ x: scroll.x + middle.x - before.x, y: scroll.y + middle.y - before.y });
    }
    drawnZoom = zoom;
  }

  /** Resolves when the target is reached, or the person has scrolled meanwhile. */
  function scrollTo(to: Point, duration = 0): Promise<void> {
    stopScrolling?.();
    if (!parts) return Promise.resolve();
    const { pane } = parts;
    if (!duration || matchMedia('(prefers-reduced-motion: reduce)').matches) {
      jumpTo(to);
      return Promise.resolve();
    }
    return new Promise(resolve => {
      const [from, start] = [{ x: pane.scrollLeft, y: pane.scrollTop }, performance.now()];
      drift = { x: 0, y: 0 };
      const run = scope.child();
      stopScrolling = () => run.destroy();
      run.add(resolve);
      run.add(listen(pane, ['wheel', 'pointerdown'], () => run.destroy(), { passive: true }));
      let stopFrame = nextFrame(function step() {
        const share = Math.min((performance.now() - start) / duration, 1);
        const eased = 1 - (1 - share) ** 3;
        jumpTo({
          x: from.x + (to.x - from.x) * eased + drift.x,
          y: from.y + (to.y - from.y) * eased + drift.y,
        });
        if (share < 1) stopFrame = nextFrame(step);
        else run.destroy();
      });
      run.add(() => stopFrame());
    });
  }

  return {
    scroll$: scroll$.readOnly(),
    view$: view$.readOnly(),
    canvas$,
    mapSize$,
    zoom$,
    sight,
    scrollTo,
    pane: () => parts?.pane,

    /** With this point of the map in the middle of the view. */
    showPoint: (point: Point, duration?: number) => scrollTo(scrollToMiddle(sight(), point), duration),

    /** The point of the map under the pointer. */
    pointAt({ clientX, clientY }: { clientX: number; clientY: number }): Point {
      const { left = 0, top = 0 } = parts?.pane.getBoundingClientRect() ?? {};
      return pointUnder(sight(), { x: clientX - left, y: clientY - top });
    },

    /** Connects the elements of the map, and shows its middle. Called again when a hidden map reappears. */
    attach(elements: MapParts) {
      attached?.destroy();
      const own = (attached = scope.child());
      parts = elements;
      const { pane } = parts;
      view$.setValue({ width: pane.clientWidth, height: pane.clientHeight });
      showCanvas(canvas$.getValue(), undefined);
      jumpTo(scrollToMiddle(sight(), { x: 0, y: 0 }));
      own.add(canvas$.onChange(showCanvas));
      own.add(listen(pane, 'scroll', () => scroll$.setValue({ x: pane.scrollLeft, y: pane.scrollTop })));
      own.add(observeSize(pane, resizeView));
    },
  };
}

export type MapSight = ReturnType<typeof createMapSight>;
