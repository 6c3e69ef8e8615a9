import { useLayoutEffect } from 'preact/hooks';
import { listen } from '@/shell/listen';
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
    element.scrollTo({ top: scrollTop$?.getValue(), left: scrollLeft$?.getValue() });
    return listen(element, 'scroll', () => {
      scrollTop$?.setValue(element.scrollTop);
      scrollLeft$?.setValue(element.scrollLeft);
    });
  }, [area, scrollTop$, scrollLeft$]);
}
