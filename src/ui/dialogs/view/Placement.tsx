import { useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { triggerResize } from '@/shell/device/DimensionsService';
import type { DialogContainer } from '../DialogContainer';
import { DockService } from '../docks/DockService';
import { makeRestInert } from './makeRestInert';

export interface PlacementProps {
  container: DialogContainer;
  element: HTMLElement;
  parent: Element | undefined;
  /** Its place in a dock. */
  sortOrder: number;
  blocksThePage: boolean;
}

/** Notes the focus and the scroll places inside an element, which moving it would lose; the result puts them back. */
function remember(element: Element) {
  const focused = document.activeElement;
  const scrolled = [...element.querySelectorAll('*')]
    .filter(each => each.scrollTop || each.scrollLeft)
    .map(each => ({ each, top: each.scrollTop, left: each.scrollLeft }));
  return () => {
    for (const { each, top, left } of scrolled) each.scrollTo({ top, left, behavior: 'instant' });
    if (focused instanceof HTMLElement && element.contains(focused)) focused.focus({ preventScroll: true });
  };
}

/** `moveBefore`, where the browser has it, also spares the focused field a blur, and frames a reload. */
function move(element: Element, parent: Element, before: Element | null) {
  const { moveBefore } = parent as { moveBefore?: Element['insertBefore'] };
  if (moveBefore && element.isConnected && parent.isConnected) moveBefore.call(parent, element, before);
  else parent.insertBefore(element, before);
}

function sortPanels(column: Element) {
  const placeOf = (panel: Element) =>
    DockService().getDockSettingsForKey(panel.getAttribute('dockable-as') ?? '').sortOrder;
  const panels = [...column.children].sort((a, b) => placeOf(a) - placeOf(b));
  for (const [index, panel] of panels.entries()) {
    if (column.children[index] === panel) continue;
    const restore = remember(panel);
    move(panel, column, column.children[index]!);
    restore();
  }
}

/**
 * Puts a container's element where it belongs. Rendered before the content, so that the content's effects already find
 * the element on the page.
 */
export function Placement({ container, element, parent, sortOrder, blocksThePage }: PlacementProps) {
  // Read while rendering, because the classes of the new mode reset the scroll positions.
  const restore = useMemo(() => remember(element), [parent]);
  const isFirst = useRef(true);

  useLayoutEffect(() => {
    if (parent) move(element, parent, null);
    else element.remove();
    restore();
    if (!isFirst.current || container.docked$.getValue()) triggerResize();
    isFirst.current = false;
  }, [parent]);

  useLayoutEffect(() => {
    if (parent && container.docked$.getValue()) sortPanels(parent);
  }, [parent, sortOrder]);

  useLayoutEffect(() => (blocksThePage ? makeRestInert(element) : undefined), [blocksThePage]);

  useLayoutEffect(
    () => () => {
      element.remove();
      if (container.mode$.getValue() === 'inline') triggerResize();
    },
    [],
  );
  return null;
}
