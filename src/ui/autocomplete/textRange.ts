function pointAt(element: HTMLElement, position: number): [Node, number] {
  const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const { length } = node as Text;
    if (position <= length) return [node, position];
    position -= length;
  }
  return [element, element.childNodes.length];
}

/** A stretch of the element's `textContent`. */
export function textRange(element: HTMLElement, start: number, end: number): Range {
  const range = new Range();
  range.setStart(...pointAt(element, start));
  range.setEnd(...pointAt(element, end));
  return range;
}

/**
 * Replaces a part of the text as typing would: it can be undone, the caret stands behind it, and the element gets an
 * input event.
 */
export function typeOver(element: HTMLElement, start: number, end: number, text: string): void {
  element.focus();
  getSelection()?.removeAllRanges();
  getSelection()?.addRange(textRange(element, start, end));
  document.execCommand('insertText', false, text);
}
