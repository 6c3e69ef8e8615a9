import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import type { ObservableValue } from '@/shell/ObservableValue';

/** Two fingers multiply the zoom by how far they spread. The zoom's owner sets its limits. */
export function usePinchToZoom(element: RefObject<HTMLElement | null>, zoom$: ObservableValue<number>): void {
  useLayoutEffect(() => {
    if (!voxnikIsOnMobile || !element.current) return;
    let start: { zoom: number; spread: number } | undefined;

    function follow(event: TouchEvent) {
      const [first, second] = event.touches;
      if (!first || !second) return void (start = undefined);
      // Or the browser would zoom the whole page.
      if (event.cancelable) event.preventDefault();
      const spread = Math.hypot(first.clientX - second.clientX, first.clientY - second.clientY);
      if (!start || event.type !== 'touchmove') start = { zoom: zoom$.getValue(), spread };
      else if (start.spread > 0) zoom$.setValue((start.zoom * spread) / start.spread);
    }

    return listen(element.current, ['touchstart', 'touchmove', 'touchend', 'touchcancel'], follow, { passive: false });
  }, [zoom$]);
}
