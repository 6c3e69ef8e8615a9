import type { DropdownAnchor } from './DialogOptions';

/** A `toggleElement` for a context menu: a little above the pointer, which then rests inside the menu's corner. */
export const anchorAtPointer = ({ clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>): DropdownAnchor => ({
  getBoundingClientRect: () => new DOMRect(clientX, clientY - 10, 0, 0),
});
