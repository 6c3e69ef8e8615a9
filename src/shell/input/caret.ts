/** Focuses the element and puts the caret behind its content. */
export function placeCaretAtEndOfContentEditableElement(element: HTMLElement): void {
  element.focus();
  getSelection()?.selectAllChildren(element);
  getSelection()?.collapseToEnd();
}

/** The number of characters between the element's start and the end of the selection; 0 when that lies elsewhere. */
export function getCaretPositionInContentEditableElement(element: HTMLElement): number {
  const selection = getSelection();
  if (!selection?.rangeCount) return 0;
  const { endContainer, endOffset } = selection.getRangeAt(0);
  if (!element.contains(endContainer)) return 0;
  const before = new Range();
  before.setStart(element, 0);
  before.setEnd(endContainer, endOffset);
  return before.toString().length;
}
