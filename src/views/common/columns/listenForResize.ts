import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { followPointer, swallowClicks, TOUCH_CLICK_DELAY } from '@/ui/drag/followPointer';

/**
 * In px on either side of a border. Over a cell's content, such as a button, the reach is shorter, so that the content
 * can still be clicked.
 */
const REACH = 15;
const REACH_OVER_CONTENT = 4;
/** A press that moves less is a click. */
const TOLERANCE = 3;

export const RESIZE_GRIP = 'voxnik-collection-resize-grip';

interface Columns {
  /** Undefined for one that cannot be resized. */
  widthOf(fieldUuid: string): number | undefined;
  setWidth(fieldUuid: string, width: number): void;
  onEnd(): void;
}

/**
 * The field whose right border is under the pointer. A finger must hit the grip in the header: if every border reacted
 * to touch, people could not scroll.
 */
function fieldAtGrip({ target, clientX, pointerType }: PointerEvent): string | null | undefined {
  if (!(target instanceof Element)) return undefined;
  const cell = target.closest('[role=gridcell], [role=columnheader]');
  if (!cell) return undefined;
  const uuidOf = (element: Element | null) => element?.getAttribute('list-element-uuid');
  if (pointerType === 'touch') return target.matches(`.${RESIZE_GRIP}`) ? uuidOf(cell) : undefined;
  const reach = target === cell ? REACH : REACH_OVER_CONTENT;
  const { left, right } = cell.getBoundingClientRect();
  if (clientX >= right - reach) return uuidOf(cell);
  return clientX <= left + reach ? uuidOf(cell.previousElementSibling) : undefined;
}

/** Columns are resized at their right borders, in the header and in every row. */
export function listenForResize(scope: Scope, grid: HTMLElement, columns: Columns): void {
  let isPressed = false;

  function gripOf(event: PointerEvent) {
    const fieldUuid = fieldAtGrip(event);
    const width = fieldUuid ? columns.widthOf(fieldUuid) : undefined;
    return fieldUuid && width !== undefined ? { fieldUuid, width } : undefined;
  }

  function onPress(press: PointerEvent) {
    const grip = press.button === 0 && gripOf(press);
    if (!grip) return;
    // Otherwise the press would also select a cell or drag the header.
    press.stopPropagation();
    isPressed = true;
    let isDrag = false;
    const gesture = scope.child();
    const end = () => {
      isPressed = false;
      if (!isDrag) return;
      swallowClicks(press.pointerType === 'touch' ? TOUCH_CLICK_DELAY : 0);
      columns.onEnd();
    };
    followPointer(gesture, press, {
      onMove({ x }) {
        isDrag ||= Math.abs(x) > TOLERANCE;
        if (isDrag) columns.setWidth(grip.fieldUuid, grip.width + x);
      },
      onRelease: end,
      onCancel: end,
    });
  }

  const capture = { capture: true };
  scope.add(listen(grid, 'pointerdown', onPress, capture));
  scope.add(listen(grid, 'mousedown', event => isPressed && event.stopPropagation(), capture));
  scope.add(
    listen(grid, 'pointermove', event => {
      if (event.buttons === 0) grid.classList.toggle('resizable-column-both', !!gripOf(event));
    }),
  );
}
