import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';

function spanRows(grid: HTMLElement) {
  const style = getComputedStyle(grid);
  const rowHeight = Number.parseInt(style.gridAutoRows);
  const gap = Number.parseInt(style.rowGap) || 0;
  const tiles = [...grid.children] as HTMLElement[];
  // All are measured before any is changed: one layout, not one for each.
  const heights = tiles.map(tile =>
    [...tile.children].reduce((sum, part) => sum + part.getBoundingClientRect().height, 0),
  );
  tiles.forEach((tile, index) => {
    tile.style.gridRowEnd = `span ${Math.max(1, Math.ceil((heights[index]! + gap) / (rowHeight + gap)))}`;
  });
}

/** Makes a wall of a grid with a fixed `grid-auto-rows`: each child spans as many rows as its content needs. */
export function useMasonry(element: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const grid = element.current;
    if (!grid) return;
    // Sizes also change when a picture has loaded, or a text wraps anew.
    const sizes = new ResizeObserver(() => spanRows(grid));
    const watchTiles = () => {
      sizes.disconnect();
      grid.querySelectorAll(':scope > * > *').forEach(part => sizes.observe(part));
    };
    const content = new MutationObserver(watchTiles);
    content.observe(grid, { childList: true, subtree: true });
    watchTiles();
    spanRows(grid);
    return () => [sizes, content].forEach(observer => observer.disconnect());
  }, []);
}
