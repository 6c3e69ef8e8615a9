import { useLayoutEffect } from 'preact/hooks';
import type { ObservableValue } from '../ObservableValue';
import { useLatest } from '../components/useLatest';

export interface Size {
  width: number;
  height: number;
}

/** Reports the element's size now and at every change. Padding counts, borders do not. */
export function observeSize(element: Element, onSizeChanged: (size: Size) => void): () => void {
  const observer = new ResizeObserver(([entry]) => {
    const { width, height, left, top } = entry!.contentRect;
    onSizeChanged({ width: width + 2 * left, height: height + 2 * top });
  });
  observer.observe(element);
  return () => observer.disconnect();
}

interface SizeReceivers {
  width$?: ObservableValue<number>;
  height$?: ObservableValue<number>;
  onSizeChanged?: (size: Size) => void;
}

/** For an element that the component renders as long as it lives. */
export function useObserveSize(element: { readonly current: Element | null }, receivers: SizeReceivers): void {
  const latest = useLatest(receivers);
  useLayoutEffect(() => {
    if (!element.current) return;
    return observeSize(element.current, size => {
      const { width$, height$, onSizeChanged } = latest.current;
      width$?.setValue(size.width);
      height$?.setValue(size.height);
      onSizeChanged?.(size);
    });
  }, [element]);
}
