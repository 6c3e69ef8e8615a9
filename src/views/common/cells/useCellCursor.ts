import { useComputed } from '@preact/signals';
import type { HTMLAttributes, TargetedMouseEvent } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { readClipboard, writeClipboard, writeClipboardLate, type Copied } from '@/collection/cells/cellClipboard';
import { useOnPrintableCharacter } from '@/collection/cells/useOnPrintableCharacter';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { isKey } from '@/shell/input/EventKeyCodes';
import { createKeyAccess, listenForKeys } from '@/shell/input/listenForKeys';
import { isRightClick } from '@/shell/input/pointerEvents';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import type { CellCursor, CellName } from './CellCursor';
import { COMPOSER, createComposer } from './createComposer';
import { CURSOR_CELL_ID } from './TableCell';

/** The class name of the cells with row numbers. */
export const ROW_NUMBER = 'voxnik-collection-select-field';

const isElement = (target: EventTarget | null): target is Element => target instanceof Element;
const rowAt = (target: Element) => target.closest('[list-entry-uuid]')?.getAttribute('list-entry-uuid') ?? undefined;

function cellAt(target: EventTarget | null): CellName | null {
  const cell = isElement(target) && target.closest('[role=gridcell][list-element-uuid]');
  const entryUuid = cell && rowAt(cell);
  return cell && entryUuid ? { entryUuid, fieldUuid: cell.getAttribute('list-element-uuid')! } : null;
}

/**
 * Tab moves from cell to cell. It keeps its usual meaning while no cell is selected or about to be, or a button outside
 * the grid has the focus.
 */
const isTabOfPage = (event: KeyboardEvent, cursor: CellCursor) =>
  isKey(event, 'Tabulator') &&
  !cursor.isAdding() &&
  (!cursor.cell$.getValue() ||
    (isElement(event.target) && event.target !== document.body && !event.target.closest(`[role=grid], .${COMPOSER}`)));

function listenForCellKeys(scope: Scope, cursor: CellCursor) {
  const keys = listenForKeys(scope, {
    accepts: event => !isTabOfPage(event, cursor) && cursor.takes(event),
    onKey: cursor.press,
  });
  // While a cell is edited, the grid takes every key. Otherwise a shortcut such as Delete would archive the entry.
  const allKeys = createKeyAccess(scope, { onKey: cursor.press });
  scope.add(
    cursor.editing$.onChange(editing =>
      editing ? allKeys.requestExclusiveKeyAccess() : allKeys.releaseExclusiveKeyAccess(),
    ),
  );
  return { keys, isOnTop: () => keys.hasKeyListenerAccess() || allKeys.hasKeyListenerAccess() };
}

/** A click on these does not clear the selection: they act on it, or have nothing to do with the grid. */
const controls = `button, a, input, [role=button], .voxnik-ui-dialog, .${ROW_NUMBER}`;

/**
 * Binds a cursor to the page: keys, typing, the clipboard and the pointer. Spread the result on the focusable element
 * with the role "grid".
 */
export function useCellCursor(cursor: CellCursor): HTMLAttributes<HTMLDivElement> {
  const { keys, isOnTop } = useController(scope => listenForCellKeys(scope, cursor));
  const composer = useController(createComposer, cursor);
  // Computed, so that the grid is drawn again only when a selection begins or ends, and not at each step of the cursor.
  const hasCell = useComputed(() => cursor.cell$.getValue() !== null).value;

  useOnPrintableCharacter(keys, (event, character) => {
    if (!cursor.cell$.getValue()) return;
    event.preventDefault();
    cursor.type(character);
  });

  /** A copy that is still being prepared and has not reached the clipboard. A paste meanwhile uses it directly. */
  const lateCopy = useRef<Promise<Copied | null>>(null);
  useLayoutEffect(() => {
    const ends = [
      // On a Mac, Safari otherwise offers neither Cmd+C nor Cmd+V outside a text.
      listen(document, ['beforecopy', 'beforepaste'], event => isOnTop() && event.preventDefault()),
      listen(document, 'copy', event => {
        // If the person has selected text on the page, the browser copies that.
        const copied = isOnTop() && getSelection()?.isCollapsed !== false && cursor.copy();
        if (!copied || !event.clipboardData) return;
        event.preventDefault();
        if (!(copied instanceof Promise)) return writeClipboard(event.clipboardData, copied);
        lateCopy.current = copied;
        copied
          .then(late => late && writeClipboardLate(late))
          .catch(console.error)
          .then(() => lateCopy.current === copied && (lateCopy.current = null));
      }),
      listen(document, 'paste', event => {
        const pasted = lateCopy.current ?? (event.clipboardData && readClipboard(event.clipboardData));
        if (pasted && isOnTop() && cursor.paste(pasted)) event.preventDefault();
      }),
      listen(document, 'mousedown', event => {
        const { target } = event;
        if (isRightClick(event) || !isElement(target) || !isOnTop() || cellAt(target)) return;
        cursor.pressOutside({ keepsSelection: !!target.closest(controls) });
      }),
      listen(window, 'mouseup', cursor.drag.release),
    ];
    return () => ends.forEach(end => end());
  }, [cursor]);

  function onMouseDown({ target, button, altKey }: TargetedMouseEvent<HTMLDivElement>) {
    const cell = cellAt(target);
    const entryUuid = rowAt(target as Element);
    const isNumber = !!(target as Element).closest(`.${ROW_NUMBER}`);
    if (button !== 0 || !entryUuid || voxnikIsOnMobile || (!cell && !isNumber)) return;
    if ((target as Element).closest('.voxnik-collection-cell--edit')) return;
    if (cell && !altKey) void cursor.select(cell);
    cursor.drag.start(entryUuid, { extends: altKey || isNumber });
  }

  return {
    tabIndex: 0,
    'aria-activedescendant': hasCell ? CURSOR_CELL_ID : undefined,
    'aria-multiselectable': true,
    onFocus: ({ currentTarget }) => composer?.onFocus(currentTarget),
    onMouseDown,
    onMouseOver({ target }) {
      if (voxnikIsOnMobile) return;
      cursor.hover(cellAt(target));
      const entryUuid = rowAt(target as Element);
      if (entryUuid) void cursor.drag.enter(entryUuid);
    },
    onMouseLeave: () => cursor.hover(null),
    onClick(event) {
      const cell = cellAt(event.target);
      if (cell && !event.defaultPrevented && !cursor.drag.wasDrag()) void cursor.edit(cell);
    },
  };
}

declare global {
  interface DocumentEventMap {
    beforecopy: ClipboardEvent;
    beforepaste: ClipboardEvent;
  }
}
