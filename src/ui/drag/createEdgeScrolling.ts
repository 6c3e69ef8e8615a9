import type { Scope } from '@/shell/Scope';
import type { Box, Point } from './dragGeometry';
import { horizontalEdgeSpeed, verticalEdgeSpeed } from './edgeSpeed';

/** Marks an area that scrolls under a drag; its value is "x", "y", or anything else for both. */
const AREA = 'voxnik-ui-drag-and-drop-scroll';
const IN_PROGRESS = 'voxnik-ui-drag-in-progress';

export const scrollAreaAround = (element: Element | null | undefined) => element?.closest(`[${AREA}]`) ?? undefined;

function areasAround(element: Element | null | undefined): Element[] {
  const area = scrollAreaAround(element);
  return area ? [area, ...areasAround(area.parentElement)] : [];
}

/**
 * For one drag. Call the result in every frame: it scrolls all marked areas around `inside`, each by its own edges.
 * `boxOf` is for an area whose edges lie under something, such as fixed columns.
 */
export function createEdgeScrolling(
  scope: Scope,
  boxOf: (area: Element) => Box = area => area.getBoundingClientRect(),
) {
  /** Browsers drop fractions of a pixel, so each area keeps what is left over. */
  const running = new Map<Element, Point>();
  let lastTime = performance.now();

  function runOnly(areas: Element[]) {
    for (const area of running.keys()) {
      if (areas.includes(area)) continue;
      running.delete(area);
      area.classList.remove(IN_PROGRESS);
    }
    for (const area of areas) {
      if (running.has(area)) continue;
      running.set(area, { x: 0, y: 0 });
      area.classList.add(IN_PROGRESS);
    }
  }
  scope.add(() => runOnly([]));

  return (inside: Element | null | undefined, pointer: Point): void => {
    const now = performance.now();
    const share = Math.min((now - lastTime) / 100, 1);
    lastTime = now;
    runOnly(areasAround(inside));
    for (const [area, due] of running) {
      const axis = area.getAttribute(AREA);
      const box = boxOf(area);
      if (axis !== 'y') due.x += share * horizontalEdgeSpeed(pointer.x, box);
      if (axis !== 'x') due.y += share * verticalEdgeSpeed(pointer.y, box, innerHeight);
      const [x, y] = [Math.trunc(due.x), Math.trunc(due.y)];
      if (x || y) area.scrollBy(x, y);
      due.x -= x;
      due.y -= y;
    }
  };
}
