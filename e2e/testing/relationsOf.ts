import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** One field of the topmost details that holds entries: references, subentries or dependencies. */
export function relationsOf(screen: Screen, fieldName: string) {
  const { page, named } = screen;
  const field = named('group', fieldName, screen.details.last());
  const rows = (within: Locator) => within.locator('.voxnik-relation-card:not(.gu-mirror)');
  const card = (title: string) => rows(field).filter({ has: page.getByText(title, { exact: true }) });
  const titlesIn = (within: Locator) => () =>
    rows(within).evaluateAll(all =>
      all.map(row => {
        const indent = '-'.repeat(Number(row.ariaLevel ?? 1) - 1);
        return indent + row.querySelector('.voxnik-badge-element-heading')?.textContent;
      }),
    );

  return {
    field,
    card,
    press: (name: string | RegExp) => named('button', name, field).click(),

    /** In the open picker. */
    async pick(search: string, row: string | RegExp) {
      await page.getByPlaceholder('Search...').last().fill(search);
      // Until then, the rows are still those for no text.
      await screen.dialog.locator('.voxnik-highlight-match').first().waitFor();
      await named('button', row, screen.dialog).click();
    },

    async add(...titles: string[]) {
      await field.getByRole('textbox').click();
      for (const title of titles) await page.keyboard.type(`${title}\n`);
    },

    /** Takes a card and, with the button still held, moves it by so many rows down and levels to the right. */
    async carry(title: string, { down = 0, right = 0 }) {
      await card(title).hover();
      const { x, y, height } = (await card(title).boundingBox())!;
      await page.mouse.move(x + 100, y + height / 2);
      await page.mouse.down();
      await page.mouse.move(x + 100 + right * 25, y + height / 2 + down * (height + 4) * 1.2, { steps: 12 });
      await page.locator('.gu-mirror').waitFor();
    },

    /** From top to bottom, with one "-" for each level of indentation. */
    has: (...titles: string[]) => expect.poll(titlesIn(field)).toEqual(titles),
    hasUnder: (caption: string, ...titles: string[]) =>
      expect.poll(titlesIn(field.getByRole('group', { name: caption }))).toEqual(titles),
  };
}
