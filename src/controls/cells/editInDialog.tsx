import type { ComponentType } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CellEditor, CellInput, CellProps, CellRequest, EditRequest } from '../FieldType';
import { insertTyped } from './insertTyped';

interface Shown {
  cell: CellRequest;
  Cell?: ComponentType<CellProps>;
  open(domElement: HTMLElement): void;
}

/**
 * Draws the cell's value, and opens the dialog as soon as the cell is on the page. It may have to be scrolled into view
 * first.
 */
function ValueUnderDialog({ cell, Cell, open }: Shown) {
  const marker = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => open(marker.current!.closest<HTMLElement>('[role=gridcell]')!), []);
  return (
    <>
      <span ref={marker} hidden />
      {Cell && <Cell {...cell} />}
    </>
  );
}

/** How the dialog begins. A pasted text that does not fit the field is ignored. */
function beginning(input: CellInput | undefined): Pick<EditRequest, 'initialInput' | 'replaces'> {
  if (input?.kind === 'typed') return { initialInput: input.text };
  if (input?.kind === 'pasted' && Object.keys(input.values).length > 0)
    return { initialInput: input.text, replaces: true };
  return { replaces: input?.kind === 'cleared' };
}

/**
 * For a value without an editor inside the cell: opens a dialog over the cell, and presents it to the grid as an
 * editor.
 */
export function editInDialog(
  cell: CellRequest,
  edit: (request: EditRequest) => Promise<unknown>,
  Cell?: ComponentType<CellProps>,
): CellEditor & { ended: Promise<void> } {
  let end!: () => void;
  const ended = new Promise<void>(resolve => (end = resolve));
  let isOpen = false;

  function open(domElement: HTMLElement) {
    // The cell may be drawn again while its dialog is open.
    if (isOpen) return;
    isOpen = true;
    edit({ ...cell, domElement, ...beginning(cell.input) })
      .catch(reportDialogFailure)
      .then(end);
  }

  return {
    draw: () => <ValueUnderDialog {...{ cell, Cell, open }} />,
    // The dialog itself saves or drops the edit when it is closed.
    accept: () => ended.then(() => true),
    reset() {},
    type: insertTyped,
    // Keys that were pressed before the dialog opened belong to it. If the grid took one, it would wait for the dialog
    // to close.
    keepsKey: () => true,
    ended,
  };
}
