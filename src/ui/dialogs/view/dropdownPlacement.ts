import type { Size } from '@/shell/dom/useObserveSize';
import type { DialogConfig } from '../DialogOptions';

const MARGIN = 5;

export type DropdownOptions = Pick<
  DialogConfig,
  | 'preferredDropdownPositionX'
  | 'preferredDropdownPositionY'
  | 'isForm'
  | 'showDropdownArrow'
  | 'coverUpToggleElement'
  | 'maxHeightInDropdownMode'
  | 'maxWidthInDropdownMode'
>;

export interface DropdownMeasures {
  viewport: Size;
  toggle: Record<'left' | 'right' | 'top' | 'bottom', number>;
  dropdown: Size;
}

export interface DropdownPlacement {
  /** The corner that lies at the toggle, and its distances from the same sides of the viewport. */
  sideX: 'left' | 'right';
  sideY: 'top' | 'bottom';
  x: number;
  y: number;
  maxWidth: number;
  maxHeight: number;
  hasArrow: boolean;
}

/** The preferred direction is given up only when the dropdown does not fit there and the other has more room. */
function opensForwards(prefersForwards: boolean, size: number, roomBefore: number, roomAfter: number) {
  const [preferred, other] = prefersForwards ? [roomAfter, roomBefore] : [roomBefore, roomAfter];
  return size >= preferred && preferred < other ? !prefersForwards : prefersForwards;
}

export function dropdownPlacement(
  { viewport: { width, height }, toggle, dropdown }: DropdownMeasures,
  options: DropdownOptions,
): DropdownPlacement {
  const {
    preferredDropdownPositionX: wishX,
    preferredDropdownPositionY: wishY,
    coverUpToggleElement: covers,
  } = options;
  const hasArrow = options.showDropdownArrow && !covers;
  const gap = covers ? 0 : hasArrow ? 15 : 5;
  const prefersRight = wishX ? wishX === 'right' : toggle.left < width / 2;
  const prefersDown = wishY ? wishY === 'bottom' : toggle.top < height / 2;
  const opensRight = opensForwards(prefersRight, dropdown.width, toggle.left, width - toggle.right);
  const opensDown = opensForwards(prefersDown, dropdown.height, toggle.top, height - toggle.bottom);

  const x = Math.max(MARGIN, opensRight ? toggle.left : width - toggle.right);
  const y = gap + (opensDown ? (covers ? toggle.top : toggle.bottom) : height - (covers ? toggle.bottom : toggle.top));
  const roomY = opensDown ? height - toggle.bottom - 2 * gap : toggle.top - gap;
  const placement: DropdownPlacement = {
    sideX: opensRight ? 'left' : 'right',
    sideY: opensDown ? 'top' : 'bottom',
    x,
    y,
    maxWidth: Math.min(width - x - MARGIN, options.maxWidthInDropdownMode ?? Infinity),
    maxHeight: Math.min(roomY, options.maxHeightInDropdownMode ?? Infinity),
    hasArrow,
  };
  if (!options.isForm || options.maxHeightInDropdownMode !== null || dropdown.height <= roomY) return placement;

  // A form that does not fit beside its toggle may cover it, so that all of the form shows. Room is kept below it for
  // further rows.
  const top = Math.max(MARGIN, Math.round((height - dropdown.height) / 3));
  return { ...placement, sideY: 'top', y: top, maxHeight: height - top - MARGIN, hasArrow: false };
}
