import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import { nextFrame } from '@/shell/timing/nextFrame';
import { ROW_INDEX } from '@/ui/scroll/scrollGeometry';
import type { VirtualListApi } from '@/ui/scroll/VirtualList';
import type { Calendar } from './createCalendar';

/** In ms. */
const SCROLL_DURATION = 300;
/** It takes this many frames until weeks that were far from the view are drawn and measured. */
const FRAMES_TO_MEASURE = 3;
/** In px. Rows may begin at a fraction of a pixel. */
export const ROUNDING = 2;

interface Parts {
  body: RefObject<HTMLElement | null>;
  list: RefObject<VirtualListApi | null>;
  /** The class of the element that scrolls. */
  scroller: string;
}

/**
 * Scrolls the month to each date that is chosen, until the person scrolls. The result tells whether they have done so
 * since.
 */
export function useChosenWeek(calendar: Calendar, { body, list, scroller }: Parts): () => boolean {
  const hasScrolled = useRef(false);
  const { weeks, target$, content$ } = calendar;

  useLayoutEffect(() => {
    const view = body.current!.querySelector(`.${scroller}`)!;
    let isTouched = false;
    let stopScrolling = () => {};
    let stopWaiting = () => {};
    const boxOf = (week: number) =>
      view.querySelector(`[${ROW_INDEX}="${week - weeks.first}"]`)?.getBoundingClientRect();

    /**
     * Every frame looks anew where the week is, because weeks get their heights only while they come into view. The
     * browser's own smooth scrolling would stop halfway then.
     */
    function scrollTo({ top, week }: { top: number; week: number }, end: number) {
      const timeLeft = () => Math.max(0, end - performance.now());
      let left = timeLeft();
      let frames = 0;
      function step() {
        const [above, own] = [boxOf(top), boxOf(week)];
        // Tall weeks above the chosen day may leave too little room for its own week. Then that one comes first.
        const isCut = above && own && own.bottom - above.top > view.clientHeight + ROUNDING;
        const [first, box] = isCut ? [week, own] : [top, above];
        const before = left || 1;
        left = timeLeft();
        const distance = box && left ? (box.top - view.getBoundingClientRect().top) * (left / before) ** 2 : 0;
        list.current?.scrollToRow({ rowIndex: first - weeks.first, offset: -distance });
        if (left || ++frames < FRAMES_TO_MEASURE) stopScrolling = nextFrame(step);
      }
      stopScrolling();
      step();
    }

    function stop() {
      stopScrolling();
      stopWaiting();
    }

    let isFirst = true;
    const stopFollowing = target$.stream(target => {
      stop();
      isTouched = hasScrolled.current = false;
      const isCalm = isFirst || matchMedia('(prefers-reduced-motion: reduce)').matches;
      const end = isCalm ? 0 : performance.now() + SCROLL_DURATION;
      scrollTo(target, end);
      isFirst = false;
      const isLoaded = () => [target.top, target.week].every(week => content$.getValue()?.isLoaded(week));
      if (!isLoaded()) stopWaiting = ObservableValue.when(content$, isLoaded, () => scrollTo(target, end));
    });
    const stopListening = [
      listen(
        view,
        ['wheel', 'touchmove', 'pointerdown', 'keydown'],
        () => {
          isTouched = true;
          stop();
        },
        { passive: true },
      ),
      // Captured, so that it comes before the list tells of other weeks in view.
      listen(view, 'scroll', () => void (hasScrolled.current ||= isTouched), { capture: true, passive: true }),
    ];
    return () => [stop, stopFollowing, ...stopListening].forEach(end => end());
  }, [calendar]);

  return () => hasScrolled.current;
}
