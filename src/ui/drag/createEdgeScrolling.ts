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

interface Running extends Point {
  /**
   * The side on which the pointer entered the area, -1 for the left. That edge does not scroll until the pointer has
   * moved away from it.
   */
  cameFrom: number;
}

interface Options {
  /** For an area whose edges lie under something, such as fixed columns. */
  boxOf?(area: Element): Box;
  /** Scrolls along this axis only. */
  only?: 'x' | 'y';
}

/** For one drag. Call the result in every frame: it scrolls all marked areas around `inside`, each by its own edges. */
export function createEdgeScrolling(
  scope: Scope,
  { boxOf = area => area.getBoundingClientRect(), only }: Options = {},
) {
  /** Browsers drop fractions of a pixel, so each area keeps what is left over. */
  const running = new Map<Element, Running>();
  let lastTime = performance.now();
  let lastX: number | undefined;

  function sideOfEntry(area: Element) {
    const { left, right } = boxOf(area);
    if (lastX === undefined || (lastX >= left && lastX <= right)) return 0;
    return lastX < left ? -1 : 1;
  }

  function runOnly(areas: Element[]) {
    for (const area of running.keys()) {
      if (areas.includes(area)) continue;
      running.delete(area);
      area.classList.remove(IN_PROGRESS);
    }
    for (const area of areas) {
      if (running.has(area)) continue;
      running.set(area, { x: 0, y: 0, cameFrom: sideOfEntry(area) });
      area.classList.add(IN_PROGRESS);
    }
  }
  scope.add(() => runOnly([]));

  return (inside: Element | null | undefined, pointer: Point): void => {
    const now = performance.now();
    const share = Math.min((now - lastTime) / 100, 1);
    lastTime = now;
    runOnly(areasAround(inside));
    lastX = pointer.x;
    for (const [area, due] of running) {
      const axis = area.getAttribute(AREA);
      const box = boxOf(area);
      const speed = horizontalEdgeSpeed(pointer.x, box);
      if (Math.sign(speed) !== due.cameFrom) due.cameFrom = 0;
      if (axis !== 'y' && only !== 'y' && !due.cameFrom) due.x += share * speed;
      if (axis !== 'x' && only !== 'x') due.y += share * verticalEdgeSpeed(pointer.y, box, innerHeight);
      const [x, y] = [Math.trunc(due.x), Math.trunc(due.y)];
      if (x || y) area.scrollBy(x, y);
      due.x -= x;
      due.y -= y;
    }
  };
}
