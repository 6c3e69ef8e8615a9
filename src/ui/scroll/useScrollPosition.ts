import { useLayoutEffect } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import type { ObservableValue } from '@/shell/ObservableValue';

/** The area starts at these offsets and writes its own back; later changes from outside do not move it. */
export interface ScrollOffsets {
  scrollTop$?: ObservableValue<number>;
  scrollLeft$?: ObservableValue<number>;
}

export function useScrollPosition(
  area: { readonly current: Element | null },
  { scrollTop$, scrollLeft$ }: ScrollOffsets,
): void {
  useLayoutEffect(() => {
    const element = area.current;
    if (!element || (!scrollTop$ && !scrollLeft$)) return;
    const [top, left] = [scrollTop$?.getValue(), scrollLeft$?.getValue()];
    // Even scrolling to the present position would force a layout.
    if (top || left) element.scrollTo({ top, left });
    return listen(element, 'scroll', () => {
      scrollTop$?.setValue(element.scrollTop);
      scrollLeft$?.setValue(element.scrollLeft);
    });
  }, [area, scrollTop$, scrollLeft$]);
}
