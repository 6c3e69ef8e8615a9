import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** A list's outline, with the panel of what takes no part in it. */
export function outlineOf(screen: Screen) {
  const { page } = screen;
  const rows = page.locator('.voxnik-hierarchy-view__scroller [role=listitem]');
  const panel = page.locator('.voxnik-entries-panel');
  const box = page.locator('.voxnik-hierarchy-view').getByRole('textbox', { name: 'Add Task' });
  const card = (title: string, within: Locator) =>
    within.locator('.voxnik-badge').filter({ has: page.getByText(title, { exact: true }) });
  const titlesIn = (shown: Locator) =>
    shown.evaluateAll(all =>
      all.map(
        each =>
          '-'.repeat(Number(each.ariaLevel ?? 1) - 1) +
          each.querySelector('.voxnik-badge-element-heading')?.textContent,
      ),
    );

  return {
    box,
    panel,
    row: (title: string) => card(title, rows),
    unconnected: (title: string) => card(title, panel),

    fold: (title: string) => screen.named('button', /^(Show|Hide) subitems$/, card(title, rows)).click(),

    async chooseOption(name: string) {
      await screen.press('Options');
      await screen.named('button', name).click();
      await screen.keys('Escape');
    },

    /** Takes a row and lets it go so many rows below and levels to the right. */
    async carry(title: string, { down = 0, right = 0 }) {
      const { x, y, height } = (await card(title, rows).boundingBox())!;
      await page.mouse.move(x + 100, y + height / 2);
      await page.mouse.down();
      await page.mouse.move(x + 100 + right * 25, y + height / 2 + down * (height + 4) * 1.2, { steps: 12 });
      await page.locator('.gu-mirror').waitFor();
      await page.mouse.up();
    },

    /** From the top, with one "-" for each level. */
    begins: (...titles: string[]) =>
      expect.poll(async () => (await titlesIn(rows)).slice(0, titles.length)).toEqual(titles),
    hasUnconnected: (...titles: string[]) =>
      expect.poll(() => titlesIn(panel.locator('[role=listitem]'))).toEqual(titles),
  };
}
