import { useLayoutEffect } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { useLatest } from '@/shell/components/useLatest';
import { followPointer, swallowClicks } from '../drag/followPointer';

const CLICK_TOLERANCE = 5;

interface PanOptions {
  /** The pressed element itself must match this. */
  selector?: string;
  /** No pan starts in these. */
  ignoreSelector?: string;
}

/** Lets a mouse pan the area by dragging its background. */
export function useDragScrollable(area: { readonly current: HTMLElement | null }, options: PanOptions = {}): void {
  const latest = useLatest(options);
  useLayoutEffect(() => {
    const element = area.current;
    if (!element) return;
    const scope = new Scope();

    function startsPan({ pointerType, button, target, offsetX, offsetY }: PointerEvent) {
      const { selector = '*', ignoreSelector } = latest.current;
      if (pointerType !== 'mouse' || button === 2 || !(target instanceof Element)) return false;
      if (target === element) {
        const isOnScrollbar = offsetX >= target.clientWidth || offsetY >= target.clientHeight;
        if (isOnScrollbar) return false;
      } else if (target.matches(':focus, :read-write')) return false;
      return target.matches(selector) && !(ignoreSelector && target.closest(ignoreSelector));
    }

    scope.add(
      listen(element, 'pointerdown', press => {
        if (!startsPan(press)) return;
        const pan = scope.child();
        const { scrollLeft, scrollTop } = element;
        let isDrag = false;
        element.style.cursor = 'grabbing';
        pan.add(() => (element.style.cursor = ''));
        pan.add(listen(window, ['selectstart', 'dragstart'], event => event.preventDefault()));
        followPointer(pan, press, {
          onMove({ x, y }) {
            isDrag ||= Math.max(Math.abs(x), Math.abs(y)) > CLICK_TOLERANCE;
            element.scrollTo(scrollLeft - x, scrollTop - y);
          },
          onRelease: () => isDrag && swallowClicks(0),
        });
      }),
    );
    return () => scope.destroy();
  }, [area]);
}
