import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** A list's mind map, with the panel of what takes no part in it. */
export function mindmapOf(screen: Screen, { isOlder = false } = {}) {
  const { page } = screen;
  const map = page.locator(isOlder ? '.voxnik-mindmap-view' : '.voxnik-mindmap-view-v2');
  const title = (text: string) => page.getByText(text, { exact: true });
  const node = (text: string) => map.locator('.voxnik-map__node').filter({ has: title(text) });
  /** Seen from the middle of the map, in px at a zoom of 1. */
  const placeOf = (text: string) => node(text).evaluate((element: HTMLElement) => element.style.translate);

  return {
    map,
    node,
    placeOf,
    unconnected: (text: string) => page.locator('.voxnik-entries-panel .voxnik-badge').filter({ has: title(text) }),
    isAt: (text: string, place: string) => expect.poll(() => placeOf(text).catch(() => 'missing')).toBe(place),
    isNextSelected: (text: string) => node(text).locator('.voxnik-badge-selected').waitFor(),

    /** Into the title that has just opened. */
    async type(text: string) {
      const editor = map.locator('.voxnik-badge-title-input:focus');
      await editor.waitFor();
      await page.keyboard.type(`${text}\n`);
      await editor.waitFor({ state: 'detached' });
      await node(text).waitFor();
    },

    /** The map is still moving when the click is over. */
    async center() {
      await screen.press('Center');
      await map.locator('.voxnik-map').evaluate(async pane => {
        const middleOf = (element: Element) => {
          const { x, y, width, height } = element.getBoundingClientRect();
          return [x + width / 2, y + height / 2] as const;
        };
        for (let distance = Infinity; distance > 20; await new Promise(requestAnimationFrame)) {
          const root = pane.querySelector('.voxnik-map__node--root');
          const [[x, y], [paneX, paneY]] = [root ? middleOf(root) : [Infinity, 0], middleOf(pane)];
          distance = Math.hypot(x - paneX, y - paneY);
        }
      });
    },

    async pressButton(text: string, name: string | RegExp) {
      await node(text).hover();
      await screen.named('button', name, node(text)).click();
    },
  };
}
