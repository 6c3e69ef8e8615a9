import { expect } from 'vitest';
import type { Device } from './openDevice';

/** The smart lists of one window. */
export function smartListsOf({ page, panel, named }: Device) {
  const rowOf = (name: string) => panel.locator('.voxnik-ui-list__row', { has: page.getByText(name, { exact: true }) });
  const rows = page.locator('main :is(.voxnik-grouped-list-entries__title, .voxnik-badge-element-heading)');

  return {
    async open(name: string) {
      await rowOf(name).getByRole('link').click();
      await named('heading', name, page.getByRole('banner')).waitFor();
    },
    /** From top to bottom, groups in brackets. */
    shows: (outline: string) =>
      expect
        .poll(() =>
          rows.evaluateAll(all =>
            all.map(each => (each.matches('a') ? each.textContent : `[${each.textContent}]`)).join(' '),
          ),
        )
        .toBe(outline),
    /** The number of overdue tasks, if there are any, and then that of all. */
    counts: (name: string, ...numbers: number[]) =>
      expect
        .poll(async () =>
          (await rowOf(name).locator('.voxnik-todos-stats__count').allTextContents()).map(text => parseInt(text)),
        )
        .toEqual(numbers),
    /** As a device does that has slept until then. */
    async wakeAt(time: string) {
      await page.clock.setFixedTime(time);
      await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    },
  };
}
