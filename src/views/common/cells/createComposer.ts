import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { isComposing, isKey } from '@/shell/input/EventKeyCodes';
import type { Scope } from '@/shell/Scope';
import type { CellCursor } from './CellCursor';
import { CURSOR_CELL_ID } from './TableCell';
import './createComposer.css';

export const COMPOSER = 'voxnik-cell-composer';

/** In px. At least this much of the cell's width is left for the typed word, however long the cell's text is. */
const LEAST_WIDTH = 80;

/** In these languages several keys make one word or syllable, and browsers allow that in text fields only. */
const composesWords = () => !voxnikIsOnMobile && navigator.languages.some(language => /^(ja|ko|zh)\b/i.test(language));

/**
 * For languages in which several keys make one word: a text field that has the focus in place of the grid while a cell
 * is selected, so that the word can be typed there. While it is typed, the field covers the end of the cell's text. The
 * text goes to the cell when typing ends, by Enter, Tab, an up or down arrow, a click or a loss of the focus. Null for
 * people with other languages, for whom the grid keeps the focus.
 */
export function createComposer(scope: Scope, { cell$, type }: Pick<CellCursor, 'cell$' | 'type'>) {
  if (!composesWords()) return null;
  let grid: HTMLElement | undefined;
  const field = document.createElement('textarea');
  field.className = COMPOSER;
  field.tabIndex = -1;
  field.wrap = 'off';
  field.setAttribute('aria-activedescendant', CURSOR_CELL_ID);
  document.body.append(field);
  scope.add(() => field.remove());

  const shown = `${COMPOSER}--shown`;
  const isShown = () => field.classList.contains(shown);

  function showInCell() {
    const cell = document.getElementById(CURSOR_CELL_ID);
    if (!cell || isShown()) return;
    const { left, right, top, height } = cell.getBoundingClientRect();
    const text = document.createRange();
    text.selectNodeContents(cell);
    const start = Math.max(left, Math.min(text.getBoundingClientRect().right, right - LEAST_WIDTH));
    Object.assign(field.style, {
      left: `${start}px`,
      top: `${top}px`,
      width: `${right - start}px`,
      height: `${height}px`,
      lineHeight: `${height - 4}px`,
    });
    field.classList.add(shown);
  }

  function takeText(): string {
    const { value } = field;
    field.value = '';
    field.classList.remove(shown);
    return value;
  }
  function handOver() {
    const text = takeText();
    if (text) type(text);
  }

  scope.add(listen(field, 'compositionstart', showInCell));
  scope.add(
    listen(field, 'input', event => {
      if (!(event as InputEvent).isComposing && (!field.value || !isShown())) takeText();
    }),
  );
  scope.add(
    listen(field, 'keydown', event => {
      if (!isComposing(event) && !field.value) return;
      if (!isComposing(event) && isKey(event, 'Enter', 'Tabulator', 'UpArrow', 'DownArrow')) return handOver();
      // All other keys edit the typed word, and must not move the cursor.
      event.stopPropagation();
      if (!isComposing(event) && isKey(event, 'ESC')) takeText();
    }),
  );
  scope.add(listen(field, 'keypress', event => void (field.value && event.stopPropagation())));
  scope.add(listen(field, 'blur', handOver));
  // In the capture phase, so that the text reaches its cell before the click selects another one.
  scope.add(listen(window, 'pointerdown', handOver, { capture: true }));

  scope.add(
    cell$.onChange(cell => {
      if (cell && document.activeElement === grid) field.focus({ preventScroll: true });
      else if (!cell && document.activeElement === field) grid?.focus({ preventScroll: true });
    }),
  );

  return {
    /** To be called whenever the grid gets the focus. */
    onFocus(focused: HTMLElement) {
      grid = focused;
      field.ariaLabel = grid.ariaLabel;
      if (cell$.getValue()) field.focus({ preventScroll: true });
    },
  };
}
