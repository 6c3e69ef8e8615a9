import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import type { Screen } from './screenOf';

const block = '.voxnik-gantt-view__';

/** A list that is shown as a plan. */
export function ganttOf({ page, keys }: Screen) {
  const named = (title: string) => ({ has: page.getByText(title, { exact: true }) });
  const bar = (title: string) => page.locator(`${block}badge-container`, named(title));
  const row = (title: string) => page.getByRole('row').filter(named(title));
  const handle = (title: string, side: 'left' | 'right') => bar(title).locator(`${block}badge-handle--${side}`);

  async function middleOf(target: Locator) {
    const { x, y, width, height } = (await target.boundingBox())!;
    return { x: x + width / 2, y: y + height / 2 };
  }

  /** How many px a day takes. */
  const dayWidth = () =>
    page
      .locator(`${block}date-section`)
      .first()
      .evaluate(section => section.getBoundingClientRect().width / 7);

  /** Holds it, and moves it by so many days. */
  async function hold(target: Locator, days: number) {
    // Near its edges, the chart scrolls while something is dragged.
    await target.evaluate(each => each.scrollIntoView({ block: 'nearest', inline: 'center' }));
    // The chart may still be on its way to another day.
    await (await target.elementHandle())!.waitForElementState('stable');
    await target.hover({ force: true });
    const { x, y } = await middleOf(target);
    await page.mouse.down();
    await page.mouse.move(x + days * (await dayWidth()), y, { steps: 6 });
  }

  return {
    bar,
    row,

    /** The first day, counted from 1970, and what the bar's tooltip says about the rest. */
    async datesOf(title: string): Promise<[firstDay: number, rest: string]> {
      const [, dates] = (await bar(title).getAttribute('title'))!.split('\n');
      const [, day, rest] = /^([\d/]+)(.*)$/.exec(dates!)!;
      return [Date.parse(`${day} UTC`) / DAY, rest!.trim()];
    },
    async hasDates(title: string, ...dates: [firstDay: number, rest: string]) {
      await expect.poll(() => this.datesOf(title)).toEqual(dates);
    },

    /** Presses the mark of a bar that lies out of sight, where it is seen. */
    async bringIntoSight(title: string) {
      const mark = row(title).locator(`${block}out-of-viewport-indicator`);
      await mark.waitFor();
      const { x, y } = await middleOf(mark);
      await page.mouse.click(x, y);
      await mark.waitFor({ state: 'detached' });
    },

    async move(title: string, days: number) {
      await hold(bar(title), days);
      await page.mouse.up();
    },
    async pull(title: string, side: 'left' | 'right', days: number) {
      await hold(handle(title, side), days);
      await page.mouse.up();
    },
    async pickUpAndEscape(title: string, days: number) {
      await hold(bar(title), days);
      await page.locator('.voxnik-gantt-view--drag-and-drop-in-progress').waitFor();
      await keys('Escape');
      await page.mouse.up();
    },

    /** Draws a dependency out of a bar, to the one that must come first. */
    async link(title: string, predecessor: string) {
      await bar(title).hover();
      await bar(title).locator(`${block}add-dependency-handle`).hover();
      await page.mouse.down();
      const { x, y } = await middleOf(bar(predecessor));
      await page.mouse.move(x, y, { steps: 6 });
      await page.locator(`${block}arrow--virtual`).waitFor();
      await page.mouse.up();
    },

    arrow: (title: string, predecessor: string) =>
      page.locator(`${block}arrow`, { hasText: `"${title}" is dependent on "${predecessor}"` }),
    isBroken: (arrow: Locator, yes = true) =>
      expect.poll(() => arrow.evaluate(each => each.matches('[class*=invalid-timing]'))).toBe(yes),

    /** The row's number in the outline. */
    hasNumber: (title: string, number: string) =>
      expect
        .poll(() => row(title).locator('.voxnik-entry-cell-content__subentries-depth-indicator').innerText())
        .toBe(number),
  };
}
