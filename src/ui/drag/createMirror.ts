import type { Scope } from '@/shell/Scope';
import type { Point } from './dragGeometry';

/** Outside its containers the copy is narrow, and the pointer holds it this far from its left edge. */
const OUTSIDE_GRIP = 30;

/**
 * The copy that floats under the pointer. It stands beside the container, in an element with the container's classes, so
 * that the same styles reach it; as a popover it is neither cut off nor displaced by anything around it.
 */
export function createMirror(scope: Scope, item: HTMLElement, container: HTMLElement) {
  const start = item.getBoundingClientRect();
  const copy = item.cloneNode(true) as HTMLElement;
  for (const element of [copy, ...copy.querySelectorAll('[id], [name]')]) {
    element.removeAttribute('id');
    element.removeAttribute('name');
  }
  copy.classList.add('gu-mirror');
  // The item's own style may contain a position, as in the columns of a grid.
  copy.style.inset = '';

  const holder = document.createElement('div');
  holder.className = `${container.className} voxnik-ui-drag-and-drop-mirror-container`;
  holder.style.setProperty('--mirror-width', `${start.width}px`);
  holder.style.setProperty('--mirror-height', `${start.height}px`);
  holder.inert = true;
  holder.popover = 'manual';
  holder.append(copy);
  container.after(holder);
  holder.showPopover();
  scope.add(() => holder.remove());

  return {
    getBox: () => copy.getBoundingClientRect(),
    show(travel: Point, pointer: Point, isOutside: boolean) {
      holder.style.translate = `${start.left + travel.x}px ${start.top + travel.y}px`;
      holder.style.setProperty('--mirror-grip', `${pointer.x - OUTSIDE_GRIP - start.left - travel.x}px`);
      copy.classList.toggle('gu-mirror--outside', isOutside);
    },
  };
}
