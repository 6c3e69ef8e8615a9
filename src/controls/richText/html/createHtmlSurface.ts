import { sanitizeHtml } from '@/platform/sanitizeHtml';
import { browser } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { endOf, placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';
import { plainAsHtml } from '@/shared/text/plainAsHtml';
import { showOwnPictures } from '../showOwnPictures';
import { createHistory } from './createHistory';

/** With Ctrl, or Cmd on a Mac. Firefox would open its bookmarks, the page's info or its source. */
const formatKeys = new Map([
  ['b', 'bold'],
  ['i', 'italic'],
  ['u', 'underline'],
]);

function parse(html: string): HTMLTemplateElement {
  return Object.assign(document.createElement('template'), { innerHTML: sanitizeHtml(html) });
}

/**
 * Removes colours and fonts from copied text. They belong to the page from which it was copied, and may be unreadable
 * in another theme.
 */
function transferredHtml(data: DataTransfer | null): string {
  const html = data?.getData('text/html');
  if (!html) return plainAsHtml(data?.getData('text/plain') ?? '');
  const parsed = parse(html);
  for (const element of parsed.content.querySelectorAll<HTMLElement>('[style]')) {
    for (const property of Array.from(element.style))
      if (/color$|^font-(?!weight|style)/.test(property)) element.style.removeProperty(property);
    if (element.style.length === 0) element.removeAttribute('style');
  }
  return parsed.innerHTML;
}

/**
 * Moves a caret to the place where the person sees it. At the end of a paragraph it may really lie below that
 * paragraph, and beside a link it may lie inside the link.
 */
function asSeen(range: Range, surface: HTMLElement): Range {
  if (!range.collapsed) return range;
  const { startContainer, startOffset } = range;
  const above = startContainer === surface ? surface.childNodes[startOffset - 1] : undefined;
  if (above instanceof Element && above.matches('p, div')) return endOf(above);
  const link = startContainer.parentElement?.closest('a');
  if (!link || !surface.contains(link)) return range;
  const [before, after] = [range.cloneRange(), range.cloneRange()];
  before.setStartBefore(link);
  after.setEndAfter(link);
  if (!after.toString()) after.collapse(false);
  else if (!before.toString()) before.collapse(true);
  return [after, before].find(side => side.collapsed) ?? range;
}

/**
 * Makes an element an editor of HTML. Everything that gets into it is sanitised. Apart from that the markup stays as it
 * is, and `onChange` is called only for changes by the person.
 */
export function createHtmlSurface(surface: HTMLElement, initialValue: string, onChange: (html: string) => void) {
  const life = new AbortController();
  const history = createHistory(surface);
  let savedRange: Range | undefined;
  let isDraggingOwnContent = false;

  /** Adds things that are only for display and not part of the text. `read` removes them again. */
  function dress() {
    showOwnPictures(surface, life.signal);
    // An embed without a name gets its address as a text. Otherwise it could be neither seen nor deleted.
    for (const embed of surface.querySelectorAll('a[voxnik-inline]:empty')) {
      embed.setAttribute('data-unnamed', '');
      embed.textContent = embed.getAttribute('href');
    }
  }

  function read(): string {
    // When the last letter is deleted, browsers leave a line break behind.
    if (/^(<(p|div)>)?<br>(<\/\2>)?$/.test(surface.innerHTML)) return '';
    // A copy in a document without a window does not load the pictures again.
    const copy = document.implementation.createHTMLDocument().importNode(surface, true);
    for (const picture of copy.querySelectorAll('[srcset]')) picture.removeAttribute('srcset');
    for (const embed of copy.querySelectorAll('[data-unnamed]')) {
      embed.removeAttribute('data-unnamed');
      if (embed.textContent === embed.getAttribute('href')) embed.replaceChildren();
    }
    return copy.innerHTML;
  }

  function show(html: string) {
    surface.replaceChildren(parse(html).content);
    savedRange = undefined;
    dress();
  }

  function report() {
    dress();
    onChange(read());
  }

  function saveRange() {
    const selection = getSelection()!;
    const range = selection.rangeCount > 0 ? selection.getRangeAt(0) : undefined;
    if (range && surface.contains(range.commonAncestorContainer)) savedRange = range.cloneRange();
  }

  function restoreRange() {
    if (!savedRange) return;
    const { startContainer, startOffset, endContainer, endOffset } = savedRange;
    getSelection()!.setBaseAndExtent(startContainer, startOffset, endContainer, endOffset);
  }

  function focus(moveCaretToEnd = false) {
    if (surface === document.activeElement) saveRange();
    if (moveCaretToEnd || !savedRange) return placeCaretAtEndOfContentEditableElement(surface);
    surface.focus();
    restoreRange();
  }

  /** Gives the editor the focus, and returns the range that an insertion replaces. */
  function currentRange(): Range {
    focus();
    return asSeen(getSelection()!.getRangeAt(0).cloneRange(), surface);
  }

  function putAt(range: Range, content: Element | DocumentFragment) {
    const last = content instanceof DocumentFragment ? content.lastChild : content;
    if (last) {
      range.insertNode(content);
      range.setStartAfter(last);
      getSelection()!.collapse(range.startContainer, range.startOffset);
    }
    report();
  }

  function run(command: string, value?: string) {
    // Setting the caret anew, even where it is, would end the formats that were chosen for the next letters.
    if (surface !== document.activeElement) focus();
    history.remember();
    saveRange();
    document.execCommand(command, false, value);
    // Firefox sometimes loses the selection when it formats all of a text.
    if (getSelection()!.rangeCount === 0) restoreRange();
  }

  function travel(direction: 'undo' | 'redo') {
    focus();
    if (history[direction]()) report();
  }

  const stops = [
    listen(surface, 'focus', () => {
      document.execCommand('defaultParagraphSeparator', false, 'p');
      // When a dialog closes and returns the focus, the browser would put the caret at the start.
      restoreRange();
    }),
    listen(surface, 'blur', saveRange),
    listen(surface, 'input', event => {
      if ((event as InputEvent).inputType.startsWith('delete') && read() === '') surface.replaceChildren();
      report();
    }),
    listen(surface, 'beforeinput', event => {
      if (!event.inputType.startsWith('history')) return history.remember(event.inputType);
      event.preventDefault();
      travel(event.inputType === 'historyUndo' ? 'undo' : 'redo');
    }),
    listen(surface, 'keydown', event => {
      if (event.altKey || !(event.ctrlKey || event.metaKey)) return;
      const key = event.key.toLowerCase();
      const format = event.shiftKey || event.ctrlKey === browser.isMac ? undefined : formatKeys.get(key);
      if (!format && key !== 'z' && key !== 'y') return;
      event.preventDefault();
      if (format) run(format);
      else travel(key === 'y' || event.shiftKey ? 'redo' : 'undo');
    }),
    listen(surface, 'paste', event => {
      event.preventDefault();
      const html = transferredHtml(event.clipboardData);
      if (html) run('insertHTML', html);
    }),
    listen(surface, ['dragstart', 'dragend'], ({ type }) => void (isDraggingOwnContent = type === 'dragstart')),
    listen(surface, 'drop', event => {
      if (isDraggingOwnContent) return void (isDraggingOwnContent = false);
      event.preventDefault();
      const html = transferredHtml(event.dataTransfer);
      if (!html) return;
      const range = currentRange();
      history.remember();
      putAt(range, parse(html).content);
    }),
  ];
  show(initialValue);

  return {
    focus,
    run,
    travel,
    selectedText: () => currentRange().toString(),

    setHtml(html: string) {
      history.remember();
      show(html);
      report();
    },

    /**
     * Replaces the selection. A new link also replaces all links that the selection touches, since links cannot be
     * nested.
     */
    insert(element: Element) {
      const range = currentRange();
      history.remember();
      if (element.matches('a'))
        for (const link of [...surface.querySelectorAll('a')].filter(each => range.intersectsNode(each))) link.remove();
      range.deleteContents();
      putAt(range, element);
    },

    destroy() {
      life.abort();
      for (const stop of stops) stop();
    },
  };
}
