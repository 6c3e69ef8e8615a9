import { listen } from '@/shell/dom/listen';

/** In px that the area has moved. The finger has gone some 15 px further before the browser began to scroll. */
const LEAST_SWIPE = 40;

/** The page next to a scroll place, which may itself lie between two pages. */
const pageBeside = (place: number, direction: number) =>
  direction > 0 ? Math.floor(place + 0.01) + 1 : Math.ceil(place - 0.01) - 1;

/**
 * For an area that the browser snaps to pages of its own size. A slow swipe turns the page as soon as it is clearly
 * one, where the browser alone would go back unless half of the next page is in view.
 */
export function turnPagesBySwipe(area: HTMLElement): () => void {
  let start = { left: 0, top: 0 };
  const ends = [
    listen(area, 'touchstart', () => void (start = { left: area.scrollLeft, top: area.scrollTop }), { passive: true }),
    listen(area, 'touchend', () => {
      const target = (from: number, to: number, size: number) =>
        Math.abs(to - from) < LEAST_SWIPE ? undefined : pageBeside(from / size, to - from) * size;
      const left = target(start.left, area.scrollLeft, area.clientWidth);
      const top = target(start.top, area.scrollTop, area.clientHeight);
      if (left !== undefined || top !== undefined) area.scrollTo({ left, top, behavior: 'smooth' });
    }),
  ];
  return () => ends.forEach(end => end());
}
