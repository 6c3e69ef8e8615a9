const MARGIN = 50;

/** Scrolls the element's scroll pane just far enough that the element shows with some room above and below. */
export function scrollIntoView({
  element,
  container = element?.parentElement?.closest('[voxnik-ui-scrollpane]'),
}: {
  element: Element | null | undefined;
  container?: Element | null;
}): void {
  if (!element || !container) return;
  const box = element.getBoundingClientRect();
  const top = box.top - container.getBoundingClientRect().top;
  const excess = top + box.height + MARGIN - container.clientHeight;
  if (excess > 0) container.scrollTop += excess;
  else if (top < MARGIN) container.scrollTop += top - MARGIN;
}
