import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { isComposing, isKey } from '@/shell/input/EventKeyCodes';
import type { Scope } from '@/shell/Scope';
import type { CellCursor } from './CellCursor';
import { CURSOR_CELL_ID } from './TableCell';
import './createComposer.css';

export const COMPOSER = 'voxnik-cell-composer';

/** In px. However long a cell's text is, so much of the cell is left for the word. */
const LEAST_WIDTH = 80;

/** Several keys make one word or syllable of these languages, which browsers allow in text fields alone. */
const composesWords = () => !voxnikIsOnMobile && navigator.languages.some(language => /^(ja|ko|zh)\b/i.test(language));

/**
 * A text field that has the focus in place of the grid while a cell is selected, so that a word can be composed there.
 * It shows at the end of the cell's own text, and is handed to the cell by whatever ends the typing: a key that leads to
 * another row, Tab, a press or a loss of the focus. Null for people who need none: their focus stays in the grid.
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
      // The other keys edit the word.
      event.stopPropagation();
      if (!isComposing(event) && isKey(event, 'ESC')) takeText();
    }),
  );
  scope.add(listen(field, 'keypress', event => void (field.value && event.stopPropagation())));
  scope.add(listen(field, 'blur', handOver));
  // Before the press selects another cell.
  scope.add(listen(window, 'pointerdown', handOver, { capture: true }));

  scope.add(
    cell$.onChange(cell => {
      if (cell && document.activeElement === grid) field.focus({ preventScroll: true });
      else if (!cell && document.activeElement === field) grid?.focus({ preventScroll: true });
    }),
  );

  return {
    /** For each time that the grid gets the focus. */
    onFocus(focused: HTMLElement) {
      grid = focused;
      field.ariaLabel = grid.ariaLabel;
      if (cell$.getValue()) field.focus({ preventScroll: true });
    },
  };
}
