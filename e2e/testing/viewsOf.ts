import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The two buttons of a list's views in the general app's bar, and their dialogs. */
export function viewsOf({ page, named, press }: Screen) {
  const button = page.getByTitle('Views', { exact: true });
  const rows = page.locator('.voxnik-view-settings-dialog [voxnik-list-views-dnd-item]');
  const outline = page
    .locator('.voxnik-view-settings-dialog')
    .locator('.voxnik-ui-list__section__heading, [voxnik-list-views-dnd-item] .voxnik-ui-list__row__title');

  return {
    row: (name: string) => rows.filter({ has: page.getByText(name, { exact: true }) }),
    isIn: (name: string) => expect.poll(() => button.textContent()).toBe(name),
    /** From top to bottom, with the headers. */
    offers: (...lines: string[]) => expect.poll(() => outline.allTextContents()).toEqual(lines),

    async open() {
      await button.click();
      await rows.first().waitFor();
    },

    async openOptions() {
      await press('Options');
      await named('slider', 'Item Size').waitFor();
    },
  };
}
