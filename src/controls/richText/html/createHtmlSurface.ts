import { sanitizeHtml } from '@/platform/sanitizeHtml';
import { listen } from '@/shell/dom/listen';
import { placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';
import { plainAsHtml } from '@/shared/text/plainAsHtml';
import { showOwnPictures } from '../showOwnPictures';
import { createHistory } from './createHistory';

function parse(html: string): HTMLTemplateElement {
  return Object.assign(document.createElement('template'), { innerHTML: sanitizeHtml(html) });
}

/** A copied text brings the colours and type of the page that it stood on, which would be unreadable in another theme. */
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

/** A caret that is shown at the end of a paragraph may stand below it, and one at either end of a link inside that link. */
function asSeen(range: Range, surface: HTMLElement): Range {
  if (!range.collapsed) return range;
  const { startContainer, startOffset } = range;
  const above = startContainer === surface ? surface.childNodes[startOffset - 1] : undefined;
  if (above instanceof Element && above.matches('p, div')) {
    range.selectNodeContents(above);
    if (above.lastChild?.nodeName === 'BR') range.setEndBefore(above.lastChild);
    range.collapse(false);
  }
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
 * Makes an element an editor of HTML. Whatever enters it is sanitised; nothing else rewrites its markup, and only what
 * the person does is reported.
 */
export function createHtmlSurface(surface: HTMLElement, initialValue: string, onChange: (html: string) => void) {
  const life = new AbortController();
  const history = createHistory(surface);
  let savedRange: Range | undefined;
  let isDraggingOwnContent = false;

  /** Adds what is only for the eye and the caret. `read` takes it off again. */
  function dress() {
    showOwnPictures(surface, life.signal);
    // A link without text could be neither seen nor deleted.
    for (const embed of surface.querySelectorAll('a[voxnik-inline]:empty')) {
      embed.setAttribute('data-unnamed', '');
      embed.textContent = embed.getAttribute('href');
    }
  }

  function read(): string {
    // Deleting the last letter leaves a line break behind.
    if (/^(<(p|div)>)?<br>(<\/\2>)?$/.test(surface.innerHTML)) return '';
    // In a document without a window, the copy loads no pictures.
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

  /** Focuses, and gives the range that an insertion would replace. */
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
    focus();
    history.remember();
    document.execCommand(command, false, value);
  }

  function travel(direction: 'undo' | 'redo') {
    focus();
    if (history[direction]()) report();
  }

  const stops = [
    listen(surface, 'focus', () => {
      document.execCommand('defaultParagraphSeparator', false, 'p');
      // A dialog that gives the focus back would leave the caret at the start.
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
      const key = (event.ctrlKey || event.metaKey) && !event.altKey && event.key.toLowerCase();
      if (key !== 'z' && key !== 'y') return;
      event.preventDefault();
      travel(key === 'y' || event.shiftKey ? 'redo' : 'undo');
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

    /** In place of the selection. A new link also takes the place of every link that the selection touches. */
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
