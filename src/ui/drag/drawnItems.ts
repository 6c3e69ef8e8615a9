import { animateLive } from '@/shell/dom/animateLive';
import { ROW_INDEX } from '../scroll/scrollGeometry';
import type { Box, DrawnItem } from './dragGeometry';

export const itemAttribute = (groupName: string) => `${groupName}-item`;
export const handleAttribute = (groupName: string) => `${groupName}-item-handle`;

const slides = new WeakMap<Element, Animation>();

/** Where the element stands once it has stopped sliding. */
function restingBox(element: Element): Box {
  const box = element.getBoundingClientRect();
  if (slides.get(element)?.playState !== 'running') return box;
  const [x = 0, y = 0] = getComputedStyle(element)
    .translate.split(' ')
    .map(length => Number.parseFloat(length) || 0);
  return { top: box.top - y, right: box.right - x, bottom: box.bottom - y, left: box.left - x };
}

export const itemElements = (container: Element, groupName: string) => [
  ...container.querySelectorAll<HTMLElement>(`[${itemAttribute(groupName)}]`),
];

/** The items of a container that are on the page: all of them, or a virtual list's stretch. */
export function drawnItems(container: Element, groupName: string): (DrawnItem & { element: HTMLElement })[] {
  return itemElements(container, groupName).map((element, position) => {
    const row = element.closest(`[${ROW_INDEX}]`);
    const index = row && container.contains(row) ? Number(row.getAttribute(ROW_INDEX)) : position;
    return { element, index, box: restingBox(element) };
  });
}

/** Lets the items slide to where `change` has them drawn. `starts` names, by key, items that come from elsewhere. */
export function slideItems(
  options: { containers: Element[]; groupName: string; duration: number; starts?: Record<string, Box> },
  change: () => void,
): void {
  const { containers, groupName, duration, starts } = options;
  if (!duration || matchMedia('(prefers-reduced-motion: reduce)').matches) return change();
  const keyed = () =>
    containers
      .flatMap(container => itemElements(container, groupName))
      .map(element => [element.getAttribute(itemAttribute(groupName))!, element] as const);
  const before = new Map<string, Box>(keyed().map(([key, element]) => [key, element.getBoundingClientRect()]));
  for (const [key, box] of Object.entries(starts ?? {})) before.set(key, box);
  change();

  // Runs after the render that `change` has scheduled.
  queueMicrotask(() => {
    const ways = keyed().map(([key, element]) => ({ element, from: before.get(key), to: restingBox(element) }));
    for (const { element, from, to } of ways) {
      if (!from) continue;
      const [x, y] = [from.left - to.left, from.top - to.top];
      if (Math.abs(x) + Math.abs(y) < 1) continue;
      slides.get(element)?.cancel();
      const timing = { duration, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' };
      slides.set(element, animateLive(element, { translate: [`${x}px ${y}px`, '0px 0px'] }, timing));
    }
  });
}
