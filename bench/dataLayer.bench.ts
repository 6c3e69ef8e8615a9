import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { holdAgainst, median } from './measure';
import { openBenchPage } from './openBenchPage';

const FRAME = 16;

async function measure(page: Page, count: number) {
  const address = page.url();
  /** The shared worker ends with its last window. */
  const restart = async () => {
    await page.goto('about:blank');
    await page.waitForTimeout(300);
    await page.goto(address);
  };
  await restart();
  await page.evaluate(entries => dataLayer.fillStore(entries), count);

  await restart();
  const firstEver = await page.evaluate(() => dataLayer.timeFirstPage());
  // The host stores the page once it has come to rest.
  await page.waitForTimeout(2000);
  const starts: number[] = [];
  for (let run = 0; run < 9; run++) {
    await restart();
    starts.push(await page.evaluate(() => dataLayer.timeFirstPage()));
  }

  const ticks = await page.evaluate(() => dataLayer.timeTicks(140));
  expect(ticks).toHaveLength(140);
  console.log(`${count} entries, without a stored first page: ${firstEver.toFixed(0)} ms`);
  return { start: median(starts), tick: median(ticks.slice(0, 40)), tickBehindQueue: median(ticks.slice(100)) };
}

test('the data layer does not notice 50,000 entries', async () => {
  const page = await openBenchPage('dataLayer');
  const few = await measure(page, 1000);
  const many = await measure(page, 50_000);
  holdAgainst('worker’s start to first page', { value: many.start, floor: few.start, atMost: 2 });
  for (const [name, figure] of [
    ['dispatch to published change', 'tick'],
    ['the same with 100 changes waiting', 'tickBehindQueue'],
  ] as const) {
    holdAgainst(name, { value: many[figure], floor: few[figure], atMost: 2 });
    holdAgainst(`${name}, in frames`, { value: many[figure], floor: FRAME, atMost: 1 });
  }
});
