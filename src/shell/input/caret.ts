const blocks = 'p, div, ul, ol, li, blockquote, pre, h1, h2, h3, h4, h5, h6';

/** The place behind the element's content. Below its last paragraph, where Firefox would write, begins another line. */
export function endOf(element: Element): Range {
  const { lastChild, lastElementChild: last } = element;
  if (last?.matches(blocks) && !last.nextSibling?.textContent?.trim()) return endOf(last);
  const range = new Range();
  range.selectNodeContents(element);
  if (lastChild?.nodeName === 'BR') range.setEndBefore(lastChild);
  range.collapse(false);
  return range;
}

/** Focuses the element and puts the caret behind its content. */
export function placeCaretAtEndOfContentEditableElement(element: HTMLElement): void {
  element.focus();
  const { startContainer, startOffset } = endOf(element);
  getSelection()?.collapse(startContainer, startOffset);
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
