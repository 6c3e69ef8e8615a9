import type { ComponentChildren, ComponentType, HTMLAttributes } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import type { CellEditor, CellProps } from '@/controls/FieldType';
import { facesOf } from '@/controls/fieldTypes';
import { classNames } from '@/ui/classNames';
import type { RowMarks } from './CellCursor';
import '@/controls/cells/cells.css';
import './TableCell.css';

/** The one cell that the cursor is on, for the grid's `aria-activedescendant`. */
export const CURSOR_CELL_ID = 'voxnik-cell-cursor';

type Place = Pick<HTMLAttributes<HTMLDivElement>, 'role' | 'style' | 'aria-colindex'>;

interface Props extends CellProps {
  place: Place;
  /** From the cursor's `marksOf`. */
  marks?: RowMarks;
  /** In place of the field's own cell. */
  Cell?: ComponentType<CellProps>;
  class?: string;
}

/** Draws the editor. When it closes, the focus returns to the grid. */
function Editor({ editor }: { editor: CellEditor }): ComponentChildren {
  const marker = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    const cell = marker.current!.closest<HTMLElement>('[role=gridcell]')!;
    const grid = cell.closest<HTMLElement>('[role=grid]');
    return () => {
      const { activeElement, body } = document;
      if (activeElement === body || cell.contains(activeElement)) grid?.focus({ preventScroll: true });
    };
  }, []);
  return (
    <>
      <span ref={marker} hidden />
      {editor.draw()}
    </>
  );
}

/**
 * A cell of a grid: its value, or its editor. It loads nothing, so the owner must have awaited `loadFacesOf` for the
 * field.
 */
export function TableCell({ place, marks, Cell: OwnCell, class: className, ...cell }: Props) {
  const { uuid, isPrimary } = cell.listElement;
  const { Cell: UsualCell, inGrid } = facesOf(cell.listElement);
  const Cell = OwnCell ?? UsualCell;
  const isCursor = marks?.cursorFieldUuid === uuid;
  const Buttons = marks?.hoveredFieldUuid === uuid && inGrid?.Buttons;
  return (
    <div
      {...place}
      id={isCursor ? CURSOR_CELL_ID : undefined}
      class={classNames(
        'voxnik-collection-cell voxnik-entry-cell-content',
        `voxnik-collection-cell-${uuid}`,
        isPrimary && 'voxnik-collection-control-primary',
        marks?.fieldUuids.includes(uuid) && 'voxnik-collection-control-selected',
        isCursor && 'voxnik-collection-cell--cursor',
        isCursor && marks.editor && 'voxnik-collection-cell--edit',
        className,
      )}
      list-element-uuid={uuid}
      aria-selected={marks?.fieldUuids.includes(uuid)}
    >
      {isCursor && marks.editor ? <Editor editor={marks.editor} /> : Cell && <Cell {...cell} save={marks?.save} />}
      {Buttons && !(isCursor && marks.editor) && <Buttons {...cell} />}
    </div>
  );
}
