import { range } from 'es-toolkit';
import { test } from 'vitest';
import { holdAgainst, median } from './measure';
import { openInbox } from './openInbox';

const DETAILS = '.voxnik-entry-details-dialog';
const OPENINGS = 15;

/** Median milliseconds from a click on a card to the end of the first frame that shows its details. */
async function timeOpening(count: number): Promise<number> {
  const { page } = await openInbox(count);
  const samples: number[] = [];
  for (const n of range(OPENINGS)) {
    const watcher = await page.evaluateHandle(details => {
      let clickedAt = NaN;
      addEventListener('click', event => (clickedAt = event.timeStamp), { once: true, capture: true });
      const painted = new Promise<number>(resolve => {
        const observer = new MutationObserver(() => {
          if (!document.querySelector(`${details} .voxnik-entry-details-checklist-new-item`)) return;
          observer.disconnect();
          const stop = () => resolve(performance.now() - clickedAt);
          requestAnimationFrame(() => void scheduler.postTask(stop, { priority: 'user-blocking' }));
        });
        observer.observe(document.body, { subtree: true, childList: true });
      });
      return { painted };
    }, DETAILS);
    await page.locator(`[virtual-scroller-index="${n % 10}"] .voxnik-badge`).click();
    samples.push(await watcher.evaluate(({ painted }) => painted));
    await page.locator(DETAILS).getByRole('button', { name: 'Close', exact: true }).click();
    await page.locator(DETAILS).waitFor({ state: 'detached' });
    await page.waitForTimeout(300);
  }
  console.log(`${count}, details, in their order: ${samples.map(Math.round).join(' ')} ms`);
  await page.close();
  return median(samples);
}

test("a task's details open as fast among 10,000 tasks as among 200", async () => {
  const floor = await timeOpening(200);
  holdAgainst('opening the details', { value: await timeOpening(10_000), floor, atMost: 2 });
});
