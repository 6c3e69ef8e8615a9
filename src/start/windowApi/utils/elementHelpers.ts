// Helpers for elements and carets, most of which only outside scripts use.
import { debounce } from 'es-toolkit';
import { placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';

export { getCaretPositionInContentEditableElement, placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';

export const selfOrClosest = (element: Element, selector?: string) => (selector ? element.closest(selector) : element);

export function selectTextOfContentEditableElement(element: HTMLElement): void {
  getSelection()?.selectAllChildren(element);
}

export function placeCaretAtStartOfContentEditableElement(element: HTMLElement): void {
  element.focus();
  getSelection()?.collapse(element, 0);
}

/** A position beyond the text is its end. */
export function setCaretPositionInContentEditableElement(element: HTMLElement, position: number): void {
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  let rest = Math.max(0, position);
  while (texts.nextNode()) {
    const { length } = texts.currentNode as Text;
    if (rest <= length) return getSelection()?.collapse(texts.currentNode, rest);
    rest -= length;
  }
  placeCaretAtEndOfContentEditableElement(element);
}

export function insertAtCaretPosition(content: string | Node): void {
  const selection = getSelection();
  if (!selection?.rangeCount) return;
  const range = selection.getRangeAt(0);
  range.deleteContents();
  range.insertNode(typeof content === 'string' ? new Text(content) : content);
}

type Field = HTMLInputElement | HTMLTextAreaElement;

/** False for a field without selections, such as one for numbers. */
function placeCaretInField(field: Field, position: number): boolean {
  const hasSelection = field.selectionStart !== null;
  if (hasSelection) field.setSelectionRange(position, position);
  field.focus();
  return hasSelection;
}

export const placeCaretAtStartOfInputElement = (field: Field) => placeCaretInField(field, 0);
export const placeCaretAtEndOfInputElement = (field: Field) => placeCaretInField(field, field.value.length);

export function addContentEditableChangeEvent(element: HTMLElement, debounceTime = 0): void {
  const announce = debounce(() => {
    if (element.isConnected) element.dispatchEvent(new Event('contenteditable-change', { bubbles: true }));
  }, debounceTime);
  for (const name of ['blur', 'keyup', 'paste', 'copy', 'cut', 'mouseup']) element.addEventListener(name, announce);
}
