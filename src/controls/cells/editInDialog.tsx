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

/** The dialog opens as soon as its cell stands in the page, which may first have to be scrolled there. */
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

/** A paste that does not fit the field only opens its editor. */
function beginning(input: CellInput | undefined): Pick<EditRequest, 'initialInput' | 'replaces'> {
  if (input?.kind === 'typed') return { initialInput: input.text };
  if (input?.kind === 'pasted' && Object.keys(input.values).length > 0)
    return { initialInput: input.text, replaces: true };
  return { replaces: input?.kind === 'cleared' };
}

/** A dialog over a cell in the place of an editor in it. */
export function editInDialog(
  cell: CellRequest,
  edit: (request: EditRequest) => Promise<unknown>,
  Cell?: ComponentType<CellProps>,
): CellEditor & { ended: Promise<void> } {
  let end!: () => void;
  const ended = new Promise<void>(resolve => (end = resolve));
  let isOpen = false;

  function open(domElement: HTMLElement) {
    // The cell may be drawn anew meanwhile.
    if (isOpen) return;
    isOpen = true;
    edit({ ...cell, domElement, ...beginning(cell.input) })
      .catch(reportDialogFailure)
      .then(end);
  }

  return {
    draw: () => <ValueUnderDialog {...{ cell, Cell, open }} />,
    // By which way it is left, the dialog itself knows.
    accept: () => ended.then(() => true),
    reset() {},
    type: insertTyped,
    // A key that waited for the dialog must not wait for its end.
    keepsKey: () => true,
    ended,
  };
}
