import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** A list that is shown as a board. Columns are called as their headers read, such as "To do" or "To do-Ann". */
export function boardOf({ page, card, carryTo, named }: Screen) {
  const columns = page.locator('.voxnik-kanban-view__column:has(.voxnik-kanban-view__header__title)');
  const column = (name: string) => columns.filter({ has: page.locator('h2').getByText(name, { exact: true }) }).first();

  return {
    column,
    header: (name: string) => named('button', name, column(name)),

    /** Each column with its count or sum and its cards, such as "Doing 2: Cook, Wash". */
    has: (...shown: string[]) =>
      expect
        .poll(() =>
          columns.evaluateAll(all =>
            all.map(each => {
              const textOf = (selector: string) => each.querySelector(selector)?.textContent ?? '';
              const titles = [...each.querySelectorAll('.voxnik-badge-element-heading')].map(one => one.textContent);
              return `${textOf('h2')} ${textOf('.voxnik-kanban-view-aggregations')}: ${titles.join(', ')}`.trim();
            }),
          ),
        )
        .toEqual(shown),

    /** Onto the upper half of that card, or into the room below a column's cards. */
    async move(title: string, to: { above: string } | { into: string }) {
      await carryTo(card(title));
      await page.mouse.down();
      if ('above' in to) await carryTo(card(to.above), 0.2);
      else await carryTo(column(to.into), 0.7);
      await page.mouse.up();
      await page.locator('.gu-mirror').waitFor({ state: 'detached' });
    },

    async add(name: string, title: string) {
      await column(name).getByRole('textbox').click();
      await page.keyboard.type(`${title}\n`);
    },
  };
}
