import { useLayoutEffect, useState } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import { nextFrame } from '@/shell/timing/nextFrame';
import { Scope } from '@/shell/Scope';
import type { DialogConfig } from '../DialogOptions';
import { dropdownPlacement, type DropdownPlacement } from './dropdownPlacement';

/**
 * A clip path that leaves out the toggle, so that the toggle still takes clicks while the rest of the page is covered.
 */
const allBut = ({ left, right, top, bottom }: DOMRect) =>
  `polygon(evenodd, 0 0, 100% 0, 100% 100%, 0 100%, 0 0, ${left}px ${top}px, ${right}px ${top}px, ${right}px ${bottom}px, ${left}px ${bottom}px, ${left}px ${top}px)`;

/** Keeps the box at its toggle while `isActive` holds; gives the styles and classes that do it. */
export function useDropdownPlacement(box: { current: HTMLElement | null }, config: DialogConfig, isActive: boolean) {
  const [placed, setPlaced] = useState<DropdownPlacement & { toggle: DOMRect }>();

  useLayoutEffect(() => {
    if (!isActive) return;
    const scope = new Scope();
    let toggle: DOMRect | undefined;
    function place() {
      const anchor = config.toggleElement!;
      // A toggle that is hidden or removed has no position, so the dropdown keeps the last one.
      if (!toggle || !(anchor instanceof Element) || anchor.getClientRects().length > 0)
        toggle = anchor.getBoundingClientRect();
      const viewport = { width: innerWidth, height: innerHeight };
      const dropdown = { width: box.current!.offsetWidth, height: box.current!.offsetHeight };
      setPlaced({ ...dropdownPlacement({ viewport, toggle, dropdown }, config), toggle });
    }
    let cancelPlacing: (() => void) | undefined;
    scope.add(
      eventBus.on('voxnik-resize', () => {
        cancelPlacing?.();
        cancelPlacing = scope.add(nextFrame(place));
      }),
    );
    place();
    return () => {
      scope.destroy();
      setPlaced(undefined);
    };
  }, [isActive]);

  if (!isActive) return {};
  const limits = placed ?? { maxWidth: config.maxWidthInDropdownMode, maxHeight: config.maxHeightInDropdownMode };
  const px = (length: number | null) => (length === null ? undefined : `${length}px`);
  const boxStyle = { maxWidth: px(limits.maxWidth), maxHeight: px(limits.maxHeight) };
  if (!placed) return { boxStyle };

  const { sideX, sideY, x, y, hasArrow, toggle } = placed;
  return {
    boxStyle: { ...boxStyle, [sideX]: px(x), [sideY]: px(y), transformOrigin: `${sideX} ${sideY}` },
    boxClass:
      hasArrow && `voxnik-ui-dialog--has-arrow voxnik-ui-dialog--arrow-${sideX} voxnik-ui-dialog--arrow-${sideY}`,
    backdropStyle: { clipPath: allBut(toggle) },
  };
}
